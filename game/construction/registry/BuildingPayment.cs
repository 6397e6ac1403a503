using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Takes the cost of buildings from the player's bag, and drops the items when a building is taken down.</summary>
internal sealed class BuildingPayment : ISubBean
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;

    /// <summary>Whether buildings cost nothing, and give nothing back.</summary>
    public bool AreFree { get; set; }

    public bool CanPay(IBuildingInfo building)
    {
        if (!AreFree)
            foreach (var (item, needed) in building.GetNeededResources())
                if (inventoryManager.GetItemInventoryCount(item.GetName()) < needed)
                    return false;
        return true;
    }

    /// <summary>Takes the cost out of the bag. Returns it for the request that puts the building up.</summary>
    public HandOver? Pay(IBuildingInfo building)
    {
        if (AreFree)
            return null;
        foreach (var (item, needed) in building.GetNeededResources())
            inventoryManager.RemoveInventoryItem(item.GetName(), needed);
        return new() { given = Sums(building) };
    }

    /// <summary>
    /// Returns what a request to take down a building gives back. If several players send one, only the first gets the items dropped.
    /// </summary>
    public HandOver? GiveBack(IBuildingInfo building, Vector3 place) => AreFree ? null : new()
    {
        wanted = Sums(building),
        Receive = () => LeaveAt(building, place),
    };

    private void LeaveAt(IBuildingInfo building, Vector3 place)
    {
        foreach (var (item, needed) in building.GetNeededResources())
            worldInventoryManager.AddToTerrain(item, needed, place, Quaternion.Identity);
    }

    private static Dictionary<string, int> Sums(IBuildingInfo building) => building.GetNeededResources()
        .GroupBy(part => part.Item.GetName()).ToDictionary(parts => parts.Key, parts => parts.Sum(part => part.NeededAmount));
}
