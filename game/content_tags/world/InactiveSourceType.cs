namespace Drelan.SelectiveStrings;

/// <summary>Content tags of what remains of a used up source, such as a stump.</summary>
public static class InactiveSourceType
{
    public const string Stump = "InactiveSources/Stump";
    public const string StumpTall = "InactiveSources/StumpTall";
}
