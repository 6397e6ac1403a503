using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>
/// In earlier versions, fences needed no support: they stayed in the air when their gallery was removed, and could be built on
/// beyond its end. If a saved world still has such fences, they fall when it opens.
/// </summary>
public sealed class OldFencesTests : IDisposable
{
    private readonly string saves = Directory.CreateTempSubdirectory("kesh-fences-").FullName;
    private readonly HashSet<string> hanging = [];
    private BuildingState[] before = [];
    private Vector3 place;

    public OldFencesTests()
    {
        using var player = new BuilderPlayer(new() { SaveFolder = saves });
        player.PlayAlone();
        place = player.Position + new Vector3(0, FloorPlan.Step, 6);
        var buildings = player.Settle(new(5, 0, 0), place, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Floors(1, 0, -1, 0, 0).Put("StrawFence", 0, 1, -1.5f, 90)
            .Put("StrawFence", 0.5f, 1, -1));
        player.Game.In(() =>
        {
            // One fence stands on the ground beside the house, and one on top of it.
            Put(new(-5, -FloorPlan.Step, -4));
            Put(new(-5, 1.1f - FloorPlan.Step, -4));
            // One fence hangs where a gallery was, one on top of it, and one beyond the end of a gallery that still stands.
            hanging.UnionWith([Put(new(6, 3, 0)), Put(new(6, 4.1f, 0)), Put(new(2.4f, 2.4f, -3.6f), 90)]);
            before = [.. buildings.GetBuildingStates().Select(building => building.state)];
        });

        string Put(Vector3 at, float yaw = 0) =>
            buildings.BuildOnWorldPoint(BuildingType.StrawFence, place + at, Maths.Yaw(yaw), grounded: false, moved: false, null)!;
    }

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void Unsupported_fences_of_old_saves_have_fallen_for_all_players()
    {
        using var room = Companion.NewRoom();
        var host = new Companion(room, saves: saves);
        var code = host.Host();
        var guest = new Companion(room);
        guest.Visit(code);
        foreach (var one in new[] { host, guest })
        {
            room.Until(() => one.Game.Bean<ITerrainManager>().IsFullLoaded(), what: "All land is loaded");
            room.Step(20);
            AssertFallen(one.Game);
        }
    }

    [Fact]
    public void Unsupported_fences_of_old_saves_fall_only_once_even_if_the_game_is_killed()
    {
        var left = new List<string>();
        try
        {
            using (var player = new BuilderPlayer(new() { SaveFolder = saves }))
            {
                player.PlayAlone();
                // Copies what would be on the disk if the game were killed, at several moments after the world has opened.
                for (var kill = 0; kill < 4; kill++)
                {
                    player.Game.In(() => player.Game.Bean<IPreferenceManager>().WhenSaved(() => left.Add(Copy())));
                    player.Step(kill < 2 ? 3 : 120);
                }
                AssertFallen(player.Game);
            }
            foreach (var folder in left)
            {
                using var player = new BuilderPlayer(new() { SaveFolder = folder });
                player.PlayAlone();
                player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
                player.Step(20);
                AssertFallen(player.Game);
            }
        }
        finally
        {
            left.ForEach(folder => Directory.Delete(folder, recursive: true));
        }
    }

    [Fact]
    public void A_fence_on_the_ground_stays_if_the_loaded_land_ends_right_before_it()
    {
        string fence;
        using (var player = Enter())
        {
            var (game, land) = (player.Game, player.Game.Bean<ITerrainManager>());
            var beyond = place with { X = game.In(() => land.GetTile(place)!.Rect.EndX + land.GetTileSize().X + 1) };
            player.Shorten(beyond with { Y = 20 });
            Assert.True(game.In(() => land.TryGetPointOnTerrain(beyond, out beyond)));
            player.Shorten(place);
            player.Until(() => !land.TryGetPointOnTerrain(beyond, out _), "The land below the fence is no longer loaded");
            // As in old worlds, the record doesn't say that the fence stands on the ground.
            fence = game.In(() => game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.StrawFence, beyond, Quaternion.Identity, grounded: false, moved: false, null)!);
        }
        using (var player = Enter())
        {
            player.Step(20);
            Assert.NotNull(player.Game.In(() => player.Game.Bean<IBuildingManager>().GetBuildingById(fence)));
        }

        BuilderPlayer Enter()
        {
            var player = new BuilderPlayer(new() { SaveFolder = saves });
            player.PlayAlone();
            player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
            player.Game.In(() => player.Game.Bean<IBuildingManager>().SetFreeBuild(true));
            return player;
        }
    }

    private void AssertFallen(TestGame game)
    {
        var stands =
            game.In(() => game.Bean<IBuildingManager>().GetBuildingStates().Select(building => Describe(building.state)).Order().ToArray());
        Assert.Equal(
            string.Join('\n', before.Where(state => !hanging.Contains(state.guid)).Select(Describe).Order()), string.Join('\n', stands));
        var lying = game.In(() => game.Bean<IWorldInventoryManager>().GetLootsWithin(500)
            .Select(stack => (stack.itemName, stack.count, stack.position))
            .ToArray());
        foreach (var (item, amount) in BuildingCosts.All.Single(cost => cost.Building == BuildingType.StrawFence).Parts)
            Assert.Equal((item, amount * hanging.Count), (item, lying.Where(stack => stack.itemName == item).Sum(stack => stack.count)));
        Assert.All(lying, stack => Assert.True(stack.position.Y < place.Y + 0.5f, $"{stack} lies in the air."));
    }

    private static string Describe(BuildingState state) =>
        $"{state.guid} {state.buildingName} of level {state.level} at {state.position:0.0}, turned by "
        + $"{Maths.Repeat(Snapping.Heading(Vector3.Transform(Vector3.UnitZ, state.rotation)) + 1, 360):0}";

    private string Copy()
    {
        var copy = Directory.CreateTempSubdirectory("kesh-fences-").FullName;
        foreach (var file in Directory.GetFiles(saves))
            if (Path.GetFileName(file) != "lock")
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }
}
