using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>An emote.</summary>
public interface ISocialAnim : IInfo
{
    /// <summary>The clips that play it.</summary>
    ClipSet? GetOverrideAnim();
}

public sealed record SocialAnim(string EmotionType) : ISocialAnim
{
    public ClipSet? OverrideAnim { get; init; }

    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    public string GetName() => EmotionType;

    public ClipSet? GetOverrideAnim() => OverrideAnim;
}

public sealed class SocialAnimsDatabase(IEnumerable<SocialAnim> entities) : Database<SocialAnim>(entities);
