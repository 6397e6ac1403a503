namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the pictures on the loading screen.</summary>
public static class LoadingPreviewName
{
    public const string ArrowFlint = "LoadingPreview/Arrow flint";
    public const string ArrowWood = "LoadingPreview/Arrow wood";
    public const string AxeFlint = "LoadingPreview/Axe flint";
    public const string AxeStone = "LoadingPreview/Axe stone";
    public const string BowBranches = "LoadingPreview/Bow branches";
    public const string BowWood = "LoadingPreview/Bow wood";
    public const string ClubWood = "LoadingPreview/Club wood";
    public const string CudgelWood = "LoadingPreview/Cudgel wood";
    public const string KnifeFlint = "LoadingPreview/Knife flint";
    public const string KnifeStone = "LoadingPreview/Knife stone";
    public const string PickAxeFlint = "LoadingPreview/Pick axe flint";
    public const string ShieldBranches = "LoadingPreview/Shield branches";
    public const string ShieldWood = "LoadingPreview/Shield wood";
    public const string SpearBone = "LoadingPreview/Spear bone";
    public const string SpearFlint = "LoadingPreview/Spear flint";
    public const string SpearStone = "LoadingPreview/Spear stone";
    public const string SpearWood = "LoadingPreview/Spear wood";
}
