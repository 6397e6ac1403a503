namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the levels of a village's boundary post.</summary>
public static class BoundaryPostUpgradeLevel
{
    public const string UpgradeLevel1 = "BoundaryPost/UpgradeLevel1";
    public const string UpgradeLevel2 = "BoundaryPost/UpgradeLevel2";
    public const string UpgradeLevel3 = "BoundaryPost/UpgradeLevel3";
}
