/*
 * Names weapons, tools, shields and arrows as constants in one flat folder, Items/Weapons/. The
 * path doesn't tell these kinds apart, so code that needs the kind must compare whole tags or get
 * it from elsewhere.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the weapons and tools.</summary>
public static class WeaponType
{
    /// <summary>
    /// Bare hands have a weapon tag like the others, and this list has no None.
    /// </summary>
    public const string Fist = "Items/Weapons/Fist";
    public const string StoneAxe = "Items/Weapons/StoneAxe";
    public const string Sword = "Items/Weapons/Sword";
    public const string Shield = "Items/Weapons/Shield";
    public const string Pick = "Items/Weapons/Pick";
    public const string FlintAxe = "Items/Weapons/FlintAxe";
    public const string WoodenSpear = "Items/Weapons/WoodenSpear";
    public const string StoneSpear = "Items/Weapons/StoneSpear";
    public const string FlintSpear = "Items/Weapons/FlintSpear";
    public const string BoneSpear = "Items/Weapons/BoneSpear";
    public const string StoneKnife = "Items/Weapons/StoneKnife";
    public const string FlintKnife = "Items/Weapons/FlintKnife";
    public const string BranchShield = "Items/Weapons/BranchShield";
    public const string BoardShield = "Items/Weapons/BoardShield";
    public const string StickBow = "Items/Weapons/StickBow";
    public const string QualityBow = "Items/Weapons/QualityBow";
    /// <summary>
    /// Arrows share the prefix of the bows, so a test for Items/Weapons/ matches ammunition too.
    /// </summary>
    public const string WoodenArrows = "Items/Weapons/WoodenArrows";
    public const string FlintArrows = "Items/Weapons/FlintArrows";
    public const string WoodenClub = "Items/Weapons/WoodenClub";
    public const string Mace = "Items/Weapons/Mace";
}
