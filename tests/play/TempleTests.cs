using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.CutScenesManager;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class TempleTests
{
    /// <summary>How far an imp reaches when he lunges, in metres.</summary>
    private const float Reach = 2.6f;

    [Fact]
    public void A_key_shows_the_way_to_the_temple_of_the_imps()
    {
        using var player = Seeker();
        player.Tap(Key.T);
        Assert.Contains(player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<WorldTargetMark>()),
            arrow => Vector3.Distance(Maths.Flat(arrow.Transform.Position), StoryStates.Temple) < 1);
    }

    /// <summary>Wolves may have followed the player to the temple.</summary>
    [Fact]
    public void The_cut_scene_at_the_temple_hides_arrows_and_names_and_protects_players()
    {
        using var player = Seeker();
        player.Tap(Key.T);
        player.Shorten(StoryStates.Temple + new Vector3(12, 9, 0));
        player.Until(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying, "The cut scene begins");
        var roots = player.Game.Engine.Scenes.Active.Roots;
        var film = roots.SelectMany(root => root.AllBelow<CutSceneTimeline>()).First();
        var arrow = Assert.Single(roots.SelectMany(root => root.AllBelow<WorldTargetMark>())).SceneObject.GetBelow<MeshRenderer>()!;
        var name = player.Avatar!.SceneObject.GetBelow<NameTag>()!;
        Assert.All([arrow.SceneObject, name.SceneObject], mark => Assert.Equal(0, film.Camera.LayerMask & 1 << mark.Layer));
        Hurt();
        Assert.False(player.Avatar!.IsDead());
        player.Until(() => !player.Game.Bean<ICutScenesManager>().IsCutScenePlaying(), "The cut scene ends");
        player.Step(30);
        Assert.False(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying());
        Hurt();
        Assert.True(player.Avatar!.IsDead());

        void Hurt()
        {
            player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
            player.Step(5);
        }
    }

    [Fact]
    public void A_player_who_quits_during_the_cut_scene_at_the_temple_sees_it_when_he_returns()
    {
        using var player = Seeker();
        player.Shorten(StoryStates.Temple + new Vector3(12, 9, 0));
        player.Until(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying, "The cut scene begins");
        player.Game.In(player.Game.Global<IGameStartManager>().ExitGame);
        player.Until(() => player.IsIn("MenuScene"), "The menu opens");
        player.PlayAlone();
        player.Until(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying, "The cut scene begins again", 2);
    }

    [Fact]
    public void A_player_who_runs_and_jumps_when_the_cut_scene_begins_does_not_skip_it()
    {
        using var player = Seeker();
        player.Shorten(StoryStates.Temple + new Vector3(12, 9, 0));
        player.Until(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying, "The cut scene begins");
        player.Step(20);
        player.Tap(Key.Space);
        player.Step(10);
        Assert.True(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying());
    }

    [Fact]
    public void A_player_who_skips_a_cut_scene_with_the_space_bar_does_not_jump()
    {
        using var player = Seeker();
        player.Shorten(StoryStates.Temple + new Vector3(12, 9, 0));
        player.Until(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying, "The cut scene begins");
        player.Step(60);
        var ground = player.Position.Y;
        player.Hand.Press(Key.Space);
        player.Step(5);
        player.Hand.Release(Key.Space);
        player.Step(10);
        Assert.False(player.Game.Bean<ICutScenesManager>().IsCutScenePlaying());
        Assert.Equal(ground, player.Position.Y, 0.1f);
    }

    /// <summary>New players often walk to the temple at night, and could not see the wolves on the way otherwise.</summary>
    [Fact]
    public void At_night_the_shade_is_brighter_under_the_spruces_around_the_temple()
    {
        using var player = Seeker();
        player.Game.In(() => player.Game.Bean<IWeatherManager>().SkipTimeTo(23));
        player.Step(2);
        var open = Shade();
        player.Shorten(StoryStates.Temple + new Vector3(45, 9, 0));
        player.Step(150);
        Assert.InRange(Shade() / open, 1.8f, 3);

        float Shade() => player.Game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<ThicketLight>()).Single().Volume.Light!.Value.Sky.Y;
    }

    [Fact]
    public void A_player_who_calls_the_imps_sees_them_appear()
    {
        using var player = Seeker();
        var camera = player.Game.Bean<ICameraManager>();
        player.Shorten(StoryStates.Temple + new Vector3(3, 9, 0));
        player.LookAt(player.Position + new Vector3(9, 1, 0));
        player.Tap(Key.E);
        MobBase[] imps = [];
        player.Until(
            () => (imps = [
                .. player.Game.Bean<IMobManager>().GetNearMobs(30).Where(mob => mob.GetMobName() is MobType.Imp or MobType.ImpGreen),
            ]).Length == 5,
            "Five imps appear");
        player.Step(75);
        Assert.All(imps, imp => Assert.True(player.Game.In(() =>
            camera.IsInCameraFrustrum(imp.Transform.Position)
                && Vector3.Distance(imp.Transform.Position, player.Avatar!.Transform.Position) > Reach)));
    }

    /// <summary>No land is loaded there for the host, who spawns them.</summary>
    [Fact]
    public void Imps_stand_on_the_ground_even_if_the_host_is_far_away()
    {
        using var room = Companion.NewRoom();
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Visit(host.Host());
        room.Step(80);
        CallImps(host, guest);
        guest.Until(() => Depths().Length == 5, "Five imps appear", 3);
        for (var moment = 0; moment < 60; moment++)
        {
            Assert.All(Depths(), depth => Assert.InRange(depth, -1, 0.3f));
            room.Step();
        }

        float[] Depths() => guest.Game.In(() =>
        {
            var land = guest.Game.Bean<ITerrainManager>();
            return guest.Game.Bean<IMobManager>().GetNearMobs(60).Where(mob => mob.GetMobName() is MobType.Imp or MobType.ImpGreen)
                .Select(imp => land.TryGetPointOnTerrain(imp.Transform.Position, out var ground) ? ground.Y - imp.Transform.Position.Y : 0)
                .ToArray();
        });
    }

    /// <summary>The host is far away, so the game of the player who has called the imps controls them.</summary>
    [Fact]
    public void The_imps_fight_on_if_the_player_who_has_called_them_loses_the_connection()
    {
        using var room = Companion.NewRoom();
        var (host, caller, friend) = (new Companion(room), new Companion(room), new Companion(room));
        var code = host.Host();
        caller.Visit(code);
        friend.Visit(code);
        room.Step(80);
        new VillageActions(friend).Stand(StoryStates.Temple + new Vector3(13, 0, 0));
        CallImps(host, caller);
        friend.Until(() => CountImps() == 5, "Five imps appear", 3);
        room.Lose(caller.Game);
        friend.Until(() => CountImps() == 0, "The imps disappear", 3);
        friend.Until(() => CountImps() == 5, "The imps come back", 5);
        Assert.Contains("Beat the imps at their temple", friend.Words());

        int CountImps() => friend.Game.Bean<IMobManager>().GetNearMobs(60).Count(mob => mob.GetMobName() is MobType.Imp or MobType.ImpGreen);
    }

    /// <summary>The player presses the key of his tomb twice.</summary>
    [Fact]
    public void A_player_who_comes_back_for_his_things_opens_his_tomb_with_the_first_key()
    {
        using var player = Seeker();
        player.Shorten(StoryStates.Temple + new Vector3(3, 9, 0));
        player.Until(() => player.Words().Contains("Take on all five imps"), "The player can call the imps");
        player.Game.In(() => player.Game.Bean<IInventoryManager>().DropTomb());
        player.Until(() => player.Words().Contains("Open the tomb"), "The player stands at his tomb");
        player.Tap(Key.E);
        player.Until(() => !player.Words().Contains("Open the tomb"), "The tomb is empty");
        player.Tap(Key.E);
        Assert.Equal(0, player.Game.Bean<IMainQuestManager>().GetProgress(MainQuestStateName.FindTemple));
        player.Until(() => player.Words().Contains("Take on all five imps"), "The player can call the imps again");
        player.Game.In(player.Avatar!.GoToNav);
        player.Until(() => !player.Words().Contains("Take on all five imps"), "A spirit can't call the imps", 2);
    }

    [Fact]
    public void A_player_who_opens_his_tomb_on_the_way_to_the_temple_does_not_call_the_imps_with_the_same_key()
    {
        using var player = Seeker();
        player.Shorten(StoryStates.Temple + new Vector3(8, 9, 0));
        player.Click("Skip");
        player.Game.In(() => player.Game.Bean<IInventoryManager>().DropTomb());
        player.Until(() => player.Words().Contains("Open the tomb"), "The player stands at his tomb");
        player.Tap(Key.E);
        player.Shorten(StoryStates.Temple + new Vector3(3, 9, 0));
        player.Step(15);
        player.Tap(Key.E);
        Assert.Equal(0, player.Game.Bean<IMainQuestManager>().GetProgress(MainQuestStateName.FindTemple));
        player.Until(() => player.Words().Contains("Take on all five imps"), "The player can call the imps");
    }

    /// <summary>Returns a player who has heard Veles, and is looking for the temple.</summary>
    private static BuilderPlayer Seeker()
    {
        var player = new BuilderPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple));
        player.Step(10);
        return player;
    }

    /// <summary>Lets a guest call the imps at the temple while the host is far away.</summary>
    private static void CallImps(Companion host, Companion guest)
    {
        host.Game.In(() =>
        {
            host.Game.Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple);
            host.Game.Bean<IPlayerManager>().TeleportPlayer(StoryPlaces.VizuvStone);
        });
        var offers = new VillageActions(guest);
        offers.Stand(StoryStates.Temple + new Vector3(3, 0, 0));
        offers.Take("Take on all five imps");
    }
}
