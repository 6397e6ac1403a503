using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using NSubstitute;
using static Drelan.Kesh.Tests.Rooms.SharedWorld;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>A running world is opened for friends, closed for them, or gets another code.</summary>
public sealed class ChangeModeTests
{
    [Fact]
    public void A_host_who_changes_his_code_sends_guests_to_the_menu_and_hosts_again()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        room[0].In(room[0].Global<IChangeModeManager>().CreateOnlineWithRoomIdChange);
        room.Settle();
        Assert.False(room[1].Engine.Rooms.InRoom);
        Assert.True(room[0].Engine.Rooms.InRoom);
        room.Until(() => CratesOf(room[0]) is not null && room[0].Engine.Rooms.CurrentRoom is { } now && now.Name != code);
        Assert.Equal(room[0].Global<IGameIdManager>().GetLastMasterGameId(), room[0].Engine.Rooms.CurrentRoom!.Name);
        Assert.True(IsInMenu(room[1]));
        Assert.Equal((GameStartManager.WorldClosedMessageKey, false), (Assert.Single(errors).ErrorMessage, errors[0].MasterLost));
    }

    [Fact]
    public void A_guest_who_leaves_is_not_told_that_the_host_closes_the_world()
    {
        using var room = InMenu(2);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        Assert.NotEqual(Notice(room[0]), Notice(room[1]));

        static string Notice(TestGame game)
        {
            var canvas = Substitute.For<ISceneCanvas>();
            var modes = game.Global<IChangeModeManager>();
            game.Global<ILocalizationManager>().Translate(Arg.Any<string>()).Returns(call => call.Arg<string>());
            modes.SetCanvasManager(canvas);
            game.In(modes.CreateOffline);
            return (string)canvas.ReceivedCalls()
                .Single(call => call.GetMethodInfo().Name == nameof(ISceneCanvas.ToggleWaitingPanel))
                .GetArguments()[1]!;
        }
    }

    /// <summary>The world goes on while a player waits, and he can't defend himself.</summary>
    [Fact]
    public void A_guest_and_a_host_without_guests_play_on_alone_at_once()
    {
        using var room = InMenu(2);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        foreach (var player in new[] { room[1], room[0] })
        {
            player.In(player.Global<IChangeModeManager>().CreateOffline);
            room.Settle();
            Assert.False(player.Engine.Rooms.InRoom);
        }
    }

    [Fact]
    public void An_offline_world_can_be_opened_for_friends()
    {
        using var room = InMenu(2);
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "a", apples = 3 }, false));
        room[0].In(room[0].Global<IChangeModeManager>().CreateOnline);
        // While the world is closing, another choice has no effect.
        room[0].In(room[0].Global<IChangeModeManager>().CreateOffline);
        room.Until(() => CratesOf(room[0]) is { Told: ["+a 3"] } && !room[0].Engine.Rooms.OfflineMode);
        room[1].Start(GameStartType.Client, room[0].Global<IGameIdManager>().GetCurrentGameId());
        room.Until(() => CratesOf(room[1]) is { Told: ["+a 3"] });
    }
}
