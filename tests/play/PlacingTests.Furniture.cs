using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class PlacingTests
{
    /// <summary>Where the player looks, relative to the middle of the fire, and whether a bed fits there.</summary>
    [Theory]
    [InlineData(0.3f, 0, false)]
    [InlineData(0.2f, 2, false)]
    [InlineData(0.2f, 3.6f, true)]
    public void A_bed_does_not_fit_into_a_fire_or_onto_its_logs(float x, float z, bool fits)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        var fire = player.Position + new Vector3(0, 0, 4);
        game.In(() =>
        {
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(BuildingType.Bonfire, fire, Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Choose("Camp", "Camp bed");
        player.LookAt(fire + new Vector3(x, 0, z));
        player.PutUp();
        Assert.Equal(fits, game.In(() => buildings.HasBuilding(BuildingType.CampingBed)));
    }

    [Fact]
    public void A_player_can_neither_walk_into_a_tent_nor_wake_up_inside_its_cloth()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var bed = player.Position + new Vector3(0, 0, 4);
        player.Game.In(() =>
        {
            player.Game.Bean<IBuildingManager>().SetFreeBuild(true);
            player.Game.Bean<IBuildingManager>()
                .BuildOnWorldPoint(BuildingType.CampingBed, bed, Quaternion.Identity, grounded: true, moved: false, null);
        });
        Assert.Equal(player.Position, player.Game.Bean<IPlayerManager>().GetLastBedPos());
        player.LookAt(bed);
        player.Hand.Press(Key.W);
        for (var i = 0; i < 40; i++)
        {
            player.Step(5);
            Assert.False(IsInTent(), $"The player has walked into the tent, to {player.Position - bed}.");
        }
        player.Hand.Release(Key.W);

        // Players could lie down like this before tents became solid.
        player.Game.In(() =>
        {
            var players = player.Game.Bean<IPlayerManager>();
            players.SetLastBed(player.Game.Bean<IBuildingManager>().GetBuildingByName(BuildingType.CampingBed).Single().state.guid,
                bed - new Vector3(0, 0, 0.6f));
            players.PlaceLocalPlayerOnRespawnPosition();
        });
        player.Step(100);
        Assert.False(IsInTent(), $"The player has woken up in the tent, at {player.Position - bed}.");

        bool IsInTent() => player.Position - bed is var place && MathF.Abs(place.X) < 0.5f && place.Z is > -1.1f and < 0 && place.Y < 0.5f;
    }

    /// <summary>Where the player looks after the first table, relative to its middle, and how many tables stand then.</summary>
    [Theory]
    [InlineData(0, 0.5f, 0, 1)]
    [InlineData(0.9f, 0, 0, 1)]
    [InlineData(1.8f, 0, 0, 2)]
    public void Tables_cannot_stand_inside_each_other(float x, float y, float z, int count)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(-2.4f, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 2, 1));
        var table = room + new Vector3(1, 0, 0);
        player.Choose("Furniture", "Straw table");
        player.LookAt(table);
        player.PutUp();
        player.LookAt(table + new Vector3(x, y, z));
        player.PutUp();
        Assert.Equal(count, player.Game.In(() => buildings.GetBuildingByName(BuildingType.StrawTable).Count));
    }

    /// <summary>The yaw of the two floors on which the player places a chest and looks for its next place.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(90, 180)]
    [InlineData(270, 90)]
    public void A_new_chest_faces_the_player_and_turns_only_by_key(float first, float second)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Put("Floor", 0, 0, 0, first).Put("Floor", 1, 0, 0, second), yaw: 10);
        player.Choose("Furniture", "Chest");
        foreach (var place in new Vector3[] { new(0, 0, 0), new(2.4f, 0, 0) })
        {
            player.LookAt(room + place);
            player.Step(5);
            Assert.Equal(180 + 10, Maths.Repeat(Shown(), 360), 1f);
        }
        player.Tap(Key.R);
        Assert.Equal(270 + 10, Maths.Repeat(Shown(), 360), 1f);

        float Shown() =>
            player.Game.In(() => Snapping.Heading(player.Game.Bean<IBuildApplyUIController>().GetCurrentPreviewBuilding()!.Forward));
    }

    [Theory]
    [InlineData("Furniture", "Wooden bed", BuildingType.WoodenBed)]
    [InlineData("Workshops", "Cook's crate", BuildingType.BoxCook)]
    public void Furniture_aimed_at_a_wall_stands_right_in_front_of_it(string kind, string plan, string building)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 1);
        player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden")
            .Floors(0, -1, 0, 1, 1).Walls(0, -1, 0, 1, 1, Side.Left, Side.Front, Side.Right), yaw: 20);
        player.Choose(kind, plan);
        player.LookAt(room + Vector3.Transform(new(0, 1, 3.6f), Maths.Yaw(20)));
        player.PutUp();
        var piece = player.Game.In(() => player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<AnchoredBuilding>())
            .Single(piece => !piece.IsPreview && piece.BuildingName == building).SceneObject);
        Assert.Equal(room.Y, piece.Transform.Position.Y, 0.01f);
        var back = player.Game.In(() =>
            Vector3.Transform(piece.Transform.Position - room, Maths.Yaw(-20)).Z + piece.Get<BoxCollider>()!.Size.Z / 2);
        Assert.InRange(back, 3.3f, 3.5f);
    }

    /// <summary>Where the player looks after the first wreath, relative to its middle, and how many wreaths hang then.</summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(0.1f, -0.2f, 1)]
    [InlineData(1, 0, 2)]
    public void Wreaths_cannot_hang_on_each_other(float x, float y, int count)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0));
        var place = room + new Vector3(-0.4f, 1.3f, -1.35f);
        player.Choose("Furniture", "Straw wreath");
        player.LookAt(place);
        player.PutUp();
        player.LookAt(place + new Vector3(x, y, 0));
        for (var tries = 0; tries < 3; tries++)
            player.PutUp();
        Assert.Equal(count, player.Game.In(() => buildings.GetBuildingByName(BuildingType.StrawWreath).Count));
    }
}
