using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Tests.Play;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

public sealed partial class VizuvTests
{
    [Fact]
    public void Players_pay_only_for_a_Vizuv_whom_they_have_summoned()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var (item, amount) = Wildlife.Summoning[0];
        foreach (var game in new[] { host, guest })
            StandAt(game, ArenaOf(game).CallPoint.Transform.Position + Vector3.UnitY);
        guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(item, amount, default));
        // Only the host's game says who has summoned him, and it may have been tampered with.
        host.In(() => host.Bean<IBossManager>().SpawnWorldBoss(
            BossName.Vizuv, ArenaOf(host).BossSpawnPoint.Transform.Position, guest.Engine.Rooms.LocalPlayer.ActorNumber));
        friends.Room.Until(() => ArenaOf(guest).Boss is not null, what: "Vizuv comes");
        Assert.Equal(amount, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(item)));
    }

    [Fact]
    public void A_host_gets_his_gifts_back_only_if_the_end_of_his_world_breaks_off_the_fight()
    {
        using var room = Companion.NewRoom();
        var (host, friend) = (new Companion(room), new Companion(room));
        var game = host.Game;
        friend.Visit(host.Host());
        StandAt(friend.Game, ArenaOf(game).CallPoint.Transform.Position + Vector3.UnitY);
        Call(host);
        // The friend fights on until he is sent home. Vizuv then leaves a moment before the world ends.
        game.In(() => Friends.AvatarOf(game)!.GoToNav());
        room.Settle();
        Restart(game.Global<IChangeModeManager>().CreateOffline);
        Assert.All(Wildlife.Summoning, gift => Assert.Equal(gift.Amount, host.Count(gift.Item)));

        game.In(game.Bean<IPlayerManager>().ResurrectLocalPlayer);
        foreach (var end in new[]
        {
            () => Strike(game, ArenaOf(game), VizuvPowers.Health),
            () => StandAt(game, ArenaOf(game).CallPoint.Transform.Position + new Vector3(0, 1, -90)),
        })
        {
            Call(host);
            end();
            host.Until(() => ArenaOf(game).Boss is null, "Vizuv is dead or has left");
            Restart(game.Global<IChangeModeManager>().CreateOnline);
            Assert.All(Wildlife.Summoning, gift => Assert.Equal(0, host.Count(gift.Item)));
        }

        void Restart(Action change)
        {
            game.In(change);
            host.Until(() => host.IsIn("MenuScene"), "The world ends");
            host.Arrive();
        }
    }

    [Theory]
    [InlineData("to play alone")]
    [InlineData("for the menu")]
    [InlineData("by closing the window")]
    public void A_guest_gets_his_gifts_back_if_his_host_leaves_the_fight_even_with_a_full_bag(string way)
    {
        using var room = Companion.NewRoom();
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Visit(host.Host());
        Call(guest);
        guest.Game.In(() => guest.Bag.AddToInventory(
            ResourceType.Stick, guest.Bag.HowMuchCanAddToInventory(ResourceType.Stick), default));
        if (way == "by closing the window")
            room.Close(host.Game);
        else
            host.Game.In(way == "for the menu"
                ? host.Game.Global<IGameStartManager>().ExitGame : host.Game.Global<IChangeModeManager>().CreateOffline);
        guest.Until(() => guest.IsIn("MenuScene"), "The world ends");
        guest.Game.Start(GameStartType.Offline);
        guest.Arrive();
        var dropped = guest.Game.In(() => guest.Game.Bean<IWorldInventoryManager>().GetLootsWithin(5));
        Assert.All(Wildlife.Summoning, gift =>
            Assert.Equal(gift.Amount, dropped.Where(stack => stack.itemName == gift.Item).Sum(stack => stack.count)));
    }

    /// <param name="fightsOn">Whether the host fights on until the guest is back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_who_loses_the_connection_gets_his_gifts_back_if_Vizuv_has_left_meanwhile(bool fightsOn)
    {
        using var room = Companion.NewRoom();
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Visit(host.Host());
        if (fightsOn)
            StandAt(host.Game, ArenaOf(host.Game).CallPoint.Transform.Position + Vector3.UnitY);
        Call(guest);
        room.Network.Links[^1].Break();
        guest.Until(() => guest.IsIn("MenuScene"), "The guest is in the menu");
        guest.Until(() =>
        {
            host.Game.In(() => Friends.AvatarOf(host.Game)!.ApplyHealing(100));
            return guest.Game.In(() => guest.IsIn("GameScene") && guest.Avatar is not null);
        }, "The guest is back");
        guest.Arrive();
        room.Settle();
        Assert.Equal(fightsOn, ArenaOf(host.Game).Boss is not null);
        Assert.All(Wildlife.Summoning, gift => Assert.Equal(fightsOn ? 0 : gift.Amount, guest.Count(gift.Item)));
        if (!fightsOn)
            return;
        // The host ends the fight after all.
        host.Game.In(host.Game.Global<IGameStartManager>().ExitGame);
        guest.Until(() => guest.IsIn("MenuScene"), "The world ends");
        guest.Game.Start(GameStartType.Offline);
        guest.Arrive();
        Assert.All(Wildlife.Summoning, gift => Assert.Equal(gift.Amount, guest.Count(gift.Item)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_whose_game_is_killed_during_the_fight_gets_his_gifts_back_unless_his_friends_win(bool win)
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var room = Companion.NewRoom())
        {
            var (host, guest) = (new Companion(room), new Companion(room, saves: saves));
            var code = host.Host();
            guest.Visit(code);
            Call(guest);
            room.Lose(guest.Game);
            if (win)
                Strike(host.Game, ArenaOf(host.Game), VizuvPowers.Health);
            host.Until(() => ArenaOf(host.Game).IsEmpty, "Vizuv is dead or has left");
            guest = new(room, saves: saves);
            guest.Visit(code);
            room.Settle();
            Assert.All(Wildlife.Summoning, gift => Assert.Equal(win ? 0 : gift.Amount, guest.Count(gift.Item)));
            Assert.Empty(guest.Game.Global<IPreferenceManager>().LoadValue(HandOverManager.UnansweredKey, new List<HandOver>()));
        }
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>Gives a player the gifts for Vizuv, and lets him call him.</summary>
    private static void Call(Companion player)
    {
        var game = player.Game;
        foreach (var (item, amount) in Wildlife.Summoning)
            game.In(() => player.Bag.AddToInventory(item, amount - player.Count(item), default));
        StandAt(game, ArenaOf(game).CallPoint.Transform.Position + Vector3.UnitY);
        player.Until(() => Offer(game) is { IsAvailable: true }, "The player can call Vizuv");
        game.In(() => Offer(game)!.Callback!(null));
        player.Until(() => ArenaOf(game).Boss is { IsInSight: true }, "Vizuv has come");
        Assert.All(Wildlife.Summoning, gift => Assert.Equal(0, player.Count(gift.Item)));
    }
}
