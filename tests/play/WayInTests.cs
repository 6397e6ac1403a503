using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

public sealed class WayInTests
{
    [Fact]
    public void The_loading_screen_hides_the_way_back_to_the_menu_however_long_the_land_has_been_complete()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        player.Step(30 * 50);
        var loading = player.Game.Global<ILoadingUIController>();
        player.Game.In(loading.OpenLoading);
        player.Step(10 * 50);
        Assert.True(loading.IsOpen());
        player.Game.Until(() => !loading.IsOpen(), what: "A forgotten loading screen closes by itself");
    }

    [Fact]
    public void A_guest_types_the_code_at_once_and_corrects_it_after_the_message_without_a_click()
    {
        using var room = Companion.NewRoom();
        var guest = new Companion(room);
        guest.Click("PLAY TOGETHER", "JOIN GAME");
        // Some players click everything twice.
        guest.Hand.Click(guest.Game.Engine.Module<UserInterface>().Latest.Position);
        guest.Step(30);
        foreach (var (typed, code) in new[] { ("now", "now"), ("here", "nowhere") })
        {
            guest.Hand.Type(typed);
            guest.Tap(Key.Enter);
            guest.Until(HasMessage, "The message opens");
            Assert.Contains(code, guest.Words());
            guest.Step(30);
            // The second press must not send the wrong code again.
            guest.Tap(Key.Enter);
            guest.Tap(Key.Enter);
            guest.Step(30);
            Assert.False(HasMessage());
        }

        bool HasMessage() => guest.Read().Contains("No open world has this code", StringComparison.Ordinal);
    }

    [Fact]
    public void A_guest_who_cannot_join_reads_the_reason_and_may_try_again()
    {
        using var room = Companion.NewRoom();
        var guest = new Companion(room);
        Open("full", new() { MaxPlayers = 1 });
        Open("left", new() { MaxPlayers = 2, PlayerTimeToLive = 60_000 });
        var visitor = room.Add(bare: true).Engine.Rooms;
        visitor.Connect();
        room.Settle();
        visitor.Join("left");
        room.Settle();
        visitor.Leave();
        Open("old", new() { Properties = new Dictionary<string, object?> { [BaseGameStartHandler.GameVersionPropertyKey] = "0.1" } });

        guest.Click("PLAY TOGETHER", "JOIN GAME");
        foreach (var (code, reason) in new[]
        {
            ("", "Enter the code"), ("nowhere", "No open world has this code"), ("full", "world is full"),
            ("left", "Try again in a moment"), ("old", "different versions"), (new('x', 300), "No open world has this code"),
        })
        {
            guest.Paste(code);
            guest.Click("JOIN");
            Reads(reason);
        }

        guest.Game.Engine.Rooms.Disconnect();
        room.Network.Reachable = false;
        guest.Click("JOIN");
        Reads("server can't be reached");
        guest.Click("BACK", "PLAY TOGETHER", "HOST GAME");
        Reads("server can't be reached");
        guest.Click("PLAY TOGETHER");

        void Reads(string reason)
        {
            room.Until(() => guest.Read().Contains(reason, StringComparison.Ordinal), what: $"The screen shows '{reason}'");
            guest.Click("Ok");
        }

        void Open(string name, RoomOptions options)
        {
            var rooms = room.Add(bare: true).Engine.Rooms;
            rooms.Connect();
            room.Settle();
            rooms.Create(name, options);
            room.Settle();
        }
    }
}
