/*
 * Names the emotes as constants in the single folder PlayerEmotions/, where the last segment
 * equals the constant's name. Nothing is played here; the strings only identify an emote.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the emotes.</summary>
public static class SocialAnimType
{
    public const string Hi = "PlayerEmotions/Hi";
    public const string Yes = "PlayerEmotions/Yes";
    public const string No = "PlayerEmotions/No";
    public const string PointFinger = "PlayerEmotions/PointFinger";
    public const string Laugh = "PlayerEmotions/Laugh";
    public const string Admiration = "PlayerEmotions/Admiration";
    public const string Kick = "PlayerEmotions/Kick";
    public const string Talk = "PlayerEmotions/Talk";
    /// <summary>
    /// Each dance is a tag of its own, and the number is part of it.
    /// </summary>
    public const string Dance1 = "PlayerEmotions/Dance1";
    public const string Dance2 = "PlayerEmotions/Dance2";
    public const string Dance3 = "PlayerEmotions/Dance3";
    public const string Dance4 = "PlayerEmotions/Dance4";
    public const string Dance5 = "PlayerEmotions/Dance5";
    public const string GuitarPlaying = "PlayerEmotions/GuitarPlaying";
    /// <summary>
    /// The spelling is part of the tag: renaming the constant affects only code, but changing the
    /// string makes a different tag.
    /// </summary>
    public const string HandRasing = "PlayerEmotions/HandRasing";
    public const string Regret = "PlayerEmotions/Regret";
    public const string Thinking = "PlayerEmotions/Thinking";
}
