using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Global.Loading;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content;

/// <summary>The things that turn on the loading screen. Their texts have the tag as key, and the tag with "/About" behind it.</summary>
public static class LoadingPreviews
{
    public static IReadOnlyList<LoadingPreviewInfo> All { get; } =
    [
        Of(LoadingPreviewName.ArrowFlint, WeaponType.FlintArrows),
        Of(LoadingPreviewName.ArrowWood, WeaponType.WoodenArrows),
        Of(LoadingPreviewName.AxeFlint, WeaponType.FlintAxe),
        Of(LoadingPreviewName.AxeStone, WeaponType.StoneAxe),
        Of(LoadingPreviewName.BowBranches, WeaponType.StickBow),
        Of(LoadingPreviewName.BowWood, WeaponType.QualityBow),
        Of(LoadingPreviewName.ClubWood, WeaponType.WoodenClub),
        Of(LoadingPreviewName.CudgelWood, WeaponType.Mace),
        Of(LoadingPreviewName.KnifeFlint, WeaponType.FlintKnife),
        Of(LoadingPreviewName.KnifeStone, WeaponType.StoneKnife),
        Of(LoadingPreviewName.PickAxeFlint, WeaponType.Pick),
        Of(LoadingPreviewName.ShieldBranches, WeaponType.BranchShield),
        Of(LoadingPreviewName.ShieldWood, WeaponType.BoardShield),
        Of(LoadingPreviewName.SpearBone, WeaponType.BoneSpear),
        Of(LoadingPreviewName.SpearFlint, WeaponType.FlintSpear),
        Of(LoadingPreviewName.SpearStone, WeaponType.StoneSpear),
        Of(LoadingPreviewName.SpearWood, WeaponType.WoodenSpear),
    ];

    private static LoadingPreviewInfo Of(string tag, string weapon) => new(
        tag, new Template($"Previews/{tag}", t => t.Piece(HandItems.MeshOf(weapon)!).Scaled(3)), new(-55, 90, 0), tag, $"{tag}/About");
}
