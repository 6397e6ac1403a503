namespace Drelan.SelectiveStrings;

/// <summary>What a source leaves behind.</summary>
public static class InactiveSourceType
{
    public const string Stump = "InactiveSources/Stump";
    public const string StumpTall = "InactiveSources/StumpTall";
}
