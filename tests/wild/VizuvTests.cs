using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Tests.Play;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>Players summon and beat Vizuv, the lord of the pond.</summary>
public sealed partial class VizuvTests
{
    [Fact]
    public void Two_players_summon_Vizuv_pay_once_and_beat_him()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        // A guest is moved to his host in his first moments.
        friends.Room.Step(80);
        var told = new List<OnBossEventParameters>();
        host.In(() => host.Bean<IBossManager>().AddListener<OnBossEvent>(told.Add, EventContextType.Scene));
        var (arena, place) = (ArenaOf(guest), ArenaOf(guest).CallPoint.Transform.Position);
        foreach (var game in new[] { host, guest })
            StandAt(game, place + Vector3.UnitY);
        friends.Room.Until(() => Offer(guest) is not null, what: "The option to summon Vizuv is shown");
        Assert.False(Offer(guest)!.IsAvailable);
        Assert.Contains("Amber 0/4", Offer(guest)!.AdditionalMessage);

        foreach (var (item, amount) in Wildlife.Summoning)
            guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(item, amount, default));
        friends.Room.Until(() => Offer(guest) is { IsAvailable: true }, what: "The player can pay for summoning Vizuv");
        guest.In(() => Friends.AvatarOf(guest)!.GoToNav());
        friends.Room.Until(() => Offer(guest) is null, what: "A spirit, whom Vizuv would not fight, can't summon him");
        guest.In(guest.Bean<IPlayerManager>().ResurrectLocalPlayer);
        StandAt(guest, place + Vector3.UnitY);
        friends.Room.Until(() => Offer(guest) is { IsAvailable: true }, what: "The living player can summon Vizuv");
        guest.In(() => Offer(guest)!.Callback!(null));
        friends.Room.Until(() => arena.Boss is not null, what: "Vizuv comes");
        friends.Room.Until(() => Offer(host) is null, what: "The other player can't summon Vizuv a second time");
        friends.Room.Until(() => !arena.Resting[0].ActiveSelf, what: "Vizuv's chair is empty");
        friends.Room.Settle();
        foreach (var (item, _) in Wildlife.Summoning)
            Assert.Equal(0, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(item)));

        // Vizuv can't be hurt while he comes.
        var vizuv = ArenaOf(host).Boss!;
        Strike(guest, arena, 100);
        friends.Room.Step(20);
        Assert.Equal(VizuvPowers.Health, vizuv.Health.GetHealth());
        friends.Room.Until(() => told.Exists(happened => happened.action == BossAction.SkillUsed), 60, "Vizuv uses a skill");

        // Both players strike until Vizuv is dead. They are healed all the time.
        for (var blows = 0; !vizuv.IsDead(); blows++)
        {
            Assert.True(blows < 400,
                $"Vizuv still has {vizuv.Health.GetHealth()} health, in phase {vizuv.CurrentPhaseNumber}, at {vizuv.Transform.Position}.");
            foreach (var game in new[] { host, guest })
            {
                game.In(() => Friends.AvatarOf(game)!.ApplyHealing(100));
                Strike(game, ArenaOf(game), VizuvPowers.Health / 190);
            }
            friends.Room.Step(15);
        }
        Assert.Equal(1, told.Count(happened => happened.action == BossAction.PhaseSwitched));
        Assert.Equal(BossAction.Death, told[^1].action);
        Assert.Null(arena.Boss);
        // He can't be called while his dead body lies there.
        StandAt(host, place + Vector3.UnitY);
        friends.Room.Step(60);
        Assert.Null(Offer(host));
        friends.Room.Until(
            () => !vizuv.IsAlive() && arena.Resting[0].ActiveSelf, 10, "Vizuv's body is gone, and he sits on his chair again");
        Assert.Empty(guest.Global<IPreferenceManager>().LoadValue(HandOverManager.UnansweredKey, new List<HandOver>()));
        Assert.All([host, guest], game => Assert.True(game.In(game.Bean<IMainQuestManager>().IsVizuvBeaten)));
    }

    [Fact]
    public void Vizuv_leaves_his_chair_and_attacks_the_next_player_if_his_target_is_gone()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var (arena, place) = (ArenaOf(host), ArenaOf(host).CallPoint.Transform.Position);
        var chair = arena.Resting[0];
        StandAt(host, place + Vector3.UnitY);
        StandAt(guest, Vector3.Lerp(place, arena.Transform.Position, 0.5f) + Vector3.UnitY);
        friends.Room.Settle();
        Assert.True(chair.Active);

        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        Assert.Equal(Friends.Seen(host, guest)!.Transform, arena.Boss!.CurrentTargetTransform);
        Assert.False(chair.Active);
        friends.Room.Until(() => ArenaOf(guest).Boss is { Health.HealthPercent: 1, IsInSight: true },
            what: "The guest sees Vizuv with full health");

        friends.Room.Lose(guest);
        friends.Room.Until(() => arena.Boss?.CurrentTargetTransform == Friends.AvatarOf(host)!.Transform,
            what: "Vizuv turns to the player who is left");
        // Vizuv does not follow players who run away through the woods.
        StandAt(host, place + new Vector3(0, 1, -60));
        friends.Room.Until(() => chair.Active, what: "Vizuv sits on his chair again");
    }

    [Fact]
    public void A_player_who_speaks_with_Vizuv_can_defend_himself_when_a_friend_calls_him()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, arena) = (player.Game, ArenaOf(player.Game));
        new VillageActions(player).GoTo(StoryPlaces.VizuvChair, "Speak with Vizuv");
        Assert.True(game.In(game.Bean<IDialogsView>().IsActive));
        game.In(() => game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        game.Until(() => !arena.Resting[0].ActiveSelf, 1, "Vizuv leaves his chair");
        Assert.False(game.In(game.Bean<IDialogsView>().IsActive));
        Assert.True(game.In(game.Bean<ICommonGameView>().IsActive));
    }

    /// <summary>Figures right at the camera dissolve, so that they don't fill the picture.</summary>
    [Fact]
    public void A_mark_warns_of_Vizuv_while_he_is_invisible_right_at_the_camera()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, arena) = (player.Game, ArenaOf(player.Game));
        StandAt(game, arena.CallPoint.Transform.Position + Vector3.UnitY);
        game.In(() => game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        game.Until(() => arena.Boss is { IsInSight: true }, 10, "Vizuv comes");
        game.Until(() => game.In(() =>
        {
            var eye = game.Bean<ICameraManager>().GetGameCameraTransform();
            arena.Boss!.Transform.Position = eye.Position + eye.Forward - Vector3.UnitY * arena.Boss.HeadHeight / 2;
            return ((CommonGameView)game.Bean<ICommonGameView>()).Parts.MarksPlace.GetBelow<TargetMarkEnemyObject>() is not null;
        }), 1, "The mark appears");
    }

    [Fact]
    public void Vizuv_whirls_if_two_players_are_close_and_hits_both()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var host = friends[0];
        var arena = ArenaOf(host);
        var told = new List<string?>();
        host.In(() =>
        {
            host.Bean<IBossManager>().AddListener<OnBossEvent>(happened => told.Add(happened.skillName), EventContextType.Scene);
            host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position);
        });
        friends.Room.Until(() => arena.Boss is { IsInSight: true } || Gather(), what: "Vizuv has come");

        // The players stay close to Vizuv, whatever else he does.
        friends.Room.Until(() => Gather() || told.Contains(SkillName.VizuvWhirl), 90, "Vizuv whirls");
        var before = Healths();
        friends.Room.Step(90);
        Assert.All(Healths().Zip(before), health =>
            Assert.True(health.First < health.Second, $"A player still has {health.First} of {health.Second} health."));

        // He also hits whoever stands where he comes up after a dive.
        var vizuv = arena.Boss!;
        Strike(host, arena, 0.6f * VizuvPowers.Health);
        friends.Room.Until(() => vizuv is { CurrentPhaseNumber: 1, IsInSight: false } || Gather(), 30, "Vizuv dives");
        friends.Room.Until(() => vizuv.IsInSight || Wait(), 10, "Vizuv comes up");
        Assert.InRange(Healths()[0], 60, 80);

        bool Wait()
        {
            StandAt(host, vizuv.Transform.Position);
            return false;
        }

        float[] Healths() =>
            [.. Enumerable.Range(0, 2).Select(i => friends[i].In(() => Friends.AvatarOf(friends[i])!.PlayerHealth.GetHealth()))];

        bool Gather()
        {
            for (var i = 0; i < 2; i++)
            {
                var (game, vizuv) = (friends[i], arena.Boss);
                var place = vizuv is null ? arena.CallPoint.Transform.Position
                    : vizuv.Transform.Position + vizuv.Transform.Forward * 2 + vizuv.Transform.Right * (i - 0.5f);
                game.In(() => Friends.AvatarOf(game)!.ApplyHealing(100));
                StandAt(game, place);
            }
            return false;
        }
    }

    [Fact]
    public void Vizuv_does_not_hit_a_distant_guest_who_has_left_the_mark_in_time()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        StandAt(guest, ArenaOf(guest).CallPoint.Transform.Position + Vector3.UnitY);
        friends.Room.Settle();
        friends.Room.Conditions.Delay = 0.3;
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(BossName.Vizuv, ArenaOf(host).BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => ArenaOf(guest).Boss is { IsInSight: true }, what: "Vizuv has come");
        var (vizuv, own, strikes) = (ArenaOf(guest).Boss!, Friends.AvatarOf(guest)!, false);
        vizuv.OnSkillUsed += (_, _, skill, _) => strikes |= skill == SkillName.VizuvSwipe;
        // Vizuv may throw so much mud first that the guest would not survive it.
        own.SetFreezeHP(true);
        friends.Room.Until(() => strikes, 180, "The mark warns the guest");
        own.SetFreezeHP(false);
        friends.Room.Step(60);
        var health = own.PlayerHealth.GetHealth();
        StandAt(guest, vizuv.Transform.Position + vizuv.Transform.Forward * 2 * VizuvPowers.ArmReach);
        friends.Room.Step(40);
        Assert.True(own.PlayerHealth.GetHealth() >= health);
    }

    [Fact]
    public void Friends_see_Vizuv_rise_from_the_pond_only_once()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var arena = ArenaOf(host);
        StandAt(host, Vector3.Lerp(arena.CallPoint.Transform.Position, arena.Transform.Position, 0.5f) + Vector3.UnitY);
        // In some frames, his first state reaches a friend together with him, in others just before the first step of his animation.
        foreach (var (frames, seconds) in new[] { (6, 0.02), (20, 0.006) })
            for (var moment = 0; moment < 5; moment++)
            {
                host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
                friends.Room.Step(frames, seconds);
                var figure = ArenaOf(guest).Boss!.SceneObject.Get<Animator>()!;
                Assert.Equal("Spawn", figure.CurrentState().Name);
                guest.In(() => figure.Update(5));
                guest.In(() => figure.Update(0.1f));
                Assert.Equal("Idle", figure.CurrentState().Name);
                host.In(() => arena.Boss!.NetworkObject.Despawn());
                friends.Room.Step(20);
            }
    }

    /// <summary>Vizuv turns and walks until he begins a blow, and a guest sees all of that a moment later.</summary>
    [Fact]
    public void All_players_see_the_mark_where_Vizuv_will_strike()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var arena = ArenaOf(host);
        StandAt(host, Vector3.Lerp(arena.CallPoint.Transform.Position, arena.Transform.Position, 0.5f) + Vector3.UnitY);
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        for (var blows = 0; blows < 6; blows++)
        {
            var side = blows % 2 * 2 - 1;
            friends.Room.Until(() => MarkOf(host) is not null || Circle(side), 60, "A mark warns of Vizuv's blow");
            friends.Room.Step(40);
            foreach (var mark in new[] { MarkOf(host)!, MarkOf(guest)! })
            {
                Assert.InRange(Vector3.Distance(Maths.Flat(mark.Position), Maths.Flat(arena.Boss!.Transform.Position)), 0, 0.05f);
                Assert.InRange(Vector3.Dot(mark.Forward, arena.Boss.Transform.Forward), 0.999f, 1.001f);
            }
            friends.Room.Until(() => MarkOf(host) is null && MarkOf(guest) is null, 30, "The mark disappears after the blow");
        }

        bool Circle(int side)
        {
            var vizuv = arena.Boss!.Transform;
            host.In(() => Friends.AvatarOf(host)!.ApplyHealing(100));
            StandAt(host, vizuv.Position + vizuv.Right * side * 2 + vizuv.Forward);
            return false;
        }

        static Transform? MarkOf(
            TestGame game) => game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<GroundMarker>())
            .FirstOrDefault(mark => mark.Shape == GroundMarkerShape.HalfCircle)?.Transform);
    }

    [Fact]
    public void A_spirit_near_Vizuv_hears_only_the_music_of_the_fight()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, arena) = (player.Game, ArenaOf(player.Game));
        StandAt(game, arena.CallPoint.Transform.Position + Vector3.UnitY);
        game.In(() => game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        game.Until(() => Music<QuietMusic>().Volume == 0 && Music<BossAtmosphere>().IsPlaying, 10, "The music of the fight begins");
        game.In(player.Avatar!.GoToNav);
        game.Step(20);
        Assert.True(Music<BossAtmosphere>().IsPlaying);
        Assert.InRange(Music<QuietMusic>().Volume, 0, 0.2f);

        AudioSource Music<T>() where T : Component =>
            game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>()).Single().SceneObject.Get<AudioSource>()!;
    }

    [Fact]
    public void A_guest_who_joins_during_the_fight_sees_its_state_and_can_help()
    {
        using var friends = new Friends(1);
        friends.Room.Step(80);
        var host = friends[0];
        var arena = ArenaOf(host);
        StandAt(host, Vector3.Lerp(arena.CallPoint.Transform.Position, arena.Transform.Position, 0.5f) + Vector3.UnitY);
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        Strike(host, arena, 0.6f * VizuvPowers.Health);
        friends.Room.Until(() => arena.Boss is { CurrentPhaseNumber: 1, IsInSight: false }, 30, "Vizuv dives");
        var health = arena.Boss!.Health.GetHealth();
        Strike(host, arena, 100);
        friends.Room.Step(5);
        Assert.Equal(health, arena.Boss.Health.GetHealth());

        // A guest who joins is moved to his host.
        var guest = friends.Join();
        host.In(() => Friends.AvatarOf(host)!.ApplyHealing(100));
        friends.Room.Until(() => arena.Boss is { IsInSight: true } && ArenaOf(guest).Boss is { IsInSight: true }, 30,
            "Vizuv comes up, and both players see him");
        Assert.Equal(arena.Boss!.Health.GetHealth(), ArenaOf(guest).Boss!.Health.GetHealth());
        Assert.False(ArenaOf(guest).Resting[0].ActiveSelf);
        Strike(guest, ArenaOf(guest), VizuvPowers.Health);
        friends.Room.Until(() => arena.Boss is null && ArenaOf(guest).Boss is null, 5, "Vizuv is dead for both players");
    }

    [Fact]
    public void A_player_who_dies_at_Vizuvs_chair_can_reach_his_tomb()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(StoryPlaces.InArena(new(0, 0.5f, 20)));
        var arena = ArenaOf(player.Game);
        player.Game.In(() => player.Game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        player.Until(() => arena.Boss is not null, "Vizuv comes");
        player.LookAt(StoryPlaces.VizuvChair);
        player.Hand.Press(Key.W);
        player.Step(80);
        player.Hand.Release(Key.W);
        var tomb = player.Position;
        player.Game.In(player.Game.Bean<IPlayerManager>().KillLocalPlayer);
        player.Until(() => player.Avatar!.IsSpirit() && arena.IsEmpty, "The player is a spirit, and Vizuv has left");
        player.Game.In(player.Game.Bean<IPlayerManager>().ResurrectLocalPlayer);
        player.Step(20);
        player.Shorten(StoryPlaces.InArena(new(0, 0.5f, 15)));
        player.RunTo(tomb, within: 1.8f);
        player.Until(() => player.Words().Contains("Open the tomb"), "The player can open his tomb", 5);
    }

    private static BossArena ArenaOf(TestGame game) =>
        game.In(() => game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null))!;

    private static void StandAt(TestGame game, Vector3 place) => game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(place));

    private static InteractOptionData? Offer(TestGame game) => game.In(() => game.Bean<ICommonGameView>().GetInteractMenuController()
        .GetElementListByInteractionType(InteractionType.SpawnBoss).Select(pair => pair.Key).FirstOrDefault());

    private static void Strike(TestGame game, BossArena arena, float damage) => game.In(() => arena.Boss?.Hittable.Hit(new()
    {
        DamageAmount = damage, DamageDealer = Friends.AvatarOf(game)!.PlayerId.ToString(),
    }));
}
