using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What buildings take from the player's bag, and leave on the ground when they are gone.</summary>
internal sealed class BuildingPayment : ISubBean
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;

    /// <summary>Everything can be built for nothing, and is worth nothing.</summary>
    public bool AreFree { get; set; }

    public bool CanPay(IBuildingInfo building)
    {
        if (!AreFree)
            foreach (var (item, needed) in building.GetNeededResources())
                if (inventoryManager.GetItemInventoryCount(item.GetName()) < needed)
                    return false;
        return true;
    }

    /// <summary>Takes it out of the bag. It is for the request that puts the building up.</summary>
    public HandOver? Pay(IBuildingInfo building)
    {
        if (AreFree)
            return null;
        foreach (var (item, needed) in building.GetNeededResources())
            inventoryManager.RemoveInventoryItem(item.GetName(), needed);
        return new() { given = Sums(building) };
    }

    /// <summary>For the request that takes a building down: who is first to do so has its parts lying there.</summary>
    public HandOver? GiveBack(IBuildingInfo building, Vector3 place) => AreFree ? null : new()
    {
        wanted = Sums(building),
        Receive = () => LeaveAt(building, place),
    };

    public void LeaveAt(IBuildingInfo building, Vector3 place)
    {
        foreach (var (item, needed) in building.GetNeededResources())
            worldInventoryManager.AddToTerrain(item, needed, place, Quaternion.Identity);
    }

    private static Dictionary<string, int> Sums(IBuildingInfo building) => building.GetNeededResources()
        .GroupBy(part => part.Item.GetName()).ToDictionary(parts => parts.Key, parts => parts.Sum(part => part.NeededAmount));
}
