using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Sources;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.TerrainTreeType;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The records of what can be gathered: with which tool, for how long, and how many can be empty at once. This limit is at most a
/// third of what stands on nine tiles. Otherwise nothing would grow again around a home.
/// </summary>
public static class Sources
{
    public static IEnumerable<RefreshableSourceInfo> All =>
    [
        Of(TreeSmall, RefreshableSourceName.Tree, LootType.TreeSmall, ToolType.Axe, 3, 60),
        Of(TreeMiddle, RefreshableSourceName.Tree, LootType.TreeMiddle, ToolType.Axe, 5, 80),
        Of(TreeBig, RefreshableSourceName.Tree, LootType.TreeBig, ToolType.Axe, 8, 80),
        Of(TreeWithHoney, RefreshableSourceName.Hive, LootType.Honey, ToolType.Knife, 3, 2),
        Of(TreeWithAmber, RefreshableSourceName.AmberStone, LootType.Amber, ToolType.Knife, 4, 1),
        Of(TerrainTreeType.Bush, RefreshableSourceName.Bush, LootType.Branch, ToolType.Knife, 2, 40),
        Of(HighGrass, RefreshableSourceName.Grass, LootType.Grass, ToolType.None, 1, 25),
        Of(Rock1, RefreshableSourceName.AmberStone, LootType.StoneVein, ToolType.Pickaxe, 4, 5),
        Of(BoulderMossy, RefreshableSourceName.Moss, LootType.BoulderMossy, ToolType.Pickaxe, 5, 7),
        Of(StumpWithMoss, RefreshableSourceName.Moss, LootType.Log2, ToolType.Knife, 2, 11),
        Of(MoldOnFallenTree, RefreshableSourceName.Mold, LootType.MoldOnFallenTree, ToolType.Knife, 2, 8),
        Of(Boletus, RefreshableSourceName.Boletus, LootType.BoletuMushroom, ToolType.None, 1, 4),
        Of(Champignons, RefreshableSourceName.Champignons, LootType.Champignon, ToolType.None, 1, 9),
        Of(HoneyMushrooms, RefreshableSourceName.HoneyMushrooms, LootType.HoneyMushroom, ToolType.None, 1, 9),
        Of(Honeysuckle, RefreshableSourceName.Honeysuckle, LootType.Honeysuckle, ToolType.None, 1, 2),
        Of(Strawberry, RefreshableSourceName.Strawberry, LootType.Strawberry, ToolType.None, 1, 14),
        Of(Wolfberry, RefreshableSourceName.Wolfberry, LootType.Wolfberry, ToolType.None, 1, 3),
        // Stone veins never come back once they are mined, so they have no limit.
        Of(StoneVein, RefreshableSourceName.AmberStone, LootType.StoneVein, ToolType.Pickaxe, 8, int.MaxValue),
    ];

    public static IEnumerable<NotRefreshableSourceInfo> Stones =>
    [
        new(NotRefreshableSourceName.Stone)
        {
            ResourceType = ResourceType.Stone,
            NeededToolType = WeaponType.Pick,
            ResourceCountPerBlockMin = 2,
            ResourceCountPerBlockMax = 4,
            BlocksCount = 4,
            BlockDurability = 3,
        },
    ];

    /// <param name="durability">Number of steps that the work takes with the simplest tool.</param>
    private static RefreshableSourceInfo Of(string tag, string source, string loot, ToolType tool, float durability, int limit) => new(tag)
    {
        Title = $"Source{tag[(tag.IndexOf('/') + 1)..]}",
        SourceName = source,
        LootType = loot,
        RequiredToolType = tool,
        BlockDurability = durability,
        InactiveSourcesLimit = limit,
        TreePrefabList = Growths.LooksOf(tag),
    };
}
