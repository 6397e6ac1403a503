/*
 * Gives code compile-time names for the clothes, so that a mistyped constant fails to compile
 * where a mistyped string would not. The third segment of a tag is the slot, such as Pants or Cap.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the clothes.</summary>
public static class EquipmentNames
{
    public const string BoarSkinPants = "Items/Equipment/Pants/Boar_Skin_Pants";
    public const string MooseSkinPants = "Items/Equipment/Pants/Moose_Skin_Pants";
    public const string Shirt = "Items/Equipment/Body/Shirt";
    public const string FoxskinVest = "Items/Equipment/Body/Foxskin_Vest";
    public const string VolkolakArmor = "Items/Equipment/Body/Volkolak_Armor";
    public const string Shoes = "Items/Equipment/Boots/Shoes";
    public const string BastShoes = "Items/Equipment/Boots/Bast_Shoes";
    public const string TsytsohaLeatherShoes = "Items/Equipment/Boots/Tsytsoha_Leather_Shoes";
    public const string DeerHelmet = "Items/Equipment/Cap/Deer_Helmet";
    public const string WolfHelmet = "Items/Equipment/Cap/Wolf_Helmet";
    /// <summary>
    /// Worn in the Cap slot; the tags under Items/Customization/Glasses in CustomizationType are a
    /// separate set.
    /// </summary>
    public const string CapGlasses = "Items/Equipment/Cap/Glasses";
    /// <summary>
    /// The last segment is only the material, so the constant's name doesn't yield the tag.
    /// </summary>
    public const string HareGloves = "Items/Equipment/Gloves/Hare";
    public const string LeatherGloves = "Items/Equipment/Gloves/Leather";
}
