using Drelan.Kesh.Mission.RoomPropertiesManager;
using System.Numerics;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>A guest whose game has been tampered with asks the host for things that no game would ask for.</summary>
public sealed class ImpossibleThingTests
{
    [Fact]
    public void The_host_ignores_requests_for_impossible_items()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
            room[i].OpenItems();
        room.Settle();
        var (host, guest) = (room[0], room[1]);
        host.In(() => host.Bean<IWorkbenchCraftManager>().NewWorkbench(Fire, default, Quaternion.Identity));
        room.Settle();
        var bench = guest.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0];
        var full = bench.Clone();
        for (var i = 0; i < 20_000; i++)
            full.craftQueue.Add(new() { schemeName = CookDish, amount = 1 });
        LootItem Stack(int count) => new() { itemName = Wood, count = count, rotation = Quaternion.Identity };

        Ask(RoomPropPrefix.Workbench, new[] { bench }, new[] { full });
        Ask(RoomPropPrefix.WorldInventory, Array.Empty<LootItem>(), new[] { Stack(-5) });
        Ask(RoomPropPrefix.WorldInventory, Array.Empty<LootItem>(), new[] { Stack(2_000_000_000) });
        Ask(RoomPropPrefix.WorldInventory, Array.Empty<LootItem>(), Enumerable.Range(0, 1000).Select(_ => Stack(1)).ToArray());
        var nowhere = Stack(1);
        nowhere.position = new(float.NaN);
        guest.Engine.Rooms.SetRoom([new(RoomPropPrefix.WorldInventory + nowhere.id, nowhere)]);
        room.Settle();
        Assert.Empty(host.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0].craftQueue);
        Assert.Empty(host.In(() => host.Bean<IWorldInventoryManager>().GetNearLoots()));

        void Ask(string collection, Array expected, Array requested) => guest.Engine.Rooms.RaiseTo(
            NetworkEventCodes.RoomPropertiesSync, new object[] { collection, true, "id", expected, requested, Array.Empty<string>(), true },
            guest.Engine.Rooms.Master!.ActorNumber);
    }

    /// <summary>Split into stacks that a player can carry, they would fill the host's memory.</summary>
    [Fact]
    public void A_chest_with_huge_stacks_leaves_no_more_stacks_on_the_ground_than_it_held()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
            room[i].OpenItems();
        var (host, guest) = (room[0], room[1]);
        host.In(() => host.Bean<IBoxManager>().NewBox(BuildingType.Chest, default, Quaternion.Identity, default));
        room.Settle();
        var boxes = (BoxManager)guest.Bean<IBoxManager>();
        var chest = boxes.All.Single();
        foreach (var (slot, size) in new[] { 2_000_000_000, 100_000, 7 }.Index())
            guest.In(() => boxes.ConcurrentChange(
                [new("") { stackSize = 0, boxId = chest.id, slot = slot }],
                [new() { itemId = Wood, stackSize = size, boxId = chest.id, slot = slot }], null));
        guest.In(() => boxes.ConcurrentChange(chest, new BoxInstance(chest) { deleted = true }, null));
        room.Settle();
        Assert.Equal([7, 100_000], host.In(() => host.Bean<IWorldInventoryManager>().GetNearLoots().Select(stack => stack.count).Order()));
    }
}
