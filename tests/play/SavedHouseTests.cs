using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>
/// What holds the pieces of a house, and the ground around them, follow from their records, in whatever order these arrive. The house of
/// these tests stands on the border between two tiles of land. It goes into the hill and has a cellar.
/// </summary>
public sealed class SavedHouseTests : IDisposable
{
    private readonly string saves = Directory.CreateTempSubdirectory("kesh-house-").FullName;
    private readonly Vector3 front = new(-37.012345f, 7.212345f, 91.012345f);

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void A_house_on_a_hill_is_the_same_after_a_restart_and_for_a_late_friend()
    {
        var before = Build(host =>
        {
            var buildings = host.Game.Bean<IBuildingManager>();
            // A fence runs along the top of the back wall, and the floors next to it are taken down.
            buildings.BuildOnWorldPoint(BuildingType.WoodenFence, front + new Vector3(0, 2.4f + FloorPlan.Step, 8.4f), Maths.Yaw(90),
                grounded: false, moved: false, null);
            foreach (var floor in buildings.GetBuildingByName(BuildingType.WoodenFloor))
                if (floor.state.position.Z > front.Z + (floor.state.position.Y < front.Y + 1 ? 3 : 6))
                    buildings.RemoveBuilding(floor.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
        }, host =>
        {
            var wall = host.Game.Bean<IBuildingManager>().GetBuildingByName(BuildingType.WoodenWall)[^1].state;
            // The record of this shelf takes the place of a floor's, and so arrives before the one of its wall.
            host.Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenShelf, wall.position + Vector3.UnitY, wall.rotation, grounded: false, moved: false, wall.guid);
        });
        using var room = Companion.NewRoom();
        var host = new Companion(room, saves: saves);
        var code = host.Host();
        Assert.Equal(before, Describe(host));
        var guest = new Companion(room);
        guest.Visit(code);
        Assert.Equal(before, Describe(guest));
    }

    [Fact]
    public void Stones_on_the_first_floor_of_a_house_on_a_hill_lie_there_after_a_restart()
    {
        var before = Build(host =>
        {
            var stone = host.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(ResourceType.Stone)!;
            // On both sides of the border.
            foreach (var z in new[] { 4.8f, 5.2f })
                host.Game.Bean<IWorldInventoryManager>().AddToTerrain(stone, 1, front + new Vector3(0.3f, 1, z), Quaternion.Identity);
        });
        using var room = Companion.NewRoom();
        var host = new Companion(room, saves: saves);
        host.Host();
        Assert.Equal(before, Describe(host));
    }

    /// <summary>Earlier versions looked at the ground at each start, and did not save what they found.</summary>
    [Fact]
    public void A_house_on_a_hill_is_the_same_in_a_save_of_an_earlier_version()
    {
        var before = Build();
        using (var game = TestGame.WithBeans(beans => beans.With<CryptographyManager>(), options: new() { SaveFolder = saves }))
        {
            var (store, cipher) = (game.Engine.Module<SaveStore>(), game.Bean<ICryptographyManager>());
            var old = store.Keys.ToDictionary(key => key, key => cipher.Decrypt(store.GetText(key)).Replace(",\"surveyed\":true", ""));
            store.SetTexts([.. old.Select(one => KeyValuePair.Create(one.Key, cipher.Encrypt(one.Value)))]);
        }
        for (var start = 0; start < 2; start++)
        {
            using var room = Companion.NewRoom();
            var host = new Companion(room, saves: saves);
            host.Host();
            Assert.Equal(before, Describe(host));
        }
    }

    /// <summary>Returns the description of the new house.</summary>
    /// <param name="changes">Change the finished house, one after the other.</param>
    private string Build(params Action<Companion>[] changes)
    {
        using var room = Companion.NewRoom();
        var host = new Companion(room, saves: saves);
        host.Host();
        Climb(host);
        host.Game.In(() =>
        {
            var buildings = host.Game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 3).Walls(0, 0, 0, 0, 3).Floors(1, 0, 0, 0, 3).Raise(buildings, front, 0);
            buildings.BuildOnWorldPoint(
                BuildingType.StrawFloor, front - new Vector3(0, 3, 0), Quaternion.Identity, grounded: true, moved: false, null);
        });
        room.Step(20);
        foreach (var change in changes)
        {
            host.Game.In(() => change(host));
            room.Step(20);
        }
        return Describe(host);
    }

    private static void Climb(Companion one)
    {
        one.Game.In(() => one.Game.Bean<IPlayerManager>().TeleportPlayer(new(-37, 0, 80)));
        one.Until(() => one.Game.Bean<ITerrainManager>().IsFullLoaded(), "All land is loaded");
        one.Step(20);
    }

    private static string Describe(Companion one)
    {
        Climb(one);
        var land = one.Game.Bean<ITerrainManager>();
        return one.Game.In(() => string.Join('\n',
        [
            .. one.Game.Bean<IBuildingManager>().GetBuildingStates().Select(building => building.gameObject!.Get<AnchoredBuilding>()!)
                .Select(piece => $"{Name(piece)}, stability {piece.Stability}, on the ground: {piece.IsGrounded}, "
                    + $"beside {string.Join(", ", piece.GetNeighbours().Select(Name).Order())}").Order(),
            .. one.Game.Bean<IWorldInventoryManager>().GetLootsWithin(500).Select(stack => $"{stack.itemName} at {stack.position:0.0}"),
            .. from z in Enumerable.Range(82, 25)
               select string.Join(' ', from x in Enumerable.Range(-44, 15)
                                       select land.TryGetPointOnTerrain(new(x, 0, z), out var ground) ? $"{ground.Y:0.00}" : "none"),
        ]));

        static string Name(AnchoredBuilding piece) => $"{piece.BuildingName} at {piece.Transform.Position}";
    }
}
