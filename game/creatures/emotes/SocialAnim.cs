using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Customization;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>An emote.</summary>
public interface ISocialAnim : ICustomizationBaseItem
{
    /// <summary>The clips that play the emote.</summary>
    ClipSet? GetOverrideAnim();
}

public sealed record SocialAnim([property: SelectiveString("EmotionTypes")] string EmotionType) : ISocialAnim
{
    public ClipSet? OverrideAnim { get; init; }

    /// <summary>Translation key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Translation key of the description.</summary>
    public string Desc { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Whether the emote has to be bought. All others belong to everybody.</summary>
    public bool IsSold { get; init; }

    public string GetName() => EmotionType;

    public ClipSet? GetOverrideAnim() => OverrideAnim;

    public string GetIcon() => Icon;

    public string GetTitle() => Title;

    public string GetDescription() => Desc;
}

public sealed class SocialAnimsDatabase(IEnumerable<SocialAnim> entities) : Database<SocialAnim>(entities);
