using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Rooms;
using NSubstitute;
using static Drelan.Kesh.Tests.Rooms.SharedWorld;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class GameStartTests
{
    [Fact]
    public void Guests_join_by_the_hosts_code_and_only_one_of_them_gets_an_item()
    {
        using var room = InMenu(3);
        var code = Host(room[0], room);
        room[0].In(() => CratesOf(room[0])!.Sync.AddAll([new() { id = "a", apples = 3 }, new() { id = "b", apples = 5 }], false));
        room[1].Start(GameStartType.Client, code);
        room[2].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null && CratesOf(room[2]) is not null);
        var guests = new[] { CratesOf(room[1])!, CratesOf(room[2])! };
        Assert.All(guests, crates => Assert.Equal(["+a 3", "+b 5"], crates.Told.Order()));
        Assert.Equal("936DA01F-9ABD-4d9d-80C7-02AF85C822A8",
            room[1].Global<IRoomPropertiesManager>().GetProperty<string>(GameStartManager.WorldIdPreferenceKey));

        var answers = new List<bool>();
        room[1].In(() => guests[0].Take("a", answers.Add));
        room[2].In(() => guests[1].Take("a", answers.Add));
        room.Settle();
        Assert.Equal([true, false], answers);
        Assert.All(guests, crates => Assert.Equal(["b"], crates.Sync.GetCache().Keys));
        room[1].Global<IGameIdManager>().AddLastGameId(code);
        Assert.Equal([code], room[1].Global<IGameIdManager>().GetLastGameIdList());
        Assert.Empty(room[0].Global<IGameIdManager>().GetLastGameIdList());
    }

    [Fact]
    public void A_guest_who_joins_while_the_host_loads_waits_for_the_world()
    {
        using var room = InMenu(2);
        room.Conditions.Delay = 0.1;
        room[0].Start(GameStartType.Master);
        room.Step(5);
        room[1].Start(GameStartType.Client, room[0].Global<IGameIdManager>().GetLastMasterGameId());
        room.Until(() => room[1].Engine.Rooms.InRoom);
        Assert.NotNull(CratesOf(room[0]));
        Assert.Contains(GameStartManager.WorldIdPreferenceKey, room[1].Engine.Rooms.CurrentRoom!.Properties.Keys);
        room.Until(() => CratesOf(room[1]) is not null);
    }

    [Fact]
    public void A_world_that_fails_to_start_leads_back_to_the_menu()
    {
        using var room = InMenu(2);
        var errors = Errors(room[0]);
        room[0].Global<IPreferenceManager>().SaveValue("crates are broken", true);
        room[0].Start(GameStartType.Master);
        room.Until(() => errors.Count > 0);
        Assert.Contains("A crate is broken.", errors[0].ErrorMessage);
        Assert.True(IsInMenu(room[0]) && !room[0].Engine.Rooms.InRoom);
        Assert.NotEmpty(room[0].TakeErrors());

        room[0].Global<IPreferenceManager>().SaveValue("crates are broken", false);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        // The failed world must not answer in place of the new one, which has what the guest asks for.
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "a", apples = 1 }, false));
        room.Settle();
        var answers = new List<bool>();
        room[1].In(() => CratesOf(room[1])!.Take("a", answers.Add));
        room.Settle();
        Assert.Equal([true], answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Guests_rejoin_a_host_who_has_come_back(bool guestLosesItsLine)
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        if (guestLosesItsLine)
            room.Network.Links[^1].Break();
        else
            room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[1]));
        room.Until(() => errors.Count > 0);
        var message = guestLosesItsLine ? GameStartManager.ConnectionLostMessageKey : GameStartManager.ErrorMessageKey;
        Assert.Equal((message, true), (errors[0].ErrorMessage, errors[0].MasterLost));
        if (!guestLosesItsLine)
        {
            room.Until(() => IsInMenu(room[0]));
            Assert.Equal(code, Host(room[0], room));
        }
        room.Until(() => CratesOf(room[1]) is not null);
        Assert.Equal(2, room[0].Engine.Rooms.Players.Count);
    }

    /// <summary>
    /// On a single machine, the server is a part of the game that hosted first, and ends with it. Elsewhere, all connections may
    /// be dead for a while.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_world_reopens_after_the_loss_of_its_server_and_the_guests_rejoin(double seconds)
    {
        using var room = InMenu(2);
        var errors = Errors(room[0]);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "a", apples = 3 }, false));
        room.Settle();
        foreach (var link in room.Network.Links.ToArray())
            link.Break();
        room.Network.Reachable = false;
        room.Step((int)(seconds / GameClock.PhysicsStep));
        room.Network.Reachable = true;
        room.Until(() => IsInMenu(room[0]));
        room.Until(() => CratesOf(room[0]) is { Told: ["+a 3"] } && CratesOf(room[1]) is { Told: ["+a 3"] });
        Assert.Equal((code, 2), (room[0].Engine.Rooms.CurrentRoom!.Name, room[0].Engine.Rooms.Players.Count));
        Assert.Equal((GameStartManager.ServerLostMessageKey, true), (Assert.Single(errors).ErrorMessage, errors[0].MasterLost));
    }

    [Fact]
    public void A_host_keeps_his_code_even_if_his_game_is_killed_right_away()
    {
        var folders = new[] { "played", "left" }.Select(name => Directory.CreateTempSubdirectory($"kesh-{name}-")).ToArray();
        var codes = new List<string>();
        for (var i = 0; i < folders.Length; i++)
        {
            using var game = new TestGame(new() { SaveFolder = folders[i].FullName }, Prepare);
            game.Until(() => IsInMenu(game));
            codes.Add(game.Global<IGameIdManager>().GetLastMasterGameId());
            // A killed game leaves only what is on its disk by now.
            foreach (var file in i == 0 ? folders[0].GetFiles().Where(file => file.Extension.Length > 0) : [])
                file.CopyTo(Path.Combine(folders[1].FullName, file.Name));
        }
        foreach (var folder in folders)
            folder.Delete(recursive: true);
        Assert.Equal(codes[0], codes[1]);
    }

    [Fact]
    public void A_player_can_stop_waiting_for_a_host()
    {
        using var room = InMenu(2);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[1]) && IsInMenu(room[0]));
        room[1].In(room[1].Global<IGameStartManager>().CancelWaitingForMaster);
        Host(room[0], room);
        room.Step(200);
        Assert.True(IsInMenu(room[1]) && !room[1].Engine.Rooms.InRoom);
    }

    [Fact]
    public void A_guest_does_not_come_back_if_he_has_joined_on_another_machine()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        var other = Intruder.Enter(room, code, room[1].Engine.Module<SaveStore>().GetSecret("rooms", 24));
        room.Step(500);
        Assert.True(IsInMenu(room[1]) && errors.Count == 1 && other.Ended is null);
    }

    [Fact]
    public void A_guest_is_told_once_if_the_host_comes_back_with_another_version()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null);
        room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[0]) && IsInMenu(room[1]));
        var newer = room.Add(bare: true).Engine.Rooms;
        newer.Connect();
        room.Settle();
        newer.Create(code, new() { Properties = new Dictionary<string, object?> { [BaseGameStartHandler.GameVersionPropertyKey] = "99" } });
        room.Step(500);
        Assert.Equal(
            [GameStartManager.ErrorMessageKey, "Your game version does not match host"], errors.Select(error => error.ErrorMessage));
    }

    [Fact]
    public void A_failed_start_shows_its_reason_and_closes_the_loading_screen()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var loading = room[1].Global<ILoadingUIController>();
        var older = room.Add(bare: true).Engine.Rooms;

        var lines = room.Network.Links.Count;
        room[1].Start(GameStartType.Client, "nowhere");
        room.Until(() => errors.Count == 1);
        Assert.Equal(14, room.Network.Links.Count - lines);
        Assert.Equal("Cannot join to this room", errors[0].ErrorMessage);

        older.Connect(new("tr"));
        room.Settle();
        older.Create(
            "old", new() { Properties = new Dictionary<string, object?> { [BaseGameStartHandler.GameVersionPropertyKey] = "0.1" } });
        room[1].Start(GameStartType.Client, "old");
        room.Until(() => errors.Count == 2);
        Assert.Equal(new(true, "Your game version does not match host", true, DifferentVersions: true), errors[1]);

        room.Step(20);
        room[1].Engine.Rooms.Disconnect();
        room.Network.Reachable = false;
        room.Step(20);
        room[1].Start(GameStartType.Master);
        room.Until(() => errors.Count == 3);
        Assert.Equal("Disconnected with cause ServerUnreachable", errors[2].ErrorMessage);
        room.Settle();
        loading.Received(4).CloseLoading();
        Assert.False(room[1].Engine.Rooms.InRoom);
    }

    [Fact]
    public void A_guest_finds_a_world_although_the_network_was_silent_when_he_clicked()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        var code = Host(room[0], room);
        room.Network.Reachable = false;
        room[1].Start(GameStartType.Client, code);
        room.Step(3);
        room.Network.Reachable = true;
        room.Until(() => CratesOf(room[1]) is not null);
        room[1].In(room[1].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[1]));
        room.Settle();
        Assert.Empty(errors);

        room[1].Engine.Rooms.Disconnect();
        room.Network.Reachable = false;
        room[1].Start(GameStartType.Client, code);
        room.Until(() => errors.Count > 0);
        room.Settle();
        Assert.Equal("Disconnected with cause ServerUnreachable", Assert.Single(errors).ErrorMessage);
    }

    /// <summary>An error often causes others.</summary>
    [Fact]
    public void The_first_of_several_errors_is_shown()
    {
        using var room = InMenu(1);
        var errors = Errors(room[0]);
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        foreach (var error in new[] { "first", "second" })
            room[0].In(() => room[0].Global<IGameStartManager>().ExitGame(error));
        room.Until(() => errors.Count > 0);
        Assert.Equal("first", Assert.Single(errors).ErrorMessage);
    }

    [Fact]
    public void A_guest_whom_the_server_refuses_reads_why_and_does_not_try_other_regions()
    {
        using var room = InMenu(2);
        var errors = Errors(room[1]);
        room[1].Global<ILocalizationManager>().TryTranslate("too large", Arg.Any<string>()).Returns("The world is too large.");
        var code = Host(room[0], room);
        room.Conditions.Delay = 0.1;
        room[1].Start(GameStartType.Client, code);
        room.Until(() => room[1].Engine.Rooms.Joining);
        var (line, lines) = (room.Network.Links[^1], room.Network.Links.Count);
        ((IPeer)line).Close("too large");
        room.Until(() => errors.Count > 0);
        room.Settle();
        Assert.Equal(("The world is too large.", lines), (Assert.Single(errors).ErrorMessage, room.Network.Links.Count));
    }
}
