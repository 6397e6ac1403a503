using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Two friends build one house from both sides.</summary>
public sealed class HouseOfTwoTests : IDisposable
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
    public void A_sleeper_has_his_head_on_the_pillow_of_any_bed()
    {
        string[] beds = [BuildingType.CampingBed, BuildingType.StrawBed, BuildingType.WoodenBed];
        foreach (var (i, kind) in beds.Index())
        {
            var bed = Put(guest, kind, new(3 * i, 0, 0), 70)!;
            room.Step(20);
            guest.Game.In(() => Buildings(guest).GetAnchoredBuildingByGuid(bed)!.SceneObject.Get<BedController>()!.UseBed());
            room.Step(60);
            foreach (var (one, avatar) in new[] { (guest, guest.Avatar!), (host, Friends.Seen(host.Game, guest.Game)!) })
            {
                var head = one.Game.In(() => Buildings(one).GetAnchoredBuildingByGuid(bed)!.Transform.ToLocal(
                    avatar.Transform.ToWorld(avatar.Animator.Skeleton.Place(Bones.Head))));
                Assert.True(head is { X: > -0.3f and < 0.3f, Z: > -0.9f and < -0.3f }, $"The head on a {kind} is at {head}.");
            }
            guest.Game.In(() => guest.Game.Bean<ISleepManager>().EndSleeping(freeBed: true));
        }
    }

    [Fact]
    public void Furniture_from_a_removed_upper_floor_falls_with_its_contents()
    {
        Put(host, BuildingType.WoodenFloor, default);
        var wall = Put(guest, BuildingType.WoodenWall, new(0, 0, -1.2f));
        Put(host, BuildingType.WoodenFloor, new(0, 2.4f, 0));
        Put(host, BuildingType.WoodenWall, new(0, 2.4f, 1.2f), 180);
        Put(guest, BuildingType.WoodenBed, new(-0.5f, 2.4f, 0));
        Put(guest, BuildingType.StrawWreath, new(0, 3.8f, 1.05f), 180);
        Put(guest, BuildingType.Chest, new(0.6f, 2.4f, 0));
        room.Step(20);
        host.Game.In(() => ChestOf(host).AddItem(new() { itemId = ResourceType.Amber, stackSize = 7 }, null));
        room.Step(10);

        guest.Game.In(() => Boxes(guest).BoxInteractClick(ChestOf(guest).id));
        room.Step(20);
        Assert.True(
            host.Game.In(() => ChestOf(host).gameObject!.Get<ChestController>()!.IsOpen), "The host does not see that the chest is open.");
        guest.Tap(Key.Escape);
        host.Game.In(() => BedOf(host).Get<BedController>()!.UseBed());
        room.Step(20);

        guest.Game.In(() =>
        {
            Buildings(guest).RemoveBuilding(
                Buildings(guest).GetBuildingById(wall!)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            guest.Game.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        room.Step(120);
        foreach (var one in new[] { host, guest })
        {
            Assert.Equal(
                [BuildingType.BoundaryPost, BuildingType.WoodenBed, BuildingType.WoodenFloor], Pieces(one).Select(piece => piece.Name));
            Assert.Equal(place.Y, one.Game.In(() => BedOf(one).Transform.Position.Y), 0.02f);
            Assert.InRange(Friends.Seen(one.Game, host.Game)!.Transform.Position.Y, place.Y, place.Y + 1);
            var chest = one.Game.In(() => ChestOf(one));
            Assert.Equal(place.Y, chest.position.Y, 0.02f);
            Assert.Equal(place.Y, chest.gameObject!.Transform.Position.Y, 0.02f);
            Assert.Equal(7, one.Game.In(() => chest.GetItemStackCount(0)));
            Assert.False(one.Game.In(() => chest.gameObject!.Get<ChestController>()!.IsOpen));
        }

        static SceneObject BedOf(Companion one) => Buildings(one).GetBuildingByName(BuildingType.WoodenBed)[0].gameObject!;
    }

    [Fact]
    public void Furniture_is_not_buried_when_the_floors_below_it_are_taken_down_and_the_hill_returns()
    {
        foreach (var one in new[] { host, guest })
            Climb(one);
        var front = new Vector3(-37, HeightAt(host, new(-37, 0, 88)) + FloorPlan.Step, 88) - place;
        Vector3[] rows = [default, new(0, 0, 2.4f), new(0, 0, 4.8f), new(0, 0, 7.2f), new(0, 2.4f, 7.2f)];
        var floors = rows.Select(row => Put(host, BuildingType.WoodenFloor, front + row)!).ToArray();
        Put(host, BuildingType.WoodenBed, front + new Vector3(0, 2.4f, 6.6f));
        Put(guest, BuildingType.Chest, front + new Vector3(0, 2.4f, 7.9f));
        room.Step(20);
        foreach (var floor in floors.Reverse())
        {
            host.Game.In(() => Buildings(host).RemoveBuilding(
                Buildings(host).GetBuildingById(floor)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
            room.Step(5);
        }
        room.Step(60);
        AssertLieOnGround(host);
        AssertLieOnGround(guest);
        host.Leave();
        host.Host();
        Climb(host);
        AssertLieOnGround(host);

        void Climb(Companion one)
        {
            one.Game.In(() => one.Game.Bean<IPlayerManager>().TeleportPlayer(new(-37, 0, 80)));
            one.Until(() => one.Game.Bean<ITerrainManager>().IsFullLoaded(), "All land is loaded");
            room.Step(20);
        }

        static void AssertLieOnGround(Companion one)
        {
            var bed = Buildings(one).GetBuildingByName(BuildingType.WoodenBed)[0].gameObject!;
            var things = one.Game.In(() => new[] { bed.Transform.Position, ChestOf(one).gameObject!.Transform.Position });
            Assert.All(things, thing => Assert.Equal(HeightAt(one, thing), thing.Y, 0.05f));
        }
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
    public void Items_that_a_player_puts_into_a_chest_while_a_friend_takes_it_down_lie_on_the_ground()
    {
        Put(host, BuildingType.Chest, default);
        room.Step(20);
        // The friend does not see the items yet.
        room.Conditions.Delay = 0.1;
        guest.Game.In(() => Buildings(guest).RemoveBuilding(
            ChestOf(guest).gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        host.Game.In(() => ChestOf(host).AddItem(new() { itemId = ResourceType.Amber, stackSize = 7 }, null));
        room.Step(60);
        Assert.Contains(
            host.Game.In(() => Loot(host).GetLootsWithin(50)), stack => (stack.itemName, stack.count) == (ResourceType.Amber, 7));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Materials_lie_on_the_next_floor_below_what_is_taken_down(bool byHost)
    {
        var (one, other) = byHost ? (host, guest) : (guest, host);
        Put(one, BuildingType.WoodenFloor, default);
        Put(one, BuildingType.WoodenWall, new(0, 0, 1.2f), 180);
        var gable = Put(one, BuildingType.WoodenWallTriangle, new(0, 2.4f, 1.2f), 180);
        var upper = Put(one, BuildingType.WoodenFloor, new(0, 2.4f, 0));
        var bed = Put(one, BuildingType.WoodenBed, new(-0.5f, 2.4f, 0));
        room.Step(20);
        TakeDown(bed!);
        AssertLieAt(2.4f);
        TakeDown(upper!);
        AssertLieAt(0);
        TakeDown(gable!);
        AssertLieAt(0);

        void TakeDown(string id)
        {
            one.Game.In(() =>
            {
                Buildings(one).SetFreeBuild(false);
                Buildings(one).RemoveBuilding(
                    Buildings(one).GetBuildingById(id)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            });
            room.Step(60);
        }

        void AssertLieAt(float height)
        {
            var heights = other.Game.In(() => Loot(other).GetLootsWithin(500).Select(stack => stack.position.Y - place.Y).ToArray());
            Assert.NotEmpty(heights);
            Assert.All(heights, actual => Assert.Equal(height, actual, 0.02f));
        }
    }

    /// <summary>A distant host has not loaded the land on which the furniture could fall, so it never falls in his game.</summary>
    [Theory]
    [InlineData(BuildingType.WoodenBed)]
    [InlineData(BuildingType.Chest)]
    [InlineData(BuildingType.CookStoneOven)]
    public void Furniture_stands_on_the_new_floor_for_a_friend_who_saw_it_fall_from_the_old_one(string furniture)
    {
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.WoodenWall, new(0, 0, -1.2f));
        var upper = Put(host, BuildingType.WoodenFloor, new(0, 2.4f, 0));
        Put(host, furniture, new(0, 2.4f, 0));
        // A guest who has just come follows his host first.
        room.Step(60);
        host.Game.In(() => host.Game.Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(700, 0, 0)));
        room.Until(() => host.Game.Bean<ITerrainManager>().GetTerrainOnPoint(place) is null, what: "The host is far away");
        guest.Game.In(() => Buildings(guest).RemoveBuilding(
            Buildings(guest).GetBuildingById(upper!)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        room.Step(100);
        Assert.Equal(0, Height(), 0.01f);
        Put(guest, BuildingType.StrawFloor, new(0, 2.4f, 0));
        room.Step(60);
        Assert.Equal(2.4f, Height(), 0.001f);

        float Height() => guest.Game.In(() => guest.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
            .Single(piece => piece.IsActive && piece.BuildingName == furniture).Transform.Position.Y - place.Y);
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

    [Fact]
    public void A_player_sees_the_new_price_if_a_friend_enlarges_the_village_first()
    {
        var post = OpenVillage();
        room.Step(5);
        Assert.Contains($"Enlarge for {VillageLevels.All[0].Gems}", guest.Words());
        host.Game.In(() => Buildings(host).SetBuildingLevel(post.AnchoredBuilding!.Guid, 1));
        room.Until(() => post.CurrentLevel == 1, what: "The village is larger");
        Assert.Contains($"Enlarge for {VillageLevels.All[1].Gems}", guest.Words());
        // The player wanted to click before his friend did, and can't have read the new price yet.
        guest.Click("Enlarge");
        Assert.Equal(1, post.CurrentLevel);
    }

    [Fact]
    public void A_double_click_enlarges_the_village_once()
    {
        var post = OpenVillage();
        guest.Click("Enlarge", "Enlarge");
        Assert.Equal(1, post.CurrentLevel);
    }

    [Fact]
    public void A_player_who_moves_the_post_stops_if_a_friend_removes_it()
    {
        var screen = guest.Game.Bean<IBuildApplyView>();
        guest.Game.In(Buildings(guest).GetBoundaryPosts()[0].Move);
        room.Step(10);
        Assert.True(screen.IsActive());
        host.Game.In(Buildings(host).RemoveAllBuilding);
        room.Step(10);
        Assert.False(screen.IsActive());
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

    [Fact]
    public void Buildings_and_loot_follow_the_ground_that_a_floor_levels()
    {
        room.Until(() => new[] { host, guest }.All(one => one.Game.Bean<ITerrainManager>().IsFullLoaded()), what: "All land is loaded");
        var places = from x in Enumerable.Range(-12, 25) from z in Enumerable.Range(-12, 25) select new Vector3(x, 0, z) * 6 + place;
        var slope = places.MinBy(at => MathF.Abs(HeightAt(host, at) - HeightAt(host, at + new Vector3(2.4f, 0, 0)) - 0.5f));
        var camp = new[]
        {
            (BuildingType.Bonfire, new Vector3(2.6f, 0, 0)), (BuildingType.Torch, new(3.6f, 0, 1.5f)),
            (BuildingType.CampingBed, new(-3, 0, 2)), (BuildingType.Torch, new(-2.4f, 0, 0)),
        }.Select(one => (Building: one.Item1, Place: slope + one.Item2)).ToArray();
        foreach (var (building, at) in camp)
            Put(guest, building, OnGround(at) - place);
        var post = slope + new Vector3(0, 0, -2.4f);
        host.Game.In(() => Buildings(host).MoveCurrentBoundaryPost(OnGround(post)));
        var log = host.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(ResourceType.Log)!;
        host.Game.In(() => Loot(host).AddToTerrain(log, 1, OnGround(slope + new Vector3(2, 0, 1)), Quaternion.Identity));
        room.Step(10);
        var before = camp.Select(thing => HeightAt(host, thing.Place)).ToArray();
        Put(guest, BuildingType.WoodenFloor, OnGround(slope) + new Vector3(0, FloorPlan.Step, 0) - place);
        room.Step(60);
        Assert.Contains(camp.Zip(before), thing => MathF.Abs(HeightAt(host, thing.First.Place) - thing.Second) > 0.2f);
        AssertOnGround();

        host.Leave();
        host.Host();
        guest.Arrive();
        room.Until(() => new[] { host, guest }.All(one => one.Game.Bean<ITerrainManager>().IsFullLoaded()),
            what: "All land is loaded again");
        room.Step(60);
        AssertOnGround();

        void AssertOnGround()
        {
            foreach (var one in new[] { host, guest })
            {
                var things = one.Game.In(() => one.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
                    .Where(piece => piece.PartType is PartType.None or PartType.BoundaryPost)
                    .Select(piece => (piece.BuildingName, piece.Transform.Position))
                    .Concat(Loot(one).GetLootsWithin(500).Select(stack => (stack.itemName, stack.position))).ToArray());
                Assert.Equal(camp.Length + 2, things.Length);
                foreach (var (name, at) in things)
                    Assert.Equal((name, 0f), (name, MathF.Round(at.Y - HeightAt(one, at), 1)));
            }
        }

        Vector3 OnGround(Vector3 at) => at with { Y = HeightAt(host, at) };
    }

    /// <summary>Opens the guest's screen of the village, and gives him all that the next two levels cost.</summary>
    private BoundaryPostTrigger OpenVillage()
    {
        var post = guest.Game.In(() => Buildings(guest).GetBoundaryPosts()[0]);
        new VillageActions(guest).Have(VillageLevels.All[0].Price.Concat(VillageLevels.All[1].Price)
            .GroupBy(part => part.Item, (item, parts) => (item, parts.Sum(part => part.Amount))));
        guest.Game.In(() =>
        {
            guest.Game.Bean<ICurrenciesManager>().AddCurrencyAmount(CurrencyType.Gems, 100);
            post.OpenBoundaryPillarView();
        });
        return post;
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

    private string? Put(Companion one, string building, Vector3 at, float yaw = 0)
    {
        var made = one.Game.In(() =>
        {
            Buildings(one).SetFreeBuild(true);
            return Buildings(one).BuildOnWorldPoint(building, place + at, Maths.Yaw(yaw), grounded: at.Y <= 0, moved: false, null);
        });
        room.Step(4);
        return made;
    }
}
