using System.Numerics;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Sources;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.World;

public sealed class SourceRuleTests
{
    /// <summary>Saves and other players identify things by these ids, so they must never change.</summary>
    [Fact]
    public void Ids_of_land_objects_depend_only_on_their_positions()
    {
        Assert.Equal(-548046814, PositionId.Of(0.5f, 0.25f, StableHash.Of("Trash/Branch")));
        Assert.Equal(-1535098927, PositionId.Of(new Vector3(10, 3, -20)));
        Assert.Equal(16337, PositionId.Of(new Vector3(0, 8, -0f)));
    }

    [Theory]
    [InlineData(10, 3, 3)]
    [InlineData(1, 3, 1)]
    [InlineData(8, 2, 4)]
    public void Harvesting_takes_a_whole_number_of_steps_and_at_least_one(float durability, float damage, int steps) =>
        Assert.Equal(steps, RefreshableSourcesManager.StepsOf(durability, new ToolItemInfo("Axe") { HarvestDamage = damage }));

    [Fact]
    public void Trees_give_logs_and_plants_what_they_are_named_after()
    {
        var items = LootTables.All.SelectMany(loot => loot.Units).Select(unit => unit.DropItem).ToHashSet();
        foreach (var (thing, loot, tool) in Sources.All.Select(source => (source.TerrainTreeType, source.LootType, source.RequiredToolType))
            .Concat(Forage.All.Select(forage => (forage.TerrainTreeType, forage.LootTypeName, ToolType.None))))
        {
            var own = tool == ToolType.Axe ? ResourceType.Log : items.FirstOrDefault(item => NameOf(item) == NameOf(thing));
            if (own is not null)
                Assert.Contains(own, LootTables.All.Single(table => table.LootType == loot).Units.Select(unit => unit.DropItem));
        }

        static string NameOf(string tag) => tag[(tag.LastIndexOf('/') + 1)..];
    }

    [Theory]
    [InlineData(1, "Whole")]
    [InlineData(2 / 3f, "Cracked")]
    [InlineData(1 / 3f, "Low")]
    [InlineData(0, "Rubble")]
    public void The_look_of_a_stone_shows_how_much_is_left(float share, string look)
    {
        var source = new NotRefreshableSource { States = [new(1, "Whole"), new(0.7f, "Cracked"), new(0.4f, "Low"), new(0, "Rubble")] };
        Assert.Equal(look, source.GetStatePrefabByPercentage(share));
    }

    [Fact]
    public void The_oldest_harvested_source_returns_when_the_limit_is_exceeded()
    {
        var back = new List<int>();
        var queue = new RefillQueue<string, int>([], _ => "", (a, b) => a == b);
        foreach (var gone in new[] { 1, 2, 2, 3, 4, 5 })
            queue.Add("Tree", gone, 3, back.Add);
        queue.Add("Bush", 9, 0, back.Add);
        Assert.Equal([1, 2, 9], back);
    }
}
