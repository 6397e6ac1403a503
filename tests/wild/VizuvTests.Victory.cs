using System.Numerics;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CutScenesManager;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Play;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

public sealed partial class VizuvTests
{
    [Fact]
    public void The_mist_ends_with_Vizuv_even_for_players_who_have_gone_home()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var arena = ArenaOf(host);
        foreach (var game in new[] { host, guest })
            StandAt(game, arena.CallPoint.Transform.Position + Vector3.UnitY);
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        StandAt(guest, Vector3.UnitY * 5);
        friends.Room.Step(150);
        Assert.True(IsMisty(guest));
        Strike(host, arena, VizuvPowers.Health);
        friends.Room.Until(() => !IsMisty(host) && !IsMisty(guest), 10, "The mist is gone for both players");

        static bool IsMisty(TestGame game) => ArenaOf(game).EngageEffectsHolder!.ActiveSelf;
    }

    /// <summary>One is a spirit before Vizuv comes, the other dies in the fight. Both may leave before they come back to life.</summary>
    [Fact]
    public void Friends_who_are_dead_when_Vizuv_falls_have_beaten_him_too()
    {
        using var friends = new Friends(3);
        friends.Room.Step(80);
        var (host, spirit, fallen) = (friends[0], friends[1], friends[2]);
        var arena = ArenaOf(host);
        foreach (var game in new[] { host, spirit, fallen })
            StandAt(game, arena.CallPoint.Transform.Position + Vector3.UnitY);
        spirit.In(() => Friends.AvatarOf(spirit)!.GoToNav());
        friends.Room.Settle();
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        friends.Room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        fallen.In(() => Friends.AvatarOf(fallen)!.ApplyDamage(new() { DamageAmount = 1000 }));
        friends.Room.Settle();
        Strike(host, arena, VizuvPowers.Health);
        friends.Room.Until(
            () => Array.TrueForAll([host, spirit, fallen], game => game.In(game.Bean<IMainQuestManager>().IsVizuvBeaten)), 5,
            "All three have beaten Vizuv");
        Assert.True(Friends.AvatarOf(spirit)!.IsSpirit());
        Assert.True(Friends.AvatarOf(fallen)!.IsDead());

        spirit.In(spirit.Bean<IPlayerManager>().ResurrectLocalPlayer);
        StandAt(spirit, arena.CallPoint.Transform.Position + Vector3.UnitY);
        friends.Room.Until(() => spirit.In(() => spirit.Bean<ICutScenesManager>().IsCutScenePlaying()), 15,
            "Back to life, the player sees the last scene");
    }

    [Fact]
    public void A_player_who_quits_during_the_last_cut_scene_sees_it_when_he_returns()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, arena) = (player.Game, ArenaOf(player.Game));
        StandAt(game, arena.CallPoint.Transform.Position + Vector3.UnitY);
        game.In(() => game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        game.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        Strike(game, arena, VizuvPowers.Health);
        game.Until(() => arena.IsEmpty && game.Bean<ICutScenesManager>().IsCutScenePlaying(), 15, "The last cut scene begins");
        game.In(game.Global<IGameStartManager>().ExitGame);
        player.Until(() => player.IsIn("MenuScene"), "The menu opens");
        player.PlayAlone();
        player.Until(game.Bean<ICutScenesManager>().IsCutScenePlaying, "The last cut scene begins again", 2);
        player.Until(() => !game.Bean<ICutScenesManager>().IsCutScenePlaying(), "The last cut scene ends", 10);
        player.Step(60);
        Assert.False(game.Bean<ICutScenesManager>().IsCutScenePlaying());
    }

    /// <summary>Both players hear the end of the tale, and are greeted for their victory later, in other worlds too.</summary>
    [Fact]
    public void Players_who_have_beaten_Vizuv_are_greeted_for_it()
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var room = Companion.NewRoom())
        {
            var host = new Companion(room);
            var code = host.Host();
            var guest = new Companion(room, saves: saves);
            guest.Visit(code);
            host.Game.In(() => host.Game.Bean<IMainQuestManager>().SetState(MainQuestStateName.WaitForInformation));
            var arena = ArenaOf(host.Game);
            foreach (var player in new[] { host, guest })
                StandAt(player.Game, arena.CallPoint.Transform.Position + Vector3.UnitY);
            host.Game.In(() => host.Game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
            room.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
            room.Until(() => Fell(), 60, "Vizuv is dead");
            foreach (var player in new[] { host, guest })
                player.Until(
                    () => IsScene(player) && player.Words().Any(words => words.StartsWith("The water clears", StringComparison.Ordinal)),
                    "The last cut scene begins");
            room.Until(() => !IsScene(host) && !IsScene(guest), what: "The last cut scene ends");
            IsGreeted(host);
            IsGreeted(guest);

            room.Lose(guest.Game);
            var again = new Companion(room, saves: saves);
            again.Host();
            IsGreeted(again);

            bool Fell()
            {
                foreach (var player in new[] { host, guest })
                    player.Game.In(() => Friends.AvatarOf(player.Game)!.ApplyHealing(100));
                Strike(host.Game, arena, VizuvPowers.Health / 4);
                return arena.Boss is null;
            }
        }
        Directory.Delete(saves, recursive: true);

        static bool IsScene(Companion player) => player.Game.In(() => player.Game.Bean<ICutScenesManager>().IsCutScenePlaying());

        static void IsGreeted(Companion player)
        {
            var veles = player.Game.In(() => player.Game.Bean<IMainQuestManager>().GetVelesPosition()) - new Vector3(0, 0, 1.5f);
            foreach (var (place, name, greeting) in new[]
            {
                (veles, "Veles", "Sit. The tea is hot."), (StoryPlaces.InArena(new(0, 0.5f, 21)), "Vizuv", "You have beaten us."),
            })
            {
                new VillageActions(player).GoTo(place, $"Speak with {name}");
                player.Until(() => player.Words().Any(words => words.StartsWith(greeting, StringComparison.Ordinal)), greeting, 5);
                player.Tap(Key.Escape);
            }
        }
    }
}
