using System.Numerics;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A village begins.</summary>
public sealed class BuilderTests
{
    [Fact]
    public void A_player_puts_up_a_post_a_floor_and_a_wall_and_finds_them_again()
    {
        using var player = new Settler();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        game.In(() =>
        {
            buildings.UnlockAllScheme();
            foreach (var (item, count) in new[] { (ResourceType.Log, 4), (ResourceType.Stone, 6), (ResourceType.Rope, 2), (ResourceType.Stick, 6), (ResourceType.Grass, 16) })
                player.Bag.AddToInventory(item, count, default);
        });
        player.Choose("Camp", "Boundary post");
        var here = player.Position;
        player.LookAt(here + new Vector3(0, 0, 5));
        player.PutUp();
        Assert.Equal(1, game.In(buildings.GetBoundaryPostsCount));
        Assert.Equal(0, player.Count(ResourceType.Log));

        player.Choose("House", "Straw floor");
        player.LookAt(here + new Vector3(5, 0, 5));
        player.PutUp();
        player.Choose("House", "Straw wall");
        player.LookAt(here + new Vector3(5, 0.2f, 5));
        player.PutUp();
        Assert.Equal(0, player.Count(ResourceType.Grass));
        var built = game.In(() => buildings.GetBuildingStates().Select(building => building.state).ToArray());
        Assert.Equal([BuildingType.BoundaryPost, BuildingType.StrawFloor, BuildingType.StrawWall], built.Select(state => state.buildingName));
        Assert.True(built[1].grounded);

        player.Tap(Key.Escape);
        player.Leave();
        player.PlayAlone();
        var again = game.Bean<IBuildingManager>();
        Assert.Equal(built.Select(state => state.guid).Order(), game.In(() => again.GetBuildingStates().Select(building => building.state.guid).Order().ToArray()));
        Assert.All(built, state => Assert.True(game.In(() => again.GetAnchoredBuildingByGuid(state.guid)!.NormalizedStability) > 0.5f));
    }
}
