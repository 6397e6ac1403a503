using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.TerrainTreeType;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The records of things that are picked up by hand. The last number is how many of a kind can be gone at once: at most a third, as
/// in <see cref="Sources"/>.
/// </summary>
public static class Forage
{
    public static IEnumerable<TrashInfo> All =>
    [
        Of(Branch, LootType.Branch, TrashType.Wood, 44),
        Of(PebbleSmall, LootType.PebbleSmall, TrashType.Stone, 14),
        Of(PebbleMiddle, LootType.PebbleMiddle, TrashType.Stone, 9),
        Of(PebbleBig, LootType.PebbleBig, TrashType.Stone, 4),
        Of(FlintSmall, LootType.FlintSmall, TrashType.Flint, 2),
        Of(FlintMiddle, LootType.FlintMiddle, TrashType.Flint, 1),
        Of(FlintBig, LootType.FlintBig, TrashType.Flint, 1),
        Of(Log1, LootType.Log1, TrashType.Log, 5),
        Of(Log2, LootType.Log2, TrashType.Log, 3),
        Of(Log3, LootType.Log3, TrashType.Log, 3),
        Of(MushroomWhite, LootType.MushroomWhite, TrashType.MushroomWhite, 8),
        Of(Amanita, LootType.Amanita, TrashType.Amanita, 8),
        Of(CedarCone, LootType.CedarCone, TrashType.CedarCone, 5),
        Of(Plantain, LootType.Plantain, TrashType.Plantain, 13),
        Of(WildOnion, LootType.WildOnion, TrashType.WildOnion, 14),
        Of(Dandelions, LootType.Dandelions, TrashType.Dandelions, 20),
        Of(Bell, LootType.Bell, TrashType.Speedwell, 11),
        Of(Speedwell, LootType.Speedwell, TrashType.Speedwell, 10),
        Of(FlowerSiberian, LootType.FlowerSiberian, TrashType.FlowerSiberian, 6),
        Of(FlowerZharok, LootType.FlowerZharok, TrashType.FlowerZharok, 2),
        Of(FlowerForgetMeNot, LootType.ForgetMeNot, TrashType.ForgetMeNot, 5),
        Of(FlowerLoosestrife, LootType.Loosestrife, TrashType.Loosestrife, 3),
        Of(Grasshopper, LootType.Grasshopper, TrashType.Grasshopper, 8),
    ];

    public static IEnumerable<TrashObjectInfo> Catch =>
    [
        new(TrashObjectType.Crayfish)
        {
            LootType = LootType.Crayfish, Prefab = "Crayfish", Type = TrashType.Crayfish, MaxPickedUpCount = 6,
        },
        new(TrashObjectType.Fish) { LootType = LootType.Fish, Prefab = "Fish", Type = TrashType.Fish, MaxPickedUpCount = 8 },
    ];

    public static IEnumerable<GrassInfo> Grass =>
        Enumerable.Range(1, 10).Select(kind => $"Grass/Grass{kind}").Select(tag =>
            new GrassInfo(tag) { TreePrefabList = Growths.LooksOf(tag) });

    private static TrashInfo Of(string tag, string loot, TrashType type, int limit) =>
        new(tag) { LootTypeName = loot, Type = type, MaxPicketUpCount = limit, TreePrefabList = Growths.LooksOf(tag) };
}
