using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Tests.Items;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Rooms.SharedWorld;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>The server has no space for what a host shares. He goes on with his own world all the same.</summary>
public sealed class FullServerTests
{
    [Fact]
    public void A_host_keeps_his_world_if_a_full_server_refuses_it()
    {
        using var room = TestRoom.Apart(1, Prepare, new() { RoomEntries = 0 });
        room.Until(() => IsInMenu(room[0]));
        room[0].Start(GameStartType.Offline);
        room.Until(() => CratesOf(room[0]) is not null);
        room[0].In(() => CratesOf(room[0])!.Sync.Add(new() { id = "a", apples = 3 }, false));
        room[0].In(room[0].Global<IChangeModeManager>().CreateOnline);
        room.Until(() => CratesOf(room[0]) is not null && !room[0].Engine.Rooms.OfflineMode);
        room.Settle();
        Assert.Equal(["+a 3"], CratesOf(room[0])!.Told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_host_keeps_what_he_changes_while_the_server_is_full(bool safe)
    {
        using var room = TestRoom.Apart(2, Prepare, new() { TotalBytes = 50_000 });
        room.Until(() => IsInMenu(room[0]) && IsInMenu(room[1]));
        Host(room[0], room);
        var crates = CratesOf(room[0])!;
        room[0].In(() => crates.Sync.AddAll([new() { id = "a", apples = 3 }, new() { id = "b", apples = 1 }], false));
        Host(room[1], room);
        room[1].Engine.Rooms.SetRoom([new("large", new byte[60_000])]);
        room.Settle();
        crates.Told.Clear();

        Change(() => crates.Sync.Update(new() { id = "a", apples = 4 }, safe));
        Change(() => crates.Sync.Update(new() { id = "a", apples = 5 }, safe));
        Change(() => crates.Sync.DefaultExecuteRequest([new() { id = "b", isVoid = true }, new() { id = "c", apples = 2 }]));
        Assert.Equal(["a 3->4", "a 4->5", "-b 1", "+c 2"], crates.Told);
        room[0].In(() => crates.Sync.Update(new() { id = "c", apples = 6 }, safe));
        room[0].In(() => crates.Sync.Update(new() { id = "c", apples = 7 }, false));
        room.Settle();
        Assert.Equal(["c 2->6", "c 6->7"], crates.Told[4..]);

        room[0].In(room[0].Global<IChangeModeManager>().CreateOffline);
        room.Until(() => CratesOf(room[0]) is { } now && now != crates);
        Assert.Equal(["+a 5", "+c 7"], CratesOf(room[0])!.Told.Order());

        void Change(Action change)
        {
            room[0].In(change);
            room.Settle();
        }
    }

    [Fact]
    public void Friends_see_what_the_host_has_changed_once_the_server_has_space_again()
    {
        using var room = TestRoom.Apart(3, Prepare, new() { TotalBytes = 50_000 });
        room.Until(() => Enumerable.Range(0, 3).All(i => IsInMenu(room[i])));
        room[1].Start(GameStartType.Client, Host(room[0], room));
        room.Until(() => CratesOf(room[1]) is not null);
        Host(room[2], room);
        var (host, guest) = (CratesOf(room[0])!, CratesOf(room[1])!);
        room[0].In(() => host.Sync.AddAll([new() { id = "a", apples = 3 }, new() { id = "b", apples = 1 }], false));
        Fill(new byte[60_000]);
        var more = Enumerable.Range(0, 50).Select(i => new Crate { id = $"{i}" });
        room[0].In(() => host.Sync.DefaultExecuteRequest([new() { id = "a", apples = 4 }, new() { id = "b", isVoid = true }, .. more]));
        room.Settle();
        Assert.Equal(["+a 3", "+b 1"], guest.Told);
        var told = host.Told.ToArray();
        Fill(null);
        room.Until(() => Seen(guest).SequenceEqual(Seen(host)));
        Assert.Equal(told, host.Told);

        static IEnumerable<string> Seen(Crates crates) =>
            crates.Sync.GetCache().Values.Select(crate => $"{crate.id} {crate.apples}").Order();

        void Fill(byte[]? large)
        {
            room[2].Engine.Rooms.SetRoom([new("large", large)]);
            room.Settle();
        }
    }

    [Fact]
    public void An_entry_that_is_too_large_does_not_hold_up_the_others()
    {
        using var room = TestRoom.Start(2, limits: new() { RoomBytes = 20_000 });
        var (host, guest) = (room[0].Engine.Rooms, room[1].Engine.Rooms);
        foreach (var (key, size) in new[] { ("first", 19_000), ("a", 2000), ("b", 2000), ("large", 30_000) })
        {
            host.SetRoom([new(key, new byte[size])]);
            room.Settle();
        }
        Assert.Equal(["first"], guest.CurrentRoom!.Properties.Keys);
        host.SetRoom([new("first", null)]);
        room.Until(() => guest.CurrentRoom!.Properties.Keys.Order().SequenceEqual(["a", "b"]), seconds: 150);
    }

    [Fact]
    public void Friends_can_meet_on_a_full_server_and_the_host_is_told_once_that_they_may_not_see_all()
    {
        using var room = TestRoom.Apart(0, GameContent.AddTo, new() { RoomEntries = 0 });
        var host = new Companion(room);
        var code = host.Host();
        host.Until(() => IsTold(), "The host is told");
        host.Until(() => !IsTold(), "The text fades");
        var guest = new Companion(room);
        guest.Visit(code);
        room.Until(() => Friends.Seen(host.Game, guest.Game) is not null && Friends.Seen(guest.Game, host.Game) is not null);
        Assert.False(IsTold());
        guest.Game.In(() => guest.Bag.EquipItem(guest.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.StoneAxe)!));
        room.Settle();
        Assert.Contains("Axe", Assert.Single(guest.Avatar!.PlayerClothes.RightHand!.Children).Name);
        Assert.DoesNotContain("The server is full.", guest.Read());

        bool IsTold() => host.Read().Contains("The server is full.");
    }

    [Fact]
    public void A_guest_who_dies_on_a_full_server_still_has_everything_in_its_place()
    {
        using var room = TestRoom.Start(2, limits: new() { RoomEntries = 0 });
        var (host, guest) = (room[0].OpenItems(), room[1].OpenItems());
        var bag = guest.Bean<IInventoryManager>();
        guest.In(() =>
        {
            foreach (var (tab, item) in new[] { (1, ItemsWorld.Maul), (2, ItemsWorld.Axe), (0, ItemsWorld.Axe), (0, ItemsWorld.Shield) })
            {
                bag.TakeWeapon(tab);
                bag.EquipItem(ItemsWorld.Item(item));
            }
            bag.AddToInventory(ItemsWorld.Wood, 20 * bag.GetInventorySize(), default);
        });
        var before = Things();
        guest.In(bag.DropTomb);
        Assert.Equal(0, guest.In(() => bag.GetItemInventoryCount(ItemsWorld.Wood)));
        room.Settle();
        Assert.Equal(before, Things());
        Assert.Empty(host.In(host.Bean<IWorldInventoryManager>().GetNearLoots));

        IEnumerable<string?> Things() => guest.In(() => bag.GetEquippedItemNames().Order()
            .Concat(Enumerable.Range(0, 3).Select(tab => bag.GetTabWeapon(tab)?.GetName()))
            .Append($"{bag.GetCurrentWeaponTab()} {bag.GetItemInventoryCount(ItemsWorld.Wood)}").ToArray());
    }

    [Fact]
    public void A_guest_gets_his_things_back_from_a_tomb_that_was_empty_while_the_server_was_full()
    {
        using var room = TestRoom.Start(3, limits: new() { TotalBytes = 50_000 });
        var (host, guest) = (room[0].OpenItems(), room[1].OpenItems());
        room.Settle();
        guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(ItemsWorld.Wood, 7, default));
        room.Conditions.Delay = 0.2;
        guest.In(guest.Bean<IInventoryManager>().DropTomb);
        room.Step(6);
        // The server still has the tomb, but no longer its contents.
        Fill(new byte[60_000]);
        Assert.Empty(ContentOf(Tomb()));
        Fill(null);
        Open();
        Assert.Equal(7, ContentOf(Tomb()).Single(item => item.itemId == ItemsWorld.Wood).stackSize);
        Open();
        Assert.Equal(7, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(ItemsWorld.Wood)));
        Assert.Empty(host.In(() => ((BoxManager)host.Bean<IBoxManager>()).All));

        void Fill(byte[]? large)
        {
            room[2].In(() => room[2].Engine.Rooms.SetRoom([new("large", large)]));
            room.Step(60);
        }

        void Open()
        {
            guest.In(() => guest.Bean<IBoxManager>().Open(Tomb()));
            room.Step(60);
        }

        BoxInstance Tomb() => guest.In(() => Assert.Single(guest.Bean<IBoxManager>().GetMyTombsWithPrices().Keys));

        InventoryItem[] ContentOf(BoxInstance tomb) => guest.In(() => guest.Bean<IBoxManager>().GetBoxItems(tomb.id).ToArray());
    }
}
