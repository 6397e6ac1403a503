using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>All weapons, shields and tools, from a wooden club to a sword.</summary>
public static class Weapons
{
    public static IReadOnlyList<WeaponInfo> All { get; } =
    [
        Arm(WeaponType.WoodenClub, "wood-club:wood", 6, 9, 3, ItemRarity.Common, "Attacks/CritDamageSmall00"),
        Arm(WeaponType.Mace, "bone-mace:stone", 16, 23, 45, ItemRarity.Epic, "Attacks/CritDamage02"),
        Arm(WeaponType.Sword, "broadsword:iron", 21, 27, 120, ItemRarity.Legendary, "Attacks/CritChance03", "Attacks/AttackSpeed10"),

        // Spears need both hands, and keep enemies at a distance.
        Spear(WeaponType.WoodenSpear, "wooden-spear:wood", 8, 11, 4),
        Spear(WeaponType.StoneSpear, "stone-spear:stone", 11, 15, 9),
        Spear(WeaponType.FlintSpear, "stone-spear:iron", 14, 19, 22, ItemRarity.Rare),
        Spear(WeaponType.BoneSpear, "barbed-spear:bone", 18, 25, 48, ItemRarity.Epic),

        // Arrows take the place of a shield. Their damage adds to that of the bow.
        Arm(WeaponType.StickBow, "bow-string:wood", 4, 7, 6) with { Range = Archery.Range },
        Arm(WeaponType.QualityBow, "bow-string:honey", 7, 11, 50, ItemRarity.Rare) with { Range = Archery.Range },
        Arrows(WeaponType.WoodenArrows, "broadhead-arrow:wood", 0, 0, 0.5f),
        Arrows(WeaponType.FlintArrows, "broadhead-arrow:iron", 2, 3, 1),

        Shield(WeaponType.BranchShield, "round-shield:leaf", 8, ItemRarity.Common, "ShieldBranches"),
        Shield(WeaponType.BoardShield, "round-shield:wood", 30, ItemRarity.Rare, "ShieldWood"),
        Shield(WeaponType.Shield, "edged-shield:iron", 100, ItemRarity.Legendary, "ShieldWood", "Defensive/Defense02"),
    ];

    public static IReadOnlyList<ToolItemInfo> Tools { get; } =
    [
        // Players can gather with bare hands whatever needs no tool.
        Tool(WeaponType.Fist, "fist:cream", ToolType.None, 0.5f, 2, 4, 0),
        Tool(WeaponType.StoneAxe, "stone-axe:stone", ToolType.Axe, 1, 6, 9, 6),
        Tool(WeaponType.FlintAxe, "battered-axe:iron", ToolType.Axe, 2, 11, 15, 26, ItemRarity.Rare),
        Tool(WeaponType.Pick, "war-pick:stone", ToolType.Pickaxe, 1, 6, 8, 12),
        Tool(WeaponType.StoneKnife, "bone-knife:stone", ToolType.Knife, 1, 5, 8, 4),
        Tool(WeaponType.FlintKnife, "bone-knife:iron", ToolType.Knife, 2, 9, 12, 16, ItemRarity.Rare),
    ];

    private static WeaponInfo Arm(
        string tag, string icon, int damageMin, int damageMax, float cost, ItemRarity rarity = ItemRarity.Common,
        params string[] modifiers) =>
        Held(new WeaponInfo(tag) { DamageMin = damageMin, DamageMax = damageMax, StatsModifiers = modifiers }, icon, cost, rarity);

    private static WeaponInfo Spear(string tag, string icon, int damageMin, int damageMax, float cost,
        ItemRarity rarity = ItemRarity.Common) =>
        Arm(tag, icon, damageMin, damageMax, cost, rarity) with { IsTwoHanded = true };

    private static WeaponInfo Arrows(string tag, string icon, int damageMin, int damageMax, float cost) =>
        Arm(tag, icon, damageMin, damageMax, cost) with { SlotType = WeaponSlot.LeftHand, MaxStackSize = 40 };

    /// <param name="block">The beginning of the names of the shield's block modifiers.</param>
    private static WeaponInfo Shield(string tag, string icon, float cost, ItemRarity rarity, string block, params string[] modifiers) =>
        Arm(tag, icon, 0, 0, cost, rarity,
            [$"Block/{block}BlockAmount", $"Block/{block}BlockChance", $"Block/{block}BlockSector", $"Block/{block}StaminaThreshold",
                .. modifiers])
        with { SlotType = WeaponSlot.LeftHand };

    private static ToolItemInfo Tool(
        string tag, string icon, ToolType type, float harvest, int damageMin, int damageMax, float cost,
        ItemRarity rarity = ItemRarity.Common) =>
        Held(new ToolItemInfo(tag)
        {
            DamageMin = damageMin,
            DamageMax = damageMax,
            ToolType = type,
            HarvestDamage = harvest,
            MiningDurabilityLoss = 1,
            CollectAction = type switch
            {
                ToolType.Axe => new(ToolClips.Axe, 1.15f),
                ToolType.Pickaxe => new(ToolClips.Pickaxe, 1.25f),
                _ => new(ToolClips.Knife, 1),
            },
        }, icon, cost, rarity);

    private static T Held<T>(T weapon, string icon, float cost, ItemRarity rarity) where T : WeaponInfo
    {
        var clips = HandItems.ClipsOf(weapon.WeaponType);
        var trail = clips is null || clips == WeaponClips.Bow ? "" : HeldThings.Trail;
        return weapon.Named(icon, cost, rarity) with
        {
            Animations = clips,
            Prefab = HeldThings.InHand(weapon.WeaponType),
            LootPrefab = HeldThings.OnGround(weapon.WeaponType),
            FirstAttackPS = trail,
            SecondAttackPS = trail,
            ThirdAttackPS = trail,
        };
    }
}
