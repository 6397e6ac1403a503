using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Customization;

namespace Drelan.Kesh.Mission.SocialAnims;

/// <summary>An emote.</summary>
public interface ISocialAnim : ICustomizationBaseItem
{
    /// <summary>The clips that play it.</summary>
    ClipSet? GetOverrideAnim();
}

public sealed record SocialAnim([property: SelectiveString("EmotionTypes")] string EmotionType) : ISocialAnim
{
    public ClipSet? OverrideAnim { get; init; }

    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Text key.</summary>
    public string Desc { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    /// <summary>It belongs to who has bought it; all others are everybody's.</summary>
    public bool IsSold { get; init; }

    public string GetName() => EmotionType;

    public ClipSet? GetOverrideAnim() => OverrideAnim;

    public string GetIcon() => Icon;

    public string GetTitle() => Title;

    public string GetDescription() => Desc;
}

public sealed class SocialAnimsDatabase(IEnumerable<SocialAnim> entities) : Database<SocialAnim>(entities);
