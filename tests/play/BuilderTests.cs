using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>The player founds a village and builds in it.</summary>
public sealed class BuilderTests
{
    [Fact]
    public void A_player_builds_a_post_a_floor_and_a_wall_and_they_are_saved()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        game.In(() =>
        {
            buildings.UnlockAllScheme();
            foreach (var (item, count) in new[]
            {
                (ResourceType.Log, 4), (ResourceType.Stone, 6), (ResourceType.Rope, 2), (ResourceType.Stick, 6), (ResourceType.Grass, 16),
            })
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
        Assert.Equal(
            [BuildingType.BoundaryPost, BuildingType.StrawFloor, BuildingType.StrawWall], built.Select(state => state.buildingName));
        Assert.True(built[1].grounded);

        // Each kind of plans is shown from its start, however far the player has scrolled before.
        player.Tap(Key.B);
        player.ScrollTo("Wooden stairs");
        player.Click("Workshops", "Workbench");
        player.Tap(Key.Escape);
        player.Leave();
        player.PlayAlone();
        var again = game.Bean<IBuildingManager>();
        Assert.Equal(built.Select(state => state.guid).Order(),
            game.In(() => again.GetBuildingStates().Select(building => building.state.guid).Order().ToArray()));
        Assert.All(built, state => Assert.True(game.In(() => again.GetAnchoredBuildingByGuid(state.guid)!.NormalizedStability) > 0.5f));

        // A post that is moved must not block its own way, and turns as its preview does.
        var post = game.In(() => again.GetBoundaryPosts()[0].Transform.Position);
        player.Until(() => !game.Global<ILoadingUIController>().IsOpen(), "The loading screen closes");
        new VillageActions(player).Stand(post + new Vector3(-3, 0, 3));
        player.LookAt(post + Vector3.UnitY);
        game.In(() => again.GetBoundaryPosts()[0].Move());
        player.Step(18);
        Assert.DoesNotContain("The post does not want to stand here.", player.Words());
        var shown = game.In(() => game.Bean<IBuildApplyUIController>().GetCurrentPreviewBuilding()!.Rotation);
        player.PutUp();
        var moved = game.In(() => again.GetBoundaryPosts().Single().Transform);
        Assert.InRange(Vector3.Distance(Maths.Flat(post), Maths.Flat(moved.Position)), 1, 20);
        Assert.Equal(post.Y, moved.Position.Y, 1f);
        Assert.Equal(0, Maths.Angle(shown, moved.Rotation), 1f);
    }

    [Fact]
    public void A_two_storey_house_stands_while_a_long_bridge_and_unsupported_pieces_fall()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings, solver) = (player.Game, player.Game.Bean<IBuildingManager>(), player.Game.Bean<IBuildingsSolver>());
        var origin = player.Position + new Vector3(4, FloorPlan.Step, 9);
        var parts = HouseDrawings.TwoStoreys.Parts;
        game.In(() =>
        {
            buildings.SetFreeBuild(true);
            foreach (var part in parts)
                Put(part.Piece.Tag, part.Place, part.Yaw);
        });
        game.Step(5);
        var pieces =
            game.In(() => buildings.GetBuildingStates().Select(building => building.gameObject!.Get<AnchoredBuilding>()!).ToArray());
        Assert.Equal(parts.Count, pieces.Length);
        Assert.All(pieces, piece => Assert.True(
            piece.NormalizedStability > 0, $"The {piece.BuildingName} at {piece.Transform.Position - origin} has no stability."));

        // Floors lead out over the street, from the floor of the upper storey.
        var edge = parts.Where(part => part.Piece.Plan.IsRealFloor && part.Place.Y > 0).MinBy(part => part.Place.Z).Place;
        var bridge = game.In(() =>
            Enumerable.Range(1, 6).Select(i => Put(BuildingType.WoodenFloor, edge - new Vector3(0, 0, i * 2.4f), 0)!).ToArray());
        var firmness = game.In(() => bridge.Select(floor => buildings.GetAnchoredBuildingByGuid(floor)!.Stability).ToArray());
        Assert.Equal(firmness.OrderDescending(), firmness);
        Assert.Equal((true, 0), (firmness[0] > 0, firmness[^1]));

        // If the first floor of the bridge goes, all floors that only it held go too.
        game.In(() =>
        {
            buildings.RemoveBuilding(
                buildings.GetBuildingById(bridge[0])!.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            solver.SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        Assert.Equal(parts.Count, game.In(() => buildings.GetBuildingStates().Count));

        string? Put(string piece, Vector3 place, float yaw) => buildings.BuildOnWorldPoint(
            piece, origin + place, Maths.Yaw(yaw), grounded: place.Y == 0, moved: false, null);
    }

    [Fact]
    public void A_village_can_be_enlarged_moved_and_taken_down_for_its_materials()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        var place = player.Position + new Vector3(1.5f, 0, 0);
        game.In(() =>
        {
            foreach (var (item, count)
                in new[] { (ResourceType.Log, 4), (ResourceType.Stone, 26), (ResourceType.Rope, 8), (ResourceType.ProcessedTimber, 4) })
                player.Bag.AddToInventory(item, count, default);
            Put(BuildingType.BoundaryPost, place);
        });
        game.Step(10);
        var post = game.In(() => buildings.GetBoundaryPosts()[0]);
        Assert.Equal(
            (70, 4), game.In(() => (buildings.GetResourceLimit(ResourceType.Log), buildings.GetResourceUsedAmount(ResourceType.Log))));
        Assert.Equal(2, game.In(() =>
            game.Bean<ICommonGameView>().GetInteractMenuController().GetElementListByInteractionType(InteractionType.Building).Count));

        // The village may hold 60 stones, and each fire takes 4.
        game.In(() =>
        {
            for (var fires = 0; fires < 20 && !buildings.IsResourcesLimitReached(BuildingType.Bonfire); fires++)
            {
                buildings.SetFreeBuild(true);
                Put(BuildingType.Bonfire, place - new Vector3(9, 0, 0));
                buildings.SetFreeBuild(false);
            }
        });
        Assert.Equal(58, game.In(() => buildings.GetResourceUsedAmount(ResourceType.Stone)));

        game.In(post.Upgrade);
        game.Step(5);
        Assert.Equal((1, 24, 260, 0, 25 - VillageLevels.All[0].Gems),
            game.In(() => (buildings.GetBoundaryPostLevel(), post.Radius, buildings.GetResourceLimit(ResourceType.Log),
                player.Count(ResourceType.Stone), game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems))));
        // The player has nothing left to pay with.
        game.In(post.Upgrade);
        Assert.Equal(1, game.In(buildings.GetBoundaryPostLevel));

        var preview = game.In(() => new SceneObject("Preview").Transform);
        var piece = game.In(() => preview.SceneObject.Add<AnchoredBuilding>(made => made.IsPreview = true));
        foreach (var (away, isInside) in new[] { (20, true), (30, false) })
        {
            game.In(() => preview.Position = place + new Vector3(away, 0, 0));
            Assert.Equal(isInside, game.In(() => buildings.IsPreviewInVillageArea(piece, saveResult: false)));
        }
        game.In(() =>
        {
            buildings.SetFreeBuild(true);
            Put(BuildingType.StrawFloor, place + new Vector3(20, 0.2f, 0));
            Put(BuildingType.Bonfire, place - new Vector3(23, 0, 0));
            Put(BuildingType.BoxCook, place + new Vector3(0, 0, 5));
            buildings.SetFreeBuild(false);
            Assert.Equal(12, buildings.GetResourceUsedAmount(ResourceType.Plank));
            Assert.False(buildings.BoundaryPostCanBeDeleted(post));
            preview.Position = place - new Vector3(5, 0, 0);
            Assert.False(buildings.BoundaryPostCanBeMoved(preview));
            preview.Position = place + new Vector3(5, 0, 0);
            Assert.True(buildings.BoundaryPostCanBeMoved(preview));
            buildings.MoveCurrentBoundaryPost(preview.Position);
        });
        game.Step(5);
        Assert.Equal(preview.Position, game.In(() => buildings.GetBoundaryPosts().Single().Transform.Position));

        game.In(() =>
        {
            buildings.RemoveBuilding(
                buildings.GetBuildingByName(BuildingType.StrawFloor)[0].gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            buildings.RemoveCurrentBoundaryPost();
            game.Bean<IPlayerManager>().TeleportPlayer(preview.Position);
        });
        game.Step(20);
        Assert.Equal((0, 0), game.In(() => (buildings.GetBoundaryPostsCount(), buildings.GetResourceUsedAmount(ResourceType.Log))));
        Assert.Contains(game.In(() => game.Bean<IWorldInventoryManager>().GetNearLoots()), stack => stack.itemName == ResourceType.Log);

        // A new post continues at the level that the village had, which its preview shows already.
        var placement = game.Bean<IBuildApplyUIController>();
        game.In(() =>
        {
            buildings.SetFreeBuild(true);
            placement.OpenCloseBuildApplyToolbar(BuildingType.BoundaryPost, moveBoundaryPost: false);
        });
        Assert.True(game.In(() =>
            placement.GetCurrentPreviewBuilding()!.SceneObject.GetBelow<BuildingMeshByLevel>()!.LevelsMeshes[1].ActiveSelf));
        game.In(() => Put(BuildingType.BoundaryPost, place));
        game.Step(10);
        Assert.Equal(1, game.In(buildings.GetBoundaryPostLevel));

        void Put(string piece, Vector3 at) =>
            buildings.BuildOnWorldPoint(piece, at, Quaternion.Identity, grounded: true, moved: false, null);
    }

    [Fact]
    public void A_house_on_a_steep_slope_can_be_entered_from_below()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(new(-37, 0, 81));
        var back = player.GroundAt(new(-37, 0, 93.6f)) + Vector3.UnitY * FloorPlan.Step;
        player.Settle(new(8, 0, 8), back, new HouseDrawing("Wooden").Floors(0, 0, -1, 0, 0));
        player.RunTo(back);
        Assert.Equal(back.Y, player.Position.Y, 0.1f);
    }

    [Fact]
    public void Fireflies_stay_out_of_houses()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 9);
        player.Settle(new(5, 0, 0), room, HouseDrawings.Cabin);
        var flies = player.Game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<ParticleEmitter>()).Single(air => air.SceneObject.Name == "Fireflies");
        player.Game.In(() => flies.Emit(3000));
        Assert.NotEmpty(flies.Births);
        Assert.DoesNotContain(flies.Births, fly => Vector3.Distance(Maths.Flat(fly.Place), Maths.Flat(room)) < 1);
    }

    /// <summary>The argument is the number of floors in a level row that leads into the hill.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    public void The_ground_never_comes_through_a_floor_on_a_slope(int row)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.Until(() => game.Bean<ITerrainManager>().IsFullLoaded(), what: "All land is loaded");
        var places = from x in Enumerable.Range(-12, 25) from z in Enumerable.Range(-12, 25) select new Vector3(x * 6, 0, z * 6);
        var steep = places.MinBy(place => Enumerable.Range(1, row - 1).Sum(floor =>
            MathF.Abs(HeightAt(place + new Vector3(floor * 2.4f, 0, 0)) - HeightAt(place) - floor * 0.6f)));
        var (before, top) = (HeightAt(steep + new Vector3(9, 0, 9)), HeightAt(steep) + FloorPlan.Step);
        game.In(() =>
        {
            game.Bean<IBuildingManager>().SetFreeBuild(true);
            foreach (var (x, z) in Enumerable.Range(0, row).Select(floor => (floor * 2.4f, 0f)).Append((0, 2.4f)))
                game.Bean<IBuildingManager>().BuildOnWorldPoint(
                    BuildingType.WoodenFloor, steep with { Y = top } + new Vector3(x, 0, z), Quaternion.Identity, grounded: true,
                    moved: false, null);
        });
        game.Step(5);
        AssertDry();
        Assert.Equal(before, HeightAt(steep + new Vector3(9, 0, 9)));

        player.Leave();
        player.PlayAlone();
        game.Until(() => game.Bean<ITerrainManager>().IsFullLoaded(), what: "All land is loaded again");
        game.Step(5);
        AssertDry();

        // An upper floor is held by its walls, and not by the hill that was there before.
        var buildings = game.Bean<IBuildingManager>();
        game.In(() => buildings.SetFreeBuild(true));
        var last = game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFloor).MaxBy(floor => floor.state.position.X)!.state);
        var wall = Put(BuildingType.WoodenWall, new(0, 0, -1.2f));
        var upper = Put(BuildingType.WoodenFloor, new(0, 2.4f, 0));
        Remove(wall);
        Assert.Null(game.In(() => buildings.GetBuildingById(upper)));

        // When the lower floor goes, the hill comes back, but buries nothing.
        var table = Put(BuildingType.WoodenTable, new(0.7f, 0, 0));
        Remove(last.guid);
        var place = game.In(() => buildings.GetBuildingStateByGuid(table).position);
        Assert.Equal(HeightAt(place), place.Y, 0.06f);

        string Put(string piece, Vector3 at)
        {
            var made = game.In(() => buildings.BuildOnWorldPoint(
                piece, last.position + at, Quaternion.Identity, grounded: false, moved: false, null)!);
            game.Step(5);
            return made;
        }

        void Remove(string piece)
        {
            game.In(() =>
            {
                buildings.RemoveBuilding(
                    buildings.GetBuildingById(piece)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
                game.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
            });
            game.Step(60);
        }

        void AssertDry()
        {
            for (var x = -1.1f; x < row * 2.4f - 1.2f; x += 0.3f)
                for (var z = -1.1f; z < 1.2f; z += 0.3f)
                    Assert.True(HeightAt(steep + new Vector3(x, 0, z)) < top, $"The ground comes through the floor at {x}, {z}.");
        }

        float HeightAt(Vector3 place) =>
            game.In(() => game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground.Y : 1000);
    }

    [Fact]
    public void Two_friends_build_one_house_from_both_sides()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var origin = host.In(() => host.Bean<IPlayerManager>().GetLocalPlayerPosition()) + new Vector3(5, FloorPlan.Step, 8);
        guest.In(() =>
        {
            guest.Bean<IInventoryManager>().AddToInventory(ResourceType.Stick, 3, default);
            guest.Bean<IInventoryManager>().AddToInventory(ResourceType.Grass, 8, default);
        });
        var floor = guest.In(() => Put(guest, BuildingType.StrawFloor, origin, null))!;
        friends.Room.Until(
            () => Piece(host, floor) is not null && Piece(guest, floor) is not null, what: "Both players see the guest's floor");
        Assert.Equal(0, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(ResourceType.Grass)));

        host.In(() => host.Bean<IBuildingManager>().SetFreeBuild(true));
        var wall = host.In(() =>
        {
            var built = Put(host, BuildingType.StrawWall, origin - new Vector3(0, 0, 1.2f), floor)!;
            host.Bean<IBuildingsSolver>().LinkBuildings(floor, built, sendToRemote: true);
            return built;
        });
        friends.Room.Until(() => Piece(guest, wall) is not null, what: "The guest sees the host's wall");
        friends.Room.Settle();
        foreach (var game in new[] { host, guest })
            Assert.Equal(9, Piece(game, wall)!.Stability);
        Assert.NotEqual(Owner(host, floor), Owner(host, wall));

        // A third player joins and sees everything. Then the guest takes his floor away.
        var late = friends.Join();
        Assert.NotNull(Piece(late, wall));
        guest.In(() =>
        {
            guest.Bean<IBuildingManager>().RemoveBuilding(
                Piece(guest, floor)!.SceneObject, removedByMe: true, saveToRemote: true, moved: false);
            guest.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        foreach (var game in new[] { host, guest, late })
            friends.Room.Until(
                () => Piece(game, wall) is null && Piece(game, floor) is null, what: "The floor and the wall on it are gone");

        static AnchoredBuilding? Piece(TestGame game, string building) =>
            game.In(() => game.Bean<IBuildingManager>().GetAnchoredBuildingByGuid(building));

        static string? Owner(TestGame game, string building) =>
            game.In(() => game.Bean<IBuildingManager>().GetBuildingById(building)?.GetOwner());

        static string? Put(TestGame game, string piece, Vector3 place, string? linked) => game.Bean<IBuildingManager>().BuildOnWorldPoint(
            piece, place, Quaternion.Identity, grounded: linked is null, moved: false, linked);
    }
}
