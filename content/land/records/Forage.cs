using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.TerrainTreeType;

namespace Drelan.Kesh.Content.Land;

/// <summary>What is picked up by hand, and how many of a kind may be gone at once.</summary>
public static class Forage
{
    public static IEnumerable<TrashInfo> All =>
    [
        Of(Branch, LootType.Branch, TrashType.Wood, 60),
        Of(PebbleSmall, LootType.PebbleSmall, TrashType.Stone, 60),
        Of(PebbleMiddle, LootType.PebbleMiddle, TrashType.Stone, 60),
        Of(PebbleBig, LootType.PebbleBig, TrashType.Stone, 60),
        Of(FlintSmall, LootType.FlintSmall, TrashType.Flint, 36),
        Of(FlintMiddle, LootType.FlintMiddle, TrashType.Flint, 36),
        Of(FlintBig, LootType.FlintBig, TrashType.Flint, 36),
        Of(Log1, LootType.Log1, TrashType.Log, 24),
        Of(Log2, LootType.Log2, TrashType.Log, 24),
        Of(Log3, LootType.Log3, TrashType.Log, 24),
        Of(MushroomWhite, LootType.MushroomWhite, TrashType.MushroomWhite, 16),
        Of(Amanita, LootType.Amanita, TrashType.Amanita, 16),
        Of(CedarCone, LootType.CedarCone, TrashType.CedarCone, 16),
        Of(Plantain, LootType.Plantain, TrashType.Plantain, 24),
        Of(WildOnion, LootType.WildOnion, TrashType.WildOnion, 20),
        Of(Dandelions, LootType.Dandelions, TrashType.Dandelions, 20),
        Of(Bell, LootType.Bell, TrashType.Speedwell, 20),
        Of(Speedwell, LootType.Speedwell, TrashType.Speedwell, 20),
        Of(FlowerSiberian, LootType.FlowerSiberian, TrashType.FlowerSiberian, 14),
        Of(FlowerZharok, LootType.FlowerZharok, TrashType.FlowerZharok, 14),
        Of(FlowerForgetMeNot, LootType.ForgetMeNot, TrashType.ForgetMeNot, 20),
        Of(FlowerLoosestrife, LootType.Loosestrife, TrashType.Loosestrife, 20),
        Of(Grasshopper, LootType.Grasshopper, TrashType.Grasshopper, 16),
    ];

    public static IEnumerable<TrashObjectInfo> Catch =>
    [
        new(TrashObjectType.Crayfish) { LootType = LootType.Crayfish, Prefab = "Crayfish", Type = TrashType.Crayfish, MaxPickedUpCount = 12 },
        new(TrashObjectType.Fish) { LootType = LootType.Fish, Prefab = "Fish", Type = TrashType.Fish, MaxPickedUpCount = 12 },
    ];

    public static IEnumerable<GrassInfo> Grass =>
        Enumerable.Range(1, 10).Select(kind => $"Grass/Grass{kind}").Select(tag => new GrassInfo(tag) { TreePrefabList = Growths.LooksOf(tag) });

    private static TrashInfo Of(string tag, string loot, TrashType type, int limit) =>
        new(tag) { LootTypeName = loot, Type = type, MaxPicketUpCount = limit, TreePrefabList = Growths.LooksOf(tag) };
}
