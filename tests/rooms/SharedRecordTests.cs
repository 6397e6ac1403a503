using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using static Drelan.Kesh.Tests.Rooms.SharedWorld;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>Tests how the records of a world are saved, and how guests change them.</summary>
public sealed class SharedRecordTests
{
    [Fact]
    public void An_offline_write_is_reported_inside_the_call_and_saved()
    {
        using var room = InMenu(1);
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        var crates = CratesOf(room[0])!;
        room[0].In(() =>
        {
            crates.Sync.Add(new() { id = "a", apples = 3 }, false);
            Assert.Equal("+a 3", crates.Told[^1]);
            crates.Sync.Add(new() { id = "secret", apples = -1 }, false);
            crates.Sync.Update(new() { id = "a", apples = 4 }, true);
            crates.Take("secret", taken => crates.Told.Add($"taken {taken}"));
        });
        Assert.Equal(["+a 3", "+secret -1", "a 3->4", "-secret -1", "taken True"], crates.Told);

        room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[0]));
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        Assert.Equal(["+a 4"], CratesOf(room[0])!.Told);
    }

    [Fact]
    public void Writes_made_inside_a_callback_take_effect_and_are_saved()
    {
        using var room = InMenu(1);
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        var crates = CratesOf(room[0])!;
        crates.Then["+a 1"] = () => crates.Sync.Remove("c", false);
        crates.Then["+b 1"] = () => crates.Sync.Update(new() { id = "b", apples = 2 }, false);
        crates.Then["-d 1"] = () => crates.Sync.Remove("f", false);
        room[0].In(() =>
        {
            crates.Sync.AddAll("abcdefg".Select(id => new Crate { id = $"{id}", apples = 1 }), false);
            crates.Sync.RemoveAll(["d", "e"], false);
        });
        Assert.Equal(["+a 1", "+b 1", "b 1->2", "+d 1", "+e 1", "+f 1", "+g 1", "-d 1", "-f 1", "-e 1"], crates.Told);
        Assert.Equal(["a 1", "b 2", "g 1"], crates.Sync.GetCache().Values.Select(crate => $"{crate.id} {crate.apples}").Order());

        room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[0]));
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        Assert.Equal(["+a 1", "+b 2", "+g 1"], CratesOf(room[0])!.Told.Order());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_change_of_a_host_is_saved(bool lineBreaks)
    {
        using var room = InMenu(1);
        Host(room[0], room);
        room.Conditions.Delay = 0.1;
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "a", apples = 3 }, false));
        if (lineBreaks)
            room.Network.Links[^1].Break();
        else
            room[0].In(room[0].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[0]));
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        Assert.Equal(["+a 3"], CratesOf(room[0])!.Told);
    }

    [Theory]
    [InlineData("check", false)]
    [InlineData("execute", true)]
    public void A_guest_gets_an_answer_even_if_the_host_throws_an_exception(string doing, bool answer)
    {
        using var room = InMenu(1);
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        var crates = CratesOf(room[0])!;
        var answers = new List<bool>();
        crates.Then[doing] = () => throw new InvalidOperationException(doing);
        room[0].In(() =>
        {
            crates.Sync.Add(new() { id = "a" }, false);
            crates.Take("a", answers.Add);
        });
        Assert.Equal([answer], answers);
        Assert.Equal([doing], room[0].TakeErrors());
    }

    [Fact]
    public void A_record_stored_under_the_id_of_another_is_ignored()
    {
        using var room = InMenu(2);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        room[1].Engine.Rooms.SetRoom([new("crb", new Crate { id = "a", apples = 1 }), new("crc", new Crate { id = "c", apples = 1 })]);
        room.Settle();
        Assert.Equal(["+c 1"], CratesOf(room[0])!.Told);
    }

    [Fact]
    public void Unusable_saved_records_do_not_affect_others()
    {
        using var room = InMenu(1);
        room[0].Global<ICloudPreferenceManager>().SaveValue("crates-cloud", new Dictionary<string, Crate>
        {
            ["a"] = new() { id = "a", apples = 1 }, ["b"] = null!, ["c"] = new() { id = "d", apples = 1 },
        });
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        Assert.Equal(["+a 1"], CratesOf(room[0])!.Told);
        Assert.Equal(["c"], room[0].Global<IPreferenceManager>().LoadValue("crates-cloud-aside", new Dictionary<string, Crate>()).Keys);
    }

    [Fact]
    public void A_guest_changes_records_of_the_host_by_a_request()
    {
        using var room = InMenu(2);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        var (host, guest) = (CratesOf(room[0])!, CratesOf(room[1])!);
        room[0].In(() => host.Sync.AddAll([new() { id = "a", apples = 1 }, new() { id = "b", apples = 1 }], false));
        room.Settle();
        room[1].In(() =>
        {
            guest.Sync.Update(new() { id = "a", apples = 2 }, false);
            guest.Sync.Remove("b", false);
            guest.Sync.Add(new() { id = "own", apples = 1 }, false);
            guest.Sync.Update(new() { id = "own", apples = 2 }, false);
        });
        room.Settle();
        Assert.All([host, guest], crates =>
            Assert.Equal(["a 2", "own 2"], crates.Sync.GetCache().Values.Select(crate => $"{crate.id} {crate.apples}").Order()));
    }

    [Fact]
    public void A_guests_record_is_in_the_hosts_collection_when_its_callback_runs()
    {
        using var room = InMenu(2);
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        var (host, guest) = (CratesOf(room[0])!, CratesOf(room[1])!);
        host.Then["+a 1"] = () => host.Told.Add($"there are {host.Sync.GetCache().Count}");
        room[1].In(() => guest.Sync.Add(new() { id = "a", apples = 1 }, false));
        room.Settle();
        Assert.Equal(["+a 1", "there are 1"], host.Told);
    }

    [Fact]
    public void A_guest_can_write_again_what_the_room_has_refused()
    {
        using var room = InMenu(3);
        var code = Host(room[0], room);
        room[1].Start(GameStartType.Client, code);
        room[2].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is not null && CratesOf(room[2]) is not null);
        var (first, second) = (CratesOf(room[1])!, CratesOf(room[2])!);
        room[1].In(() => first.Sync.Add(new() { id = "a", apples = 1 }, false));
        // Both change the crates at the same moment. As the other friend was faster with one of them, the room takes neither.
        room[2].In(() => second.Sync.AddAll([new() { id = "a", apples = 1 }, new() { id = "b", apples = 1 }], false));
        room.Settle();
        Assert.Equal(["a"], second.Sync.GetLocalCache().Keys);
    }

    [Fact]
    public void A_guest_never_saves_the_hosts_world_as_his_own()
    {
        using var room = InMenu(2);
        var code = Host(room[0], room);
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "friend's", apples = 3 }, false));
        room[1].Start(GameStartType.Client, code);
        room.Until(() => CratesOf(room[1]) is { Told.Count: 1 });
        Assert.Single(room[1].Global<IPreferenceManager>().LoadValue("crates", new Dictionary<string, Crate>()));
        room[1].In(room[1].Global<IGameStartManager>().ExitGame);
        room.Until(() => IsInMenu(room[1]));
        room[1].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[1]) is not null);
        Assert.Empty(CratesOf(room[1])!.Told);
    }
}
