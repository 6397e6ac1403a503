namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the boss's skills.</summary>
public static class SkillName
{
    public const string VizuvSwipe = "Skills/Bosses/Vizuv/Swipe";
    public const string VizuvWhirl = "Skills/Bosses/Vizuv/Whirl";
    public const string VizuvThrow = "Skills/Bosses/Vizuv/Throw";
}
