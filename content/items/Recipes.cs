using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Mission.Craft;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.ResourceType;

namespace Drelan.Kesh.Content.Items;

/// <summary>All recipes for crafting by hand and at the workbench. Recipes for food are in <see cref="Dishes"/>.</summary>
public static class Recipes
{
    public static IEnumerable<CraftScheme> All =>
    [
        // By hand, from what lies on the ground.
        ByHand(CraftType.Rope, Rope, 1, (Grass, 5)),
        ByHand(CraftType.Axe, WeaponType.StoneAxe, 1, (Stick, 3), (Stone, 3), (Rope, 1)),
        ByHand(CraftType.StoneKnife, WeaponType.StoneKnife, 1, (Stick, 1), (Stone, 2), (Rope, 1)),
        ByHand(CraftType.WoodenClub, WeaponType.WoodenClub, 1, (Stick, 6)),
        ByHand(CraftType.WoodenSpear, WeaponType.WoodenSpear, 1, (Stick, 5), (Rope, 1)),
        ByHand(CraftType.StoneSpear, WeaponType.StoneSpear, 1, (Stick, 5), (Stone, 3), (Rope, 2)),
        ByHand(CraftType.FlintPick, WeaponType.Pick, 1, (Stick, 4), (Flint, 3), (Rope, 2)),
        ByHand(CraftType.BranchesShield, WeaponType.BranchShield, 1, (Stick, 10), (Rope, 3)),
        ByHand(CraftType.StickBow, WeaponType.StickBow, 1, (Stick, 4), (Rope, 3)),
        ByHand(CraftType.WoodenArrows, WeaponType.WoodenArrows, 8, (Stick, 4), (Feathers, 2)),
        ByHand(CraftType.BastShoes, EquipmentNames.BastShoes, 1, (Grass, 15), (Rope, 2)),
        ByHand(CraftType.HareGloves, EquipmentNames.HareGloves, 1, (HareSkin, 3), (Rope, 1)),
        ByHand(CraftType.Bandage, ConsumableType.Bandage, 2, (Grass, 4), (Plantago, 2)),

        // Materials, tools and weapons from the workbench.
        AtBench(CraftType.Plank, Plank, 4, 6, (ResourceType.Log, 1)),
        AtBench(CraftType.Timber, ProcessedTimber, 1, 12, (ResourceType.Log, 2)),
        AtBench(CraftType.FlintKnife, WeaponType.FlintKnife, 1, 20, (Stick, 2), (Flint, 3), (Rope, 2)),
        AtBench(CraftType.FlintAxe, WeaponType.FlintAxe, 1, 30, (ProcessedTimber, 1), (Flint, 5), (Rope, 3)),
        AtBench(CraftType.FlintSpear, WeaponType.FlintSpear, 1, 30, (ProcessedTimber, 1), (Flint, 4), (Rope, 3)),
        AtBench(CraftType.BoneSpear, WeaponType.BoneSpear, 1, 45, (ProcessedTimber, 2), (ResourceType.Bones, 8), (Fangs, 3), (Rope, 4)),
        AtBench(CraftType.Mace, WeaponType.Mace, 1, 60, (ProcessedTimber, 2), (Stone, 8), (BoarTusks, 4), (Rope, 4)),
        AtBench(CraftType.BoardShield, WeaponType.BoardShield, 1, 45, (Plank, 8), (BoarSkin, 1), (Rope, 4)),
        AtBench(CraftType.QualityBow, WeaponType.QualityBow, 1, 60, (ProcessedTimber, 1), (ElkAntler, 1), (Rope, 5)),
        AtBench(CraftType.FlintArrows, WeaponType.FlintArrows, 8, 15, (Stick, 4), (Flint, 2), (Feathers, 4)),

        // Clothes from the workbench.
        AtBench(CraftType.BoarPants, EquipmentNames.BoarSkinPants, 1, 40, (BoarSkin, 3), (Rope, 3)),
        AtBench(CraftType.FoxskinVest, EquipmentNames.FoxskinVest, 1, 40, (FoxSkin, 4), (Rope, 3)),
        AtBench(CraftType.GlovesT2, EquipmentNames.LeatherGloves, 1, 30, (DeerSkin, 2), (Rope, 2)),
        AtBench(CraftType.DeerHelm, EquipmentNames.DeerHelmet, 1, 40, (DeerSkin, 2), (ResourceType.Bones, 6), (Rope, 2)),
        AtBench(CraftType.MoosePants, EquipmentNames.MooseSkinPants, 1, 60, (MooseSkin, 2), (Rope, 4)),
        AtBench(CraftType.TsytsokhaBoots, EquipmentNames.TsytsohaLeatherShoes, 1, 60, (TsytsokhaSkin, 3), (Rope, 3)),
        AtBench(CraftType.WolfHat, EquipmentNames.WolfHelmet, 1, 60, (WolfSkin, 3), (Fangs, 2), (Rope, 3)),
        AtBench(CraftType.VolkolakChest, EquipmentNames.VolkolakArmor, 1, 120, (VolkolakHide, 4), (Fangs, 4), (Amber, 1), (Rope, 6)),
    ];

    /// <summary>The recipes that every player knows from the start. Quests teach the others.</summary>
    public static IReadOnlyList<string> KnownFromTheStart => QuestLine.KnownRecipes;

    internal static CraftComponentInfo[] Parts((string Item, int Amount)[] parts) =>
        [.. parts.Select(part => new CraftComponentInfo(Things.Get(part.Item), part.Amount))];

    private static CraftScheme ByHand(string tag, string result, int amount, params (string, int)[] parts) =>
        new(tag, new(Things.Get(result), amount)) { CraftComponents = Parts(parts) };

    private static CraftScheme AtBench(string tag, string result, int amount, float seconds, params (string, int)[] parts) =>
        ByHand(tag, result, amount, parts) with { WorkbenchCraftTime = seconds };
}
