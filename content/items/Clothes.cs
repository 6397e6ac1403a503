using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Mission.Items.EquipmentItemSlot;

namespace Drelan.Kesh.Content.Items;

/// <summary>All clothes. They protect against cold and blows.</summary>
public static class Clothes
{
    public static IReadOnlyList<EquipmentItemInfo> All { get; } =
    [
        // What everybody starts with, and the first clothes that players make.
        Of(EquipmentNames.Shirt, "shirt:cream", Chest, 4, ItemRarity.Common, "Coldness/ColdResist00"),
        Of(EquipmentNames.Shoes, "boots:hide", Boots, 4, ItemRarity.Common, "Coldness/ColdResist00"),
        Of(EquipmentNames.BastShoes, "wooden-clogs:honey", Boots, 6, ItemRarity.Common, "Movement/MovementSpeed01"),
        Of(EquipmentNames.HareGloves, "winter-gloves:cream", Gloves, 16, ItemRarity.Common, "Coldness/ColdResist01"),

        // From the skins of common animals.
        Of(EquipmentNames.BoarSkinPants, "armored-pants:clay", Pants, 34, ItemRarity.Rare, "Coldness/ColdResist01", "Defensive/Defense00"),
        Of(EquipmentNames.FoxskinVest, "fur-shirt:clay", Chest, 40, ItemRarity.Rare, "Coldness/ColdResist02", "Defensive/Defense00"),
        Of(EquipmentNames.LeatherGloves, "gloves:hide", Gloves, 26, ItemRarity.Rare, "Coldness/ColdResist00", "Attacks/AttackSpeed5"),
        Of(EquipmentNames.DeerHelmet, "stag-head:hide", Hat, 30, ItemRarity.Rare, "Coldness/ColdResist01", "Defensive/Defense00"),

        // From the skins of dangerous creatures.
        Of(EquipmentNames.MooseSkinPants, "armored-pants:wood", Pants, 46, ItemRarity.Epic, "Coldness/ColdResist02", "Defensive/Defense01"),
        Of(EquipmentNames.TsytsohaLeatherShoes, "leather-boot:spirit", Boots, 52, ItemRarity.Epic, "Coldness/ColdResist02",
            "Movement/MovementSpeed02"),
        Of(EquipmentNames.WolfHelmet, "wolf-head:iron", Hat, 50, ItemRarity.Epic, "Coldness/ColdResist02", "Defensive/Defense01",
            "Attacks/CritChance01"),
        Of(EquipmentNames.VolkolakArmor, "breastplate:night", Chest, 270, ItemRarity.Legendary, "Coldness/ColdResist03",
            "Defensive/Defense03", "Health/MaxHealth03"),

        Of(EquipmentNames.CapGlasses, "spectacles:iron", Hat, 60, ItemRarity.Epic, "Attacks/CritChance02"),
    ];

    private static EquipmentItemInfo Of(string tag, string icon, EquipmentItemSlot slot, float cost, ItemRarity rarity,
        params string[] modifiers) =>
        new EquipmentItemInfo(tag, slot) { StatsModifiers = modifiers, LootPrefab = LootShapes.Template(LootShape.Bundle, icon) }
            .Named(icon, cost, rarity);
}
