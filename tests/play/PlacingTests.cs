using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Play.BuilderPlayer;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Where a piece snaps to when a player looks for a place for it.</summary>
public sealed partial class PlacingTests
{
    /// <summary>
    /// Where the player looks, relative to the middle of the house's first floor. Then the place of the piece, and its yaw.
    /// </summary>
    [Theory]
    [InlineData("Wooden gable", "3.6 3.2 0.2", "3.6 2.4 0", 270)]
    [InlineData("Wooden gable", "3.6 3.2 2.2", "3.6 2.4 2.4", 90)]
    [InlineData("Wooden floor", "2.2 0 -2.6", "2.4 0 -2.4", null)]
    [InlineData("Wooden floor", "1.4 -0.2 -3.4", "2.4 0 -2.4", null)]
    [InlineData("Wooden floor", "-2.9 -0.2 -2.9", "-2.4 0 -2.4", 0)]
    [InlineData("Wooden floor", "0.5 -0.2 -4.4", "0 0 -4.8", 0)]
    [InlineData("Palisade", "0 -0.2 -5", "0 -0.21 -5", null)]
    public void A_piece_snaps_to_the_place_near_the_players_aim(string plan, string look, string place, int? yaw)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var origin = player.Position + new Vector3(-8, FloorPlan.Step, 2);
        var buildings = player.Settle(new(4, 0, 0), origin, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 1, 1).Walls(0, 0, 0, 1, 1).Roof(1, 0, 0, 1, RoofEnd.Wall, RoofEnd.Wall));
        var before = player.Game.In(() => buildings.GetBuildingStates().Select(building => building.state.guid).ToHashSet());
        player.Choose("House", plan);
        player.LookAt(origin + At(look));
        player.PutUp();
        var built = player.Game.In(() => buildings.GetBuildingStates().Single(building => !before.Contains(building.state.guid)).state);
        Assert.True(Vector3.Distance(built.position, origin + At(place)) < 0.3f, $"The piece stands at {built.position - origin}.");
        if (yaw is not null)
            Assert.Equal(0, Maths.AngleDelta(yaw.Value, Snapping.Heading(Vector3.Transform(Vector3.UnitZ, built.rotation))), 0.5f);
    }

    /// <summary>
    /// Where the player stands and looks, relative to the middle of the room with a porch. Then the place of the piece, and its
    /// yaw.
    /// </summary>
    [Theory]
    [InlineData("Log wall with window", "0 -0.2 -6", "0 0 -1.6", "0 0 -1.2", 0)]
    [InlineData("Log wall with window", "0 0 0.6", "0 0 -1", "0 0 -1.2", 0)]
    [InlineData("Log wall", "11.2 0 0", "12.9 0 0", "13.2 0 0", 270)]
    [InlineData("Log wall", "15.2 0 0", "13.5 0 0", "13.2 0 0", 90)]
    [InlineData("Log wall", "4.8 -0.2 -5", "4.1 -0.2 -1.7", null, null)]
    [InlineData("Wooden floor", "2.4 -0.2 -6", "2.4 0.6 -1.35", "2.4 0 -2.4", null)]
    [InlineData("Wooden floor", "2.4 -0.2 -6", "2.4 1.9 -1.35", "2.4 2.4 0", null)]
    [InlineData("Log wall", "4.8 2.4 2.4", "9 -0.2 2.4", "6 2.4 2.4", 270)]
    public void Walls_turn_their_outer_side_to_the_porch_and_floors_join_both_sides(
        string plan, string from, string look, string? place, int? yaw)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var origin = player.Position + new Vector3(0, FloorPlan.Step, 7);
        var buildings = player.Settle(new(8, 0, 0), origin, new HouseDrawing("Wooden")
            .Floors(0, 0, -1, 0, -1).Floors(0, 0, 0, 2, 1).Put("Wall", 1, 0, -0.5f).Put("Wall", 2, 0, -0.5f).Put("Wall", 2, 0, 1.5f, 180)
            .Floors(1, 2, 1, 2, 1)
            .Floors(0, 5, 0, 6, 0));
        var before = player.Game.In(() => buildings.GetBuildingStates().Select(building => building.state.guid).ToHashSet());
        new VillageActions(player).Stand(origin + At(from));
        player.Choose("House", plan);
        player.LookAt(origin + At(look));
        player.PutUp();
        var built = player.Game.In(() => buildings.GetBuildingStates()
            .Where(building => !before.Contains(building.state.guid))
            .Select(building => building.state)
            .ToArray());
        Assert.Equal(place is null ? 0 : 1, built.Length);
        if (place is not null)
            Assert.True(
                Vector3.Distance(built[0].position, origin + At(place)) < 0.1f, $"The piece stands at {built[0].position - origin}.");
        if (yaw is not null)
            Assert.Equal(0, Maths.AngleDelta(yaw.Value, Snapping.Heading(Vector3.Transform(Vector3.UnitZ, built[0].rotation))), 0.5f);
    }

    /// <summary>
    /// How far the marks on the storey of the player and on the next one lie from the middle of the hut, and how many each storey has. Null
    /// if it has none.
    /// </summary>
    [Theory]
    [InlineData("Wooden floor", true, 1.5f, 1.5f, 4)]
    [InlineData("Wooden floor", false, 1.5f, 1.2f, 4)]
    [InlineData("Log wall", true, null, 1.2f, 4)]
    [InlineData("Small log wall", true, null, 1.34f, 8)]
    public void Only_places_where_a_piece_fits_are_marked_and_no_wall_hides_them(
        string plan, bool hasCeiling, float? below, float? above, int count)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var hut = player.Position + new Vector3(0, FloorPlan.Step, 7);
        var house = new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0);
        player.Settle(new(5, 0, 0), hut, hasCeiling ? house.Floors(1, 0, 0, 0, 0) : house);
        var marks = MarksFor(plan, player, hut).ToLookup(mark => mark.Y > 1);
        foreach (var (isAbove, away) in new[] { (false, below), (true, above) })
            Assert.Equal(
                away is { } metres ? Enumerable.Repeat(metres, count) : [],
                marks[isAbove].Select(mark => MathF.Round(Maths.Flat(mark).Length(), 2)));
    }

    [Fact]
    public void Fences_on_the_ground_stand_in_line_across_the_view_of_the_player()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, 0, 5);
        var buildings = player.Settle(new(5, 0, 0), place + new Vector3(-8, 0, 0), new HouseDrawing("Wooden"));
        player.Choose("House", "Palisade");
        foreach (var beside in new[] { 0, 2.4f })
        {
            player.LookAt(place + new Vector3(beside, 0, 0));
            player.PutUp();
        }
        var fences = player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFence).Select(fence => fence.state).ToArray());
        Assert.Equal(2, fences.Length);
        Assert.Equal(2.4f, MathF.Abs(fences[1].position.X - fences[0].position.X), 0.05f);
        Assert.Equal(0, Maths.Angle(fences[0].rotation, fences[1].rotation) % 180, 0.1f);
    }

    [Theory]
    [InlineData(-0.6f)]
    [InlineData(0.6f)]
    public void A_fence_fits_between_two_pillars(float look)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var porch = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), porch, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 0, 0).Put("Pillar", -0.5f, 0, -0.5f).Put("Pillar", 0.5f, 0, -0.5f));
        player.Choose("House", "Wattle fence");
        player.LookAt(porch + new Vector3(look, 0, -1.1f));
        player.PutUp();
        Assert.Single(player.Game.In(() => buildings.GetBuildingByName(BuildingType.StrawFence)));
    }

    [Fact]
    public void Places_beyond_the_border_of_the_village_are_not_marked()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var floor = player.Position + new Vector3(0, FloorPlan.Step, 7);
        player.Settle(new(-14, 0, 7), floor, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        var marks = MarksFor("Wooden floor", player, floor);
        Assert.Equal(3, marks.Length);
        Assert.All(marks, mark => Assert.True(mark.X < 1));
    }

    [Fact]
    public void Places_where_a_piece_would_not_hold_are_not_marked()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var hut = player.Position + new Vector3(-5, FloorPlan.Step, 4);
        // The last floor of the bridge can't bear anything.
        player.Settle(new(5, 0, 0), hut, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Floors(1, 0, 0, 4, 0));
        Assert.Equal(8.4f, MarksFor("Log wall", player, hut).Max(mark => mark.X), 0.01f);
    }

    [Fact]
    public void Places_for_gables_are_marked_only_at_the_open_ends_of_a_roof()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var house = player.Position + new Vector3(-2.4f, FloorPlan.Step, 4);
        player.Settle(new(5, 0, 0), house, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 2, 1).Walls(0, 0, 0, 2, 1).Floors(1, 0, 0, 2, 1).Roof(1, 0, 0, 2, RoofEnd.Wall, RoofEnd.Wall));
        Assert.Equal(
            [(-1.2f, 2.4f), (-1.2f, 2.4f), (6, 2.4f), (6, 2.4f)],
            MarksFor("Wooden gable", player, house).Select(mark => (MathF.Round(mark.X, 1), MathF.Round(mark.Y, 1))).Order());
    }

    /// <summary>Where the player stands, the mark that he looks at, and where the piece goes, relative to the middle of the hut.</summary>
    [Theory]
    [InlineData("Wooden pillar", "0 2.4 0", "0 2.4 1.2", "0 2.4 1.2")]
    [InlineData("Wooden floor", "0 0 -5", "0 2.4 -1.5", "0 2.4 -2.4")]
    [InlineData("Small log wall", "-0.2 -0.2 -5", "8.4 0 1.8", "8.4 0 1.8")]
    [InlineData("Wooden stairs", "3 -0.2 -5", "4.8 0 -1.2", "4.8 0 -1.2")]
    public void A_piece_goes_to_the_mark_that_the_player_looks_at(string plan, string from, string mark, string place)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var hut = player.Position + new Vector3(0, FloorPlan.Step, 7);
        var buildings = player.Settle(new(5, 0, 0), hut, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Floors(1, 0, 0, 0, 0)
            .Floors(0, 2, 0, 4, 1));
        new VillageActions(player).Stand(hut + At(from));
        player.Choose("House", plan);
        for (var i = 0; i < 10; i++)
        {
            player.LookAt(hut + At(mark));
            player.Step(1);
        }
        player.PutUp();
        Assert.Contains(
            player.Game.In(buildings.GetBuildingStates), built => Vector3.Distance(built.state.position, hut + At(place)) < 0.1f);
    }

    /// <summary>How far the player looks beside the middle of the first of two doorways.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.9f)]
    public void A_door_snaps_into_the_first_doorway_that_the_player_looks_through(float x)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var hall = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), hall, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1)
            .Put("WallWithDoor", 0, 0, -0.5f).Put("WallWithDoor", 0, 0, 0.5f));
        player.Choose("House", "Wooden door");
        player.LookAt(hall + new Vector3(x, 1, -1.2f));
        player.PutUp();
        var door = player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenDoor).Single().state);
        Assert.Equal(hall.Z - 1.2f, door.position.Z, 0.1f);
    }

    /// <summary>Where the player stands, and where the piece stands then, relative to the middle of the hut.</summary>
    [Theory]
    [InlineData("House", "Straw floor", "0 -0.2 -5", "0 0 -2.4")]
    [InlineData("House", "Straw roof", "0 -0.2 -5", "0 2.4 0")]
    [InlineData("Furniture", "Chest", "0 0 0.8", "0 0 -0.6")]
    public void A_piece_aimed_at_a_door_goes_where_the_wall_around_it_puts_it(string kind, string plan, string from, string place)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var hut = player.Position + new Vector3(0, FloorPlan.Step, 7);
        player.Settle(new(5, 0, 0), hut, new HouseDrawing("Straw").Floors(0, 0, 0, 0, 0)
            .With("WallWithDoor", (0, 0, 0, Side.Front)).Walls(0, 0, 0, 0, 0).Door(0, 0, 0, Side.Front));
        var before = Places();
        new VillageActions(player).Stand(hut + At(from));
        player.Choose(kind, plan);
        player.LookAt(hut + At("0 1 -1.2"));
        player.PutUp();
        player.Step(5);
        var built = Assert.Single(Places().Except(before));
        Assert.True(Vector3.Distance(built, hut + At(place)) < 0.1f, $"The piece stands at {built - hut}.");

        HashSet<Vector3> Places() =>
            player.Game.In(() => player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
                .Where(piece => !piece.IsPreview).Select(piece => piece.Transform.Position).ToHashSet());
    }

    /// <summary>
    /// Where the player stands and looks, relative to the middle of the house's first floor, and the reason that he reads.
    /// </summary>
    [Theory]
    [InlineData("Furniture", "Wooden table", "-1 0 -5", "-5 1.3 -4", "It needs a floor under it.")]
    [InlineData("Furniture", "Chest", "2.4 0 0.5", "2.2 2.2 2.9", "It needs a floor under it.")]
    [InlineData("Furniture", "Chest", "2.4 2.4 2.4", "0 1.6 2.4", "It needs a floor under it.")]
    [InlineData("Furniture", "Straw wreath", "2.4 2.4 2.4", "-1.2 2.4 1.2", "It needs a wall to hang on.")]
    [InlineData("Furniture", "Straw wreath", "-4 0 3.6", "-1.2 1.2 3.6", "It needs a wall to hang on.")]
    [InlineData("House", "Wattle fence", "2.4 2.4 3.2", "3 2.9 1.2", "It would not hold here.")]
    [InlineData("House", "Wooden floor", "0 0 -3", "0 0.3 0", "Something stands here already.")]
    [InlineData("Workshops", "Cook's crate", "1.2 0 -3", "1.2 0 0", "Too cramped. Move it away from the other workshop.")]
    public void A_piece_without_support_is_refused_with_the_reason(string kind, string plan, string from, string look, string reason)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 7);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 1, 1).Walls(0, 0, 0, 1, 1, Side.Front)
            .Floors(1, 1, 1, 1, 1).Put("StrawFence", 1, 1, 0.5f, 90));
        foreach (var (building, place) in new[] { (BuildingType.WoodenFence, "-5 -0.21 -4"), (BuildingType.BoxHunter, "0 0 0"),
            (BuildingType.HunterWorkbench, "0 0 2.4") })
            player.Game.In(() => buildings.BuildOnWorldPoint(
                building, room + At(place), Maths.Yaw(90), grounded: true, moved: false, null));
        player.Step(10);
        var before = Count();
        new VillageActions(player).Stand(room + At(from));
        player.Choose(kind, plan);
        player.LookAt(room + At(look));
        player.Step(5);
        Assert.Contains(reason, player.Words());
        player.PutUp();
        player.Step(20);
        Assert.Equal(before, Count());

        int Count() => player.Game.In(() => player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
            .Count(piece => !piece.IsPreview));
    }

    [Fact]
    public void No_floor_can_be_built_over_the_stump_of_an_owl()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var owl = player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
            .Where(home => home.MobType == MobType.Owl).MinBy(home => Vector3.Distance(home.Transform.Position, player.Position))!;
        var stump = player.GroundAt(owl.Transform.Position);
        player.Shorten(stump - 4 * Vector3.UnitZ);
        player.Settle(new(-3, 0, -3), player.Position - 5 * Vector3.UnitZ, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        player.Choose("House", "Wooden floor");
        player.LookAt(stump + new Vector3(0, 0.1f, -0.5f));
        player.Step(5);
        Assert.Contains("Something stands here already.", player.Words());
    }

    [Fact]
    public void Fires_and_camp_beds_can_not_stand_under_water()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IBuildingManager>().SetFreeBuild(true));
        player.Shorten(new(-79, 0, 26));
        foreach (var plan in new[] { "Campfire", "Camp bed" })
        {
            player.Choose("Camp", plan);
            player.LookAt(player.GroundAt(new(-82, 0, 31)));
            player.PutUp();
            Assert.Contains("This stands only on bare ground.", player.Words());
        }
    }

    [Fact]
    public void The_key_for_turning_is_shown_only_for_pieces_that_turn()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Settle(new(5, 0, 0), player.Position + new Vector3(0, FloorPlan.Step, 4), new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        foreach (var (kind, plan, turns) in new[]
        {
            ("House", "Wooden floor", false), ("House", "Wooden gable", true), ("Furniture", "Chest", true), ("Camp", "Torch", false),
        })
        {
            player.Choose(kind, plan);
            player.Step(5);
            Assert.Equal((plan, turns), (plan, player.Words().Contains("Turn it")));
        }
    }

    [Fact]
    public void A_player_who_is_attacked_while_building_sees_his_health()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IBuildApplyUIController>()
            .OpenCloseBuildApplyToolbar(BuildingType.Bonfire, moveBoundaryPost: false));
        player.Step(3);
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 60 }));
        player.Step(5);
        var health = player.Avatar!.PlayerHealth;
        Assert.InRange(health.GetHealth(), 30, 60);
        Assert.Contains($"{MathF.Round(health.GetHealth())}/{health.GetMaxHealth()}", player.Words());
    }

    /// <summary>Returns the marks that a player sees when he chooses a plan, relative to a place.</summary>
    private static Vector3[] MarksFor(string plan, BuilderPlayer player, Vector3 place)
    {
        player.Choose("House", plan);
        player.Step(20);
        return player.Game.In(() => player.Game.Engine.Scenes.Active.Roots
            .Where(root => root is { Name: "Snap point", ActiveSelf: true }).Select(root => root.Transform.Position - place).ToArray());
    }
}
