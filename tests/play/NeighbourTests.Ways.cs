using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class NeighbourTests
{
    [Fact]
    public void A_villager_without_a_village_returns_to_his_camp()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        foreach (var (tool, i)
            in new[] { BuildingType.WoodmanChair, BuildingType.BoxWoodman, BuildingType.WoodmanPile }.Select((tool, i) => (tool, i)))
            Build(game, tool, new(10 + i * 2, 0, 4));
        game.Until(() => game.Bean<INPCSkillManager>().GetNPCSkillValue(SpecialistNPCType.Woodman) == 22,
            what: "The woodman's workplace counts");
        var foma = Meet(game, player.Position, state: 2, who: SpecialistNPCType.Woodman);

        // Nobody has learned to draw a map of trees yet, so the woodman must not ask for it.
        Talk(player, foma, "Speak with the woodman", Key.Space);
        Assert.Contains(player.Words(), said => said.StartsWith("Cold here.", StringComparison.Ordinal));
        player.Tap(Key.Digit1);

        var buildings = game.Bean<IBuildingManager>();
        var chair = game.In(() => buildings.GetBuildingByName(BuildingType.WoodmanChair).Single().gameObject!);
        game.In(() => buildings.RemoveBuilding(chair, removedByMe: true, saveToRemote: true, moved: false));
        game.Until(() => foma.CurrentState == 1, 5, "The woodman waits for another workplace");
        game.In(() => buildings.RemoveCurrentBoundaryPost());
        game.Until(() => foma.CurrentState == 0, what: "The woodman has left the village");
        var place = foma.Transform.Position;
        game.Step(300, 0.3);
        Assert.Equal(place, foma.Transform.Position);
        Assert.False(foma.IsInCamp);
        game.Step(900, 0.3);
        Assert.True(foma.IsInCamp, $"The woodman is at {foma.Transform.Position}, not in his camp.");
    }

    [Fact]
    public void A_woodman_without_a_village_leaves_his_chair_and_speaks_of_no_tree()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        Build(game, BuildingType.WoodmanChair, new(10, 0, 4));
        game.Step(10);
        var foma = Meet(game, player.Position, state: 2, who: SpecialistNPCType.Woodman);
        var chair = game.In(() => game.Bean<INPCSkillManager>().GetSpecialBuildingPosition(foma.NPCType).Place!.Position);
        game.Until(() => Vector3.Distance(chair, foma.Transform.Position) < 0.1f, what: "The woodman sits in his chair");
        game.In(game.Bean<IBuildingManager>().RemoveCurrentBoundaryPost);
        game.Until(() => Vector3.Distance(chair, foma.Transform.Position) > 3, what: "The woodman stands beside his chair");
        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        Talk(player, foma, "Speak with the woodman", Key.Space);
        Assert.Contains("Wood's stacked. Nothing else to report.", player.Words());
        player.Tap(Key.Digit1);
        game.Until(() => foma.CurrentState == 1, what: "The woodman is in the new village");
    }

    /// <summary>
    /// A slope rises at the woodman's side of the first post, and the others find a bed and a fire where they would stand. The second post
    /// is on the shore of a lake.
    /// </summary>
    [Theory]
    [InlineData(51, -27, true)]
    [InlineData(-84, 27, false)]
    public void Villagers_without_work_stand_apart_and_on_dry_ground(float x, float z, bool hasThings)
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        Build(game, BuildingType.BoundaryPost, new(x, 0, z));
        if (hasThings)
        {
            Build(game, BuildingType.StrawBed, new(x, 0, z + 3.6f));
            Build(game, BuildingType.Bonfire, new(x + 3.1f, 0, z + 1.8f));
        }
        string[] types = [SpecialistNPCType.Woodman, Cook, SpecialistNPCType.Hunter];
        NPCController[] villagers = [.. types.Select(who => Meet(game, new(x - 5, 3, z), state: 1, who))];
        game.Step(100, 0.3);
        var places = villagers.Select(villager => villager.Transform.Position).ToArray();
        Assert.All(places, place =>
        {
            Assert.Single(places, other => Vector3.Distance(place, other) < 1);
            Assert.True(game.In(() => game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground)
                && MathF.Abs(place.Y - ground.Y) < 0.2f && place.Y > LandShape.WaterLevel - 0.5f), $"A villager stands at {place}.");
        });
    }

    /// <summary>The host only knows the height of the post. The slope rises by a metre at the woodman's side of it.</summary>
    [Fact]
    public void A_guest_sees_a_villager_go_to_the_post_on_the_ground_while_the_host_is_far_away()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var post = new Vector3(51, 0, -27);
        // New guests are moved to their host once, at the beginning.
        friends.Room.Step(200);
        Build(host, BuildingType.BoundaryPost, post);
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(post + new Vector3(2, 10, -6)));
        host.In(() => host.Bean<IPlayerManager>().TeleportPlayer(new(700, 30, 0)));
        friends.Room.Until(() => !host.In(() => host.Bean<ITerrainManager>().IsMainTile(post)), what: "The host is far away");

        var foma = Meet(host, Ground(post - new Vector3(8, 0, 0)), state: 1, SpecialistNPCType.Woodman);
        friends.Room.Settle();
        var seen = guest.In(() => guest.Bean<INPCManager>().GetNPCsByType(SpecialistNPCType.Woodman).Single());
        var depth = 0f;
        friends.Room.Until(() =>
        {
            Look();
            return Vector3.Distance(Maths.Flat(foma.Transform.Position), post) < 4;
        }, what: "The woodman is beside the post for the host, too");
        friends.Room.Step(50);
        Look();
        Assert.InRange(depth, 0, 0.2f);

        void Look() => depth = Math.Max(depth, MathF.Abs(Ground(seen.Transform.Position).Y - seen.Transform.Position.Y));

        Vector3 Ground(Vector3 place) =>
            guest.In(() => guest.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : default);
    }

    /// <summary>The host has no land where the guest is, so his game can't find the way there.</summary>
    [Fact]
    public void A_villager_invited_by_a_distant_guest_starts_walking()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        Build(host, BuildingType.BoundaryPost, new(8, 0, 8));
        // New guests are moved to their host once, at the beginning.
        friends.Room.Step(200);
        var camp = StoryPlaces.Camps[SpecialistNPCType.Hunter];
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(new(camp.X, 18, camp.Y - 4)));
        friends.Room.Until(() => guest.In(() => guest.Bean<INPCManager>().GetNPCsCountByName(SpecialistNPCType.Hunter)) == 1,
            what: "The guest sees the hunter");
        var luka = guest.In(() => guest.Bean<INPCManager>().GetNPCsByType(SpecialistNPCType.Hunter).Single());
        friends.Room.Until(() => luka.IsInCamp && guest.In(() => guest.Bean<ITerrainManager>().IsMainTile(luka.Transform.Position)),
            what: "The guest has the land around the hunter's camp");
        Assert.False(host.In(() => host.Bean<ITerrainManager>().IsMainTile(luka.Transform.Position)));

        guest.In(() => luka.SceneObject.Get<NetworkObject>()!.Call(
            nameof(NPCController.RPC_InvokeDialogAction), Receivers.All, guest.Engine.Rooms.LocalPlayer.ActorNumber));
        friends.Room.Until(() => Vector2.Distance(camp, new(luka.Transform.Position.X, luka.Transform.Position.Z)) is > 8 and < 40,
            what: "The hunter has left his camp");
        Assert.False(luka.Figure.IsGone);
        guest.In(() => guest.Bean<IDialogsManager>().StartDialog(DialogName.VelesMain, null, "", "", ""));
        friends.Room.Until(() => luka.CurrentState == 1 && luka.Transform.Position.Length() < 20, what: "The hunter is in the village");
        Assert.True(guest.In(guest.Bean<IDialogsView>().IsActive),
            "The hunter's arrival has ended the guest's conversation with another character.");
    }

    [Fact]
    public void A_cook_whose_oven_faces_the_edge_of_its_floor_stands_on_the_land()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, room) = (player.Game, player.Position + new Vector3(0, FloorPlan.Step, 7));
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        game.In(() => buildings.SetFreeBuild(true));
        game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.CookStoneOven, room + new Vector3(0, 0, 0.7f), Quaternion.Identity, grounded: false, moved: false, null));
        game.Step(10);
        var marfa = Meet(game, player.Position, state: 2);
        game.Until(() => marfa.Transform.Position.Z > room.Z + 1.9f, 60, "The cook is at her oven");
        game.Step(100);
        Assert.True(game.In(() => game.Bean<ITerrainManager>().TryGetPointOnTerrain(marfa.Transform.Position, out var ground)
            && marfa.Transform.Position.Y - ground.Y < 0.1f), $"The cook stands at {marfa.Transform.Position}.");
    }

    [Fact]
    public void A_cook_walks_up_the_stairs_to_an_oven_beyond_the_stairwell()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, floor) = (player.Game, player.Position + new Vector3(0, FloorPlan.Step, 4));
        var buildings = player.Settle(new(-8, 0, 0), floor, HouseDrawings.TwoStoreys);
        game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.CookStoneOven, floor + new Vector3(7.2f, 2.4f, -0.6f), Quaternion.Identity, grounded: false, moved: false, null));
        player.Shorten(floor + new Vector3(2, 0.1f, 0.8f));
        game.Step(20);
        var marfa = Meet(game, floor + new Vector3(3.5f, 0, -0.7f), state: 2);
        var work = floor + new Vector3(7.2f, 2.4f, 0.7f);
        game.Until(() => Vector3.Distance(marfa.Transform.Position, work) < 0.3f, 15, "The cook is at her oven");
    }
}
