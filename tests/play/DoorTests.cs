using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class DoorTests
{
    [Fact]
    public void A_door_swings_away_from_the_player_who_pushes_it_and_closes_again()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        var leaf = game.In(() =>
        {
            buildings.SetFreeBuild(true);
            var threshold = player.Position + new Vector3(0, 0.1f, 1.5f);
            buildings.BuildOnWorldPoint(
                BuildingType.WoodenFloor, threshold + new Vector3(0, 0, 1.2f), Quaternion.Identity, grounded: true, moved: false, null);
            buildings.BuildOnWorldPoint(
                BuildingType.WoodenWallWithDoor, threshold, Quaternion.Identity, grounded: false, moved: false, null);
            var door = buildings.BuildOnWorldPoint(
                BuildingType.WoodenDoor, threshold - new Vector3(0.515f, 0, 0), Quaternion.Identity, grounded: false, moved: false, null);
            return buildings.GetAnchoredBuildingByGuid(door!)!.SceneObject.GetBelow<Hinge>()!;
        });
        game.Step(10);
        game.In(leaf.SceneObject.GetBelow<DoorTrigger>()!.PushDoor);
        game.Until(() => MathF.Abs(leaf.Angle) > 60, what: "The door opens");
        Assert.True(game.In(() => leaf.SceneObject.Get<Collider>()!.Bounds.Highest.Z) > player.Position.Z + 2);
        game.Step(100);
        game.In(leaf.SceneObject.GetBelow<DoorTrigger>()!.PushDoor);
        game.Until(() => MathF.Abs(leaf.Angle) < 3, what: "The door closes");

        var creak = leaf.SceneObject.Get<AudioSource>()!;
        game.Until(() => !creak.IsPlaying, what: "The door is silent");
        player.LookAt(player.Position + new Vector3(0, 1, 6));
        player.Hand.Press(Key.W);
        game.Until(() => creak.IsPlaying, 3, "A player who walks against the door hears it open");
        Assert.InRange(MathF.Abs(leaf.Angle), 5, 60);
    }

    [Fact]
    public void The_key_is_shown_at_the_gate_that_it_pushes()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        game.In(() => buildings.SetFreeBuild(true));
        foreach (var aside in new[] { -1.2f, 1.2f })
            game.In(() => buildings.BuildOnWorldPoint(BuildingType.StrawFenceWithDoor, player.Position + new Vector3(aside, 0, 1.2f),
                Quaternion.Identity, grounded: true, moved: false, null));
        player.Step(50);
        var shown = game.In(() => game.Bean<ICommonGameView>().GetInteractMenuController().GetPlace(0)!.Value);
        player.Tap(Key.E);
        player.Step(10);
        var gates = game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<Hinge>()).ToArray();
        Assert.Same(
            gates.MinBy(gate => Vector3.Distance(gate.Transform.Position, shown)), gates.MaxBy(gate => MathF.Abs(gate.Angle)));
    }

    [Fact]
    public void A_player_can_sleep_in_the_smallest_house_with_its_door_open()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings) = (player.Game, player.Game.Bean<IBuildingManager>());
        var origin = player.Position + new Vector3(0, FloorPlan.Step, 3);
        game.In(() =>
        {
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(
                BuildingType.BoundaryPost, origin - new Vector3(6, FloorPlan.Step, 0), Quaternion.Identity, false, false, null);
            foreach (var part in new HouseDrawing("Straw").With("WallWithDoor", (0, 0, 0, Side.Front)).Floors(0, 0, 0, 0, 0)
                .Walls(0, 0, 0, 0, 0)
                .Put("Roof", 0, 1, 0).Door(0, 0, 0, Side.Front).Parts)
                buildings.BuildOnWorldPoint(part.Piece.Tag, origin + part.Place, Maths.Yaw(part.Yaw), part.Place.Y == 0, false, null);
        });
        game.Step(10);
        var door = game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<DoorTrigger>()).First());
        game.In(door.PushDoor);
        game.Until(() => MathF.Abs(door.Door.SceneObject.Get<Hinge>()!.Angle) > 70, what: "The door opens");
        game.In(() => buildings.BuildOnWorldPoint(BuildingType.StrawBed, origin, Quaternion.Identity, false, false, null));
        player.RunTo(origin - new Vector3(0, 0, 1.5f));
        game.Until(() => player.Words().Contains("Sleep (comfort 1)"), what: "The bed can be used");
    }

    [Fact]
    public void A_player_who_stands_at_a_bed_can_no_longer_sleep_there_once_the_roof_is_gone()
    {
        using var room = Companion.NewRoom();
        var host = new Companion(room);
        host.Host();
        var (buildings, bed) = (host.Game.Bean<IBuildingManager>(), host.Position + new Vector3(0, FloorPlan.Step, 5));
        host.Game.In(() =>
        {
            buildings.SetFreeBuild(true);
            new HouseDrawing("Straw").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Put("Roof", 0, 1, 0)
                .Raise(buildings, bed - Vector3.UnitY * FloorPlan.Step, yaw: 0);
            buildings.BuildOnWorldPoint(BuildingType.StrawBed, bed, Quaternion.Identity, grounded: false, moved: false, null);
            host.Game.Bean<IPlayerManager>().TeleportPlayer(bed + new Vector3(0.8f, 0, 0));
        });
        host.Until(() => host.Words().Contains("Sleep (comfort 1)"), "The bed can be used");
        host.Game.In(() => buildings.RemoveBuilding(
            buildings.GetBuildingByName(BuildingType.StrawRoof)[0].gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        host.Until(() => host.Words().Any(words => words.EndsWith("It needs walls and a roof.", StringComparison.Ordinal)),
            "The bed can no longer be used", seconds: 1);
    }
}
