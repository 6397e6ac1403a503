using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The items on the ground, shared by all players of the room. Methods that drop items return the ids of the new stacks.</summary>
public interface IWorldInventoryManager : IPostResolved, IEventController<OnLootEvent, OnLootEventParameters>
{
    /// <summary>Drops items at a place, in stacks of the size that a player can carry.</summary>
    List<string> Add(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation);

    /// <summary>Drops items on the ground below a place, or above it if there is none below.</summary>
    List<string> AddToTerrain(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation);

    /// <summary>Drops items on the ground below the local player.</summary>
    List<string> AddToTerrain(string itemTypeId, int count);

    List<string> AddAll(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation);

    List<string> AddAllToTerrain(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation);

    /// <summary>Removes whole stacks by their ids. The counts are ignored.</summary>
    void RemoveAll(IDictionary<string, int> idAndCount);

    /// <summary>Removes all items on the ground.</summary>
    void RemoveAll();

    /// <summary>Removes a whole stack. The count is ignored.</summary>
    void Remove(string id, int count);

    /// <summary>Moves all stacks in an area down to the ground, because what they lay on has gone.</summary>
    void ReDropItems(Bounds bounds);

    /// <summary>Moves all stacks in an area up or down to the ground, because it has changed.</summary>
    void FollowGround(in LandRect area);

    /// <summary>Takes as much of a stack as fits into the inventory, if the host agrees.</summary>
    void Pickup(LootItem lootItem);

    /// <summary>Takes as much of the stacks as fits into the inventory, if the host agrees.</summary>
    /// <param name="slot">For a single stack: the preferred slot in the inventory. Another one is used if it has no room.</param>
    void Take(IReadOnlyList<LootItem> stacks, int slot = -1);

    LootItem? GetLoot(string id);

    /// <summary>The stacks that the local player can reach, nearest first.</summary>
    List<LootItem> GetNearLoots();

    /// <summary>The stacks within a distance of the local player, nearest first.</summary>
    List<LootItem> GetLootsWithin(float metres);

    /// <summary>
    /// Asks the host to change stacks, which it refuses if another player has changed them. Requested stacks with a count of 0 are removed.
    /// </summary>
    void ConcurrentChange(LootItem[] expected, LootItem[] requested, Action<bool>? responseHandler);

    /// <inheritdoc cref="GetLoot"/>
    LootItem? Get(string id);
}
