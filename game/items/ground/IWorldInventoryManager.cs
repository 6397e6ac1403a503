using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>What lies on the ground, shared by all players of the room. Drops return the ids of their stacks.</summary>
public interface IWorldInventoryManager : IPostResolved, IEventController<OnLootEvent, OnLootEventParameters>
{
    /// <summary>Drops so many there, in stacks as large as one can carry.</summary>
    List<string> Add(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation);

    /// <summary>The same on the ground below or above that place.</summary>
    List<string> AddToTerrain(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation);

    /// <summary>The same under the local player.</summary>
    List<string> AddToTerrain(string itemTypeId, int count);

    List<string> AddAll(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation);

    List<string> AddAllToTerrain(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation);

    /// <summary>Removes these stacks whole.</summary>
    void RemoveAll(IDictionary<string, int> idAndCount);

    /// <summary>Removes everything that lies in the world.</summary>
    void RemoveAll();

    /// <summary>Removes the whole stack, however many it holds.</summary>
    void Remove(string id, int count);

    /// <summary>Lets stacks that lost what they lay on fall to the ground.</summary>
    void ReDropItems(Bounds bounds);

    /// <summary>Takes as many as fit into the inventory, if the host agrees.</summary>
    void Pickup(LootItem lootItem);

    /// <summary>Takes as much of all of them as finds room, if the host agrees.</summary>
    /// <param name="slot">For a single stack: where it goes, if that slot has room for it.</param>
    void Take(IReadOnlyList<LootItem> stacks, int slot = -1);

    LootItem? GetLoot(string id);

    /// <summary>The stacks in the local player's reach, nearest first.</summary>
    List<LootItem> GetNearLoots();

    /// <summary>What lies nearer to the player than that, the nearest first.</summary>
    List<LootItem> GetLootsWithin(float metres);

    /// <summary>Asks the host to change stacks that others may want too. A requested stack of none is removed.</summary>
    void ConcurrentChange(LootItem[] expected, LootItem[] requested, Action<bool>? responseHandler);

    /// <inheritdoc cref="GetLoot"/>
    LootItem? Get(string id);
}
