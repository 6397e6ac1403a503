using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Two friends build one house from both sides.</summary>
public sealed partial class HouseOfTwoTests : IDisposable
{
    private readonly TestRoom room = Companion.NewRoom();
    private readonly Companion host;
    private readonly string code;
    private readonly Vector3 place;
    private readonly Companion guest;

    public HouseOfTwoTests()
    {
        host = new(room);
        code = host.Host();
        guest = new(room);
        guest.Visit(code);
        place = host.Position + new Vector3(0, FloorPlan.Step, 5);
        Put(host, BuildingType.BoundaryPost, new(-3, -FloorPlan.Step, 0));
    }

    public void Dispose() => room.Dispose();

    [Fact]
    public void Both_players_see_the_same_house_even_after_one_has_left_and_returned()
    {
        var parts = HouseDrawings.Cabin.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            if (i == parts.Count / 2)
            {
                guest.Leave();
                guest.Click("PLAY TOGETHER", "JOIN GAME", "RecentRoom(Clone)");
                guest.Arrive();
            }
            Put(i % 2 == 0 ? host : guest, parts[i].Piece.Tag, parts[i].Place, parts[i].Yaw);
        }
        room.Step(20);
        var built = Pieces(host);
        Assert.Equal(parts.Count + 1, built.Count);
        Assert.Equal(built, Pieces(guest));

        host.Leave();
        Assert.Equal(code, host.Host());
        guest.Arrive();
        Assert.Equal(built, Pieces(host));
        Assert.Equal(built, Pieces(guest));
    }

    [Fact]
    public void A_floor_that_a_friend_takes_down_while_the_host_arrives_there_is_gone()
    {
        // As in old worlds, the floor's record doesn't say yet whether the ground holds it.
        var far = new Vector3(700, 20, 0);
        var floor = Put(host, BuildingType.WoodenFloor, far)!;
        room.Step(20);
        room.Conditions.Delay = 0.2;
        guest.Game.In(() => Buildings(guest).RemoveBuilding(
            Buildings(guest).GetBuildingById(floor)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        room.Step(8);
        host.Game.In(() => host.Game.Bean<IPlayerManager>().TeleportPlayer(place + far));
        room.Step(150);
        Assert.All([host, guest], one => Assert.Null(Buildings(one).GetBuildingById(floor)));
    }

    [Fact]
    public void A_tampered_game_cannot_raise_a_hill_over_the_camp_of_a_friend()
    {
        var floor = Put(host, BuildingType.WoodenFloor, default)!;
        var fire = place + new Vector3(5, -FloorPlan.Step, 0);
        Put(host, BuildingType.Bonfire, fire - place);
        room.Step(20);
        var before = HeightAt(host, fire);
        guest.Game.In(() =>
        {
            var state = Buildings(guest).GetBuildingStateByGuid(floor);
            var hill = state with { guid = "hill", position = fire + new Vector3(1, 300, 0) };
            var rooms = guest.Game.Engine.Rooms;
            rooms.RaiseTo(NetworkEventCodes.RoomPropertiesSync, new object[]
            {
                RoomPropPrefix.Building, true, "request", Array.Empty<BuildingInstance>(),
                new BuildingInstance[] { new(hill, null) { owner = "guest" } }, Array.Empty<string>(), false,
            }, rooms.Master!.ActorNumber);
            Buildings(guest).ChangeBuildingPosition(floor, fire + new Vector3(-1, 300, 0));
        });
        room.Step(30);
        Assert.All([host, guest], one => Assert.Equal(300, Buildings(one).GetBuildingStateByGuid("hill").position.Y - fire.Y, 0.01f));
        Assert.All([host, guest], one => Assert.Equal(300, Buildings(one).GetBuildingStateByGuid(floor).position.Y - fire.Y, 0.01f));
        Assert.All([host, guest], one => Assert.Equal(before, HeightAt(one, fire), 0.01f));
        // After a restart, the records exist before their land.
        host.Leave();
        host.Host();
        room.Step(30);
        Assert.Equal(before, HeightAt(host, fire), 0.01f);
    }

    [Fact]
    public void Two_players_who_fill_the_same_gap_get_one_wall()
    {
        Put(host, BuildingType.WoodenFloor, default);
        room.Step(20);
        Put(guest, BuildingType.WoodenWallWithWindow, new(0, 0, -1.2f));
        Put(host, BuildingType.WoodenWall, new(0, 0, -1.2f));
        room.Step(60);
        foreach (var one in new[] { host, guest })
            Assert.Single(Pieces(one), piece => piece.Name.Contains("Wall", StringComparison.Ordinal));
    }

    [Fact]
    public void Two_players_who_build_on_nearly_the_same_ground_get_one_floor()
    {
        // Neither game knows of the other floor yet.
        room.Conditions.Delay = 0.2;
        Put(guest, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.StrawFloor, new(0.6f, -0.3f, -0.5f), 30);
        room.Step(60);
        foreach (var one in new[] { host, guest })
            Assert.Equal([BuildingType.BoundaryPost, BuildingType.StrawFloor], Pieces(one).Select(piece => piece.Name));

        Assert.Null(Put(guest, BuildingType.WoodenFloor, default));
        // A fence on the floor, a platform, the next storey, a neighbour on a slope, and two small floors side by side.
        foreach (var (building, at) in new[]
        {
            (BuildingType.WoodenFence, default), (BuildingType.WoodenFloor, new Vector3(0.6f, 0.1f, -0.5f)),
            (BuildingType.WoodenFloor, new(0.6f, 2.5f, -0.5f)), (BuildingType.WoodenFloor, new(3, 0, -0.5f)),
            (BuildingType.WoodenFloorSmall, new(0, 0, -2.9f)), (BuildingType.WoodenFloorSmall, new(1.2f, 0, -2.9f)),
        })
            Assert.NotNull(Put(host, building, at));

        // Two floors that only overlap at their edges.
        room.Step(60);
        var before = Pieces(host).Count;
        Put(guest, BuildingType.WoodenFloor, new(9, 0, 0));
        Put(host, BuildingType.WoodenFloor, new(10.7f, 0, 0.5f), 30);
        room.Step(60);
        Assert.Equal((before + 1, before + 1), (Pieces(host).Count, Pieces(guest).Count));
    }

    [Fact]
    public void A_host_far_from_the_server_comes_back_to_the_storey_on_which_he_left()
    {
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.WoodenWall, new(0, 0, -1.2f));
        Put(host, BuildingType.WoodenFloor, new(0, 2.4f, 0));
        host.Game.In(() => host.Game.Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(0, 2.5f, 0)));
        room.Step(100);
        var height = host.Position.Y;
        room.Conditions.Delay = 0.2;
        host.Leave();
        host.Host();
        room.Step(100);
        Assert.Equal(height, host.Position.Y, 0.1f);
    }

    [Theory]
    [InlineData(BuildingType.WoodenTable)]
    [InlineData(BuildingType.Chest)]
    [InlineData(BuildingType.StrawWorkbench)]
    public void A_player_who_takes_down_the_same_piece_as_a_friend_leaves_the_floor(string building)
    {
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, building, default);
        room.Step(10);
        guest.LookAt(place);
        guest.Game.In(() => guest.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(null, moveBoundaryPost: false));
        room.Step(20);
        host.Game.In(() => Buildings(host).RemoveBuilding(
            Find(host)!.SceneObject, removedByMe: true, saveToRemote: true, moved: false));
        room.Until(() => Find(guest) is null, what: "The guest sees that the thing is gone");
        guest.PutUp();
        Assert.Single(Pieces(host), piece => piece.Name == BuildingType.WoodenFloor);
        room.Step(20);
        guest.PutUp();
        Assert.DoesNotContain(Pieces(host), piece => piece.Name == BuildingType.WoodenFloor);

        AnchoredBuilding? Find(Companion one) => one.Game.In(() =>
            one.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
                .SingleOrDefault(piece => piece.IsActive && piece.BuildingName == building));
    }

    [Fact]
    public void A_player_who_puts_up_the_same_wall_as_a_friend_puts_none_on_top()
    {
        Put(host, BuildingType.WoodenFloor, default);
        guest.Game.In(() =>
        {
            Buildings(guest).SetFreeBuild(true);
            guest.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(BuildingType.WoodenWall, moveBoundaryPost: false);
        });
        guest.LookAt(place + new Vector3(0, 0, 1.15f));
        room.Step(20);
        Put(host, BuildingType.WoodenWall, new(0, 0, 1.2f));
        guest.PutUp();
        Assert.Single(Pieces(host), piece => piece.Name == BuildingType.WoodenWall);
    }

    [Fact]
    public void A_guest_takes_down_piece_after_piece_with_three_clicks_a_second()
    {
        room.Conditions.Delay = 0.05;
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.WoodenTable, default);
        guest.LookAt(place);
        guest.Game.In(() => guest.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(null, moveBoundaryPost: false));
        room.Step(20);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            guest.ClickAim();
            room.Step(15);
        }
        Assert.Equal([BuildingType.BoundaryPost], Pieces(host).Select(piece => piece.Name));
    }

    [Fact]
    public void A_double_click_builds_and_pays_once()
    {
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.WoodenFloor, new(0, 0, 2.4f));
        guest.Game.In(Buildings(guest).UnlockAllScheme);
        room.Conditions.Delay = 0.05;
        var village = new VillageActions(guest);
        foreach (var (kind, plan, building, at) in new[]
        {
            ("Furniture", "Chest", BuildingType.Chest, default),
            ("Furniture", "Wooden table", BuildingType.WoodenTable, new Vector3(0, 0, 2.4f)),
            ("House", "Wooden floor", BuildingType.WoodenFloor, new(0, -0.2f, -2)),
            ("Camp", "Campfire", BuildingType.Bonfire, new(-5.5f, -0.2f, -1)),
        })
        {
            var parts = BuildingCosts.All.Single(cost => cost.Building == building).Parts;
            village.EmptyBag();
            village.Have(parts.Select(part => (part.Item, part.Amount * 2)));
            guest.Choose(kind, plan);
            guest.LookAt(place + at);
            room.Step(10);
            for (var clicks = 0; clicks < 2; clicks++)
            {
                guest.Hand.Press(MouseButton.Left);
                room.Step(2);
                guest.Hand.Release(MouseButton.Left);
                room.Step(4);
            }
            room.Step(40);
            guest.Tap(Key.Escape);
            Assert.All(parts, part => Assert.Equal((plan, part.Amount), (plan, guest.Count(part.Item))));
        }
    }

    [Fact]
    public void A_distant_guest_can_not_put_a_second_dish_on_a_fire_before_he_sees_the_first()
    {
        Put(host, BuildingType.Bonfire, new(4, -FloorPlan.Step, 0));
        room.Step(20);
        new VillageActions(guest).Have((ConsumableType.HareMeat, 2));
        var crafts = guest.Game.Bean<IWorkbenchCraftManager>();
        guest.Game.In(() =>
        {
            guest.Game.Bean<ICraftManager>().UnlockScheme(CraftType.FriedHare);
            crafts.UseWorkbench(crafts.GetWorkbenchInstances().Single());
        });
        room.Conditions.Delay = 0.3;
        guest.Click("Craft x1");
        room.Step(20);
        Assert.Contains("Something is cooking", guest.Words());
        Assert.DoesNotContain("Craft x1", guest.Words());
    }

    [Theory]
    [InlineData(BuildingType.WoodenWall)]
    [InlineData(BuildingType.Chest)]
    public void A_distant_guest_who_takes_his_new_piece_down_at_once_leaves_the_floor(string piece)
    {
        Put(host, BuildingType.WoodenFloor, default);
        guest.Game.In(() =>
        {
            Buildings(guest).SetFreeBuild(true);
            guest.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(piece, moveBoundaryPost: false);
        });
        guest.LookAt(place + new Vector3(0, 0, -1.1f));
        room.Conditions.Delay = 0.4;
        guest.PutUp();
        for (var presses = 0; presses < 2; presses++)
        {
            guest.Tap(Key.X);
            room.Step(20);
        }
        room.Step(40);
        var standing = host.Game.In(() => host.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
            .Select(one => one.BuildingName).Order().ToArray());
        Assert.Equal(new[] { BuildingType.BoundaryPost, BuildingType.WoodenFloor, piece }.Order(), standing);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pieces_fall_if_a_friend_has_just_taken_down_the_wall_that_carries_them(bool isHostBuilding)
    {
        var (builder, friend) = isHostBuilding ? (host, guest) : (guest, host);
        Put(host, BuildingType.WoodenFloor, default);
        var wall = Put(host, BuildingType.WoodenWall, new(0, 0, 1.2f), 180)!;
        room.Step(20);
        // Neither player sees yet what the other one does.
        room.Conditions.Delay = 0.4;
        Put(builder, BuildingType.WoodenWall, new(0, 2.4f, 1.2f), 180, wall);
        Put(builder, BuildingType.WoodenShelf, new(0, 1.4f, 1.05f), 180, wall);
        // This piece stands on the floor, too.
        Put(builder, BuildingType.StrawWall, new(-1.2f, 0, 0), 90, wall);
        friend.Game.In(() => Buildings(friend).RemoveBuilding(
            Buildings(friend).GetBuildingById(wall)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        room.Step(150);
        string[] left = [BuildingType.BoundaryPost, BuildingType.StrawWall, BuildingType.WoodenFloor];
        Assert.Equal(left, Pieces(host).Select(piece => piece.Name));
    }

    [Fact]
    public void Floors_that_a_distant_guest_puts_up_quickly_stand_in_line()
    {
        guest.Game.In(() =>
        {
            Buildings(guest).SetFreeBuild(true);
            guest.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(BuildingType.WoodenFloor, moveBoundaryPost: false);
        });
        room.Conditions.Delay = 0.3;
        foreach (var x in new[] { 0, 2.8f })
        {
            guest.LookAt(place + new Vector3(x, -FloorPlan.Step, 0));
            guest.PutUp();
        }
        room.Step(60);
        var (one, other) = (Floor(0), Floor(1));
        var way = Vector3.Transform(other.position - one.position, Quaternion.Inverse(one.rotation)) / 2.4f;
        Assert.All([way.X, way.Z], floors => Assert.Equal(MathF.Round(floors), floors, 0.01f));

        BuildingState Floor(int index) => Buildings(host).GetBuildingByName(BuildingType.WoodenFloor)[index].state;
    }

    [Fact]
    public void A_player_who_is_refused_a_place_can_build_elsewhere_at_once()
    {
        var village = new VillageActions(guest);
        guest.Game.In(Buildings(guest).UnlockAllScheme);
        village.EmptyBag();
        village.Have(
            BuildingCosts.All.Single(cost => cost.Building == BuildingType.WoodenFloor).Parts.Select(part => (part.Item, part.Amount)));
        guest.Choose("House", "Wooden floor");
        guest.LookAt(place);
        room.Step(10);
        room.Conditions.Delay = 0.4;
        Put(host, BuildingType.WoodenFloor, default);
        guest.PutUp();
        room.Step(60);
        Assert.Single(Pieces(guest), piece => piece.Name == BuildingType.WoodenFloor);

        guest.LookAt(place + new Vector3(4, -FloorPlan.Step, 0));
        guest.PutUp();
        room.Step(60);
        Assert.Equal(2, Pieces(host).Count(piece => piece.Name == BuildingType.WoodenFloor));
    }

    private static float HeightAt(Companion one, Vector3 at) =>
        one.Game.In(() => one.Game.Bean<ITerrainManager>().TryGetPointOnTerrain(at, out var ground) ? ground.Y : float.NaN);

    private static IBuildingManager Buildings(Companion one) => one.Game.Bean<IBuildingManager>();

    private static IWorldInventoryManager Loot(Companion one) => one.Game.Bean<IWorldInventoryManager>();

    private static BoxManager Boxes(Companion one) => (BoxManager)one.Game.Bean<IBoxManager>();

    private static BoxInstance ChestOf(Companion one) => Boxes(one).All.Single(box => box.type == BoxType.Chest);

    private static List<(string Name, Vector3 Place)> Pieces(Companion one) => one.Game.In(() => Buildings(one).GetBuildingStates()
        .Where(building => building.gameObject.IsAlive()).Select(building => (building.state.buildingName, building.state.position))
        .OrderBy(piece => piece.buildingName).ThenBy(piece => piece.position.ToString()).ToList());

    /// <param name="joined">Id of the piece that the player looks at, or null.</param>
    private string? Put(Companion one, string building, Vector3 at, float yaw = 0, string? joined = null)
    {
        var made = one.Game.In(() =>
        {
            Buildings(one).SetFreeBuild(true);
            return Buildings(one).BuildOnWorldPoint(
                building, place + at, Maths.Yaw(yaw), grounded: at.Y <= 0 && joined is null, moved: false, joined);
        });
        room.Step(4);
        return made;
    }
}
