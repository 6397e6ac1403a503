using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class HouseOfTwoTests
{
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
        host.Game.In(() =>
        {
            host.Game.Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(0.3f, 2.4f, -0.6f));
            BedOf(host).Get<BedController>()!.UseBed();
        });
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
        // The sleeper gets up beside his bed, not on the floor that is gone.
        host.Game.In(() => host.Game.Bean<ISleepManager>().EndSleeping(freeBed: true));
        Assert.Equal(place.Y, host.Position.Y, 0.1f);

        static SceneObject BedOf(Companion one) => Buildings(one).GetBuildingByName(BuildingType.WoodenBed)[0].gameObject!;
    }

    [Fact]
    public void A_distant_guest_gets_up_if_the_host_takes_his_bed_down_as_he_lies_down()
    {
        var bed = Put(host, BuildingType.CampingBed, default)!;
        room.Step(20);
        room.Conditions.Delay = 0.1;
        guest.Game.In(() => Buildings(guest).GetAnchoredBuildingByGuid(bed)!.SceneObject.Get<BedController>()!.UseBed());
        host.Game.In(() => Buildings(host).RemoveBuilding(
            Buildings(host).GetBuildingById(bed)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        room.Until(() => !guest.Game.Bean<ISleepManager>().IsLocalPlayerSleeping(), 1, "The guest has got up");
    }

    [Fact]
    public void A_sleeper_gets_up_beside_a_table_that_a_friend_has_put_where_he_stood()
    {
        var (ground, aside) = (new Vector3(0, -FloorPlan.Step, 0), new Vector3(1.6f, -FloorPlan.Step, 0));
        var bed = Put(host, BuildingType.CampingBed, ground)!;
        guest.Game.In(() => guest.Game.Bean<IPlayerManager>().TeleportPlayer(place + aside));
        room.Step(20);
        guest.Game.In(() => Buildings(guest).GetAnchoredBuildingByGuid(bed)!.SceneObject.Get<BedController>()!.UseBed());
        room.Step(10);
        Put(host, BuildingType.WoodenTable, aside);
        guest.Game.In(() => guest.Game.Bean<ISleepManager>().EndSleeping(freeBed: true));
        room.Step(10);
        Assert.Equal(HeightAt(guest, guest.Position), guest.Position.Y, 0.1f);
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
    public void A_host_does_not_pay_for_the_village_whose_post_a_friend_has_just_taken_down()
    {
        room.Step(20);
        new VillageActions(host).Have(VillageLevels.All[0].Price);
        host.Game.In(Buildings(host).GetBoundaryPosts()[0].OpenBoundaryPillarView);
        room.Conditions.Delay = 0.2;
        var post = guest.Game.In(() => Buildings(guest).GetBoundaryPosts()[0].AnchoredBuilding!);
        guest.Game.In(() => Buildings(guest).RemoveBuilding(post.SceneObject, removedByMe: true, saveToRemote: true, moved: false));
        room.Until(() => Buildings(host).GetBuildingPosition(post.Guid) is null, what: "The host has agreed");
        host.Click("Enlarge");
        Assert.All(VillageLevels.All[0].Price, part => Assert.Equal(part.Amount, host.Count(part.Item)));
    }

    [Fact]
    public void A_distant_guest_who_replaces_a_wall_does_not_build_on_top_of_the_old_one()
    {
        Put(host, BuildingType.StrawFloor, default);
        Put(host, BuildingType.StrawWall, new(0, 0, -1.2f));
        Put(host, BuildingType.StrawWall, new(1.2f, 0, 0), 90);
        Put(host, BuildingType.StrawFloor, new(0, 2.4f, 0));
        room.Step(20);
        guest.Game.In(() =>
        {
            Buildings(guest).UnlockAllScheme();
            Buildings(guest).SetFreeBuild(true);
        });
        room.Conditions.Delay = 0.2;
        guest.Choose("House", "Log wall");
        guest.LookAt(place + new Vector3(0, 0.1f, -1.3f));
        // The first press marks the old wall, the second one takes it down.
        for (var presses = 0; presses < 2; presses++)
        {
            guest.Hand.Tap(Key.X);
            room.Step(18);
        }
        guest.PutUp();
        room.Until(() => Pieces(host).Any(piece => piece.Name == BuildingType.WoodenWall), what: "The new wall stands");
        var wall = host.Game.In(() => Buildings(host).GetBuildingByName(BuildingType.WoodenWall)[0].state.position);
        Assert.Equal(place.Y, wall.Y, 0.01f);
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

    /// <summary>Only its owner can take a tomb away, and he may never come back. Some die at home.</summary>
    [Theory]
    [InlineData(false, "House", "Wooden floor")]
    [InlineData(true, "Furniture", "Wooden table")]
    public void Players_can_build_where_the_tomb_of_a_friend_lies(bool isOnFloor, string tab, string plan)
    {
        if (isOnFloor)
            Put(host, BuildingType.WoodenFloor, default);
        guest.Game.In(() => guest.Game.Bean<IPlayerManager>().TeleportPlayer(place));
        room.Step(20);
        guest.Game.In(guest.Bag.DropTomb);
        room.Step(20);
        host.Game.In(Buildings(host).UnlockAllScheme);
        host.Choose(tab, plan);
        host.LookAt(Boxes(host).All.Single().position);
        host.PutUp();
        var made = Assert.Single(Buildings(host).GetBuildingStates(), piece =>
            piece.state.buildingName == (isOnFloor ? BuildingType.WoodenTable : BuildingType.WoodenFloor)).state;
        if (isOnFloor)
            Assert.Equal(place.Y, made.position.Y, 0.05f);
        guest.HoldAlt(true);
        guest.Click("Open the tomb");
        room.Step(20);
        Assert.Equal(1, guest.Count(WeaponType.WoodenClub));
    }

    /// <summary>The host refuses requests for more than 64 records. The developer panel makes bags that hold more.</summary>
    [Fact]
    public void A_guest_gets_everything_back_from_a_tomb_with_a_hundred_stacks()
    {
        guest.Game.In(() =>
        {
            guest.Bag.SetInventorySize(110);
            for (var stack = 0; stack < 100; stack++)
                guest.Bag.AddToInventory(WeaponType.StoneAxe, 1, default);
            guest.Bag.DropTomb();
        });
        room.Step(20);
        Assert.Equal(0, guest.Count(WeaponType.StoneAxe));
        guest.HoldAlt(true);
        guest.Click("Open the tomb");
        room.Step(20);
        Assert.Equal(100, guest.Count(WeaponType.StoneAxe));
        Assert.Empty(Boxes(host).All);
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

    /// <param name="isHostAway">Whether the host is too far away to have the land loaded when the guest puts up the floor.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Buildings_and_loot_follow_the_ground_that_a_floor_levels(bool isHostAway)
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
        var stacks = Enumerable.Range(0, 90).Select(aside => slope + new Vector3(1.5f + aside * 0.05f, 0, 1)).ToArray();
        foreach (var at in stacks)
            host.Game.In(() => Loot(host).AddToTerrain(log, 1, OnGround(at), Quaternion.Identity));
        room.Step(10);
        var before = camp.Select(thing => HeightAt(host, thing.Place)).ToArray();
        var floor = OnGround(slope) + new Vector3(0, FloorPlan.Step, 0) - place;
        if (isHostAway)
            MoveHost(place + new Vector3(700, 0, 0));
        Put(guest, BuildingType.WoodenFloor, floor);
        room.Step(60);
        Assert.Contains(camp.Zip(before), thing => MathF.Abs(HeightAt(guest, thing.First.Place) - thing.Second) > 0.2f);
        AssertOnGround(isHostAway ? [guest] : [host, guest]);

        if (isHostAway)
            MoveHost(place);
        host.Leave();
        host.Host();
        guest.Arrive();
        room.Until(() => new[] { host, guest }.All(one => one.Game.Bean<ITerrainManager>().IsFullLoaded()),
            what: "All land is loaded again");
        room.Step(60);
        AssertOnGround(host, guest);

        void MoveHost(Vector3 to)
        {
            host.Game.In(() => host.Game.Bean<IPlayerManager>().TeleportPlayer(to));
            host.Arrive();
        }

        void AssertOnGround(params Companion[] players)
        {
            foreach (var one in players)
            {
                var things = one.Game.In(() => one.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
                    .Where(piece => piece.PartType is PartType.None or PartType.BoundaryPost)
                    .Select(piece => (piece.BuildingName, piece.Transform.Position))
                    .Concat(Loot(one).GetLootsWithin(500).Select(stack => (stack.itemName, stack.gameObject!.Transform.Position)))
                    .ToArray());
                Assert.Equal(camp.Length + 1 + stacks.Length, things.Length);
                Assert.All(things, thing => Assert.Equal(HeightAt(one, thing.Position), thing.Position.Y, 0.02f));
            }
        }

        Vector3 OnGround(Vector3 at) => at with { Y = HeightAt(host, at) };
    }
}
