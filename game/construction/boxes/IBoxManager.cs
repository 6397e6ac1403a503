using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Chests, and the tombs that hold what a dead player had.</summary>
public interface IBoxManager : IBean
{
    /// <summary>Makes a tomb with copies of everything; returns its id, or null when there is nothing to put into it.</summary>
    /// <param name="ownerId">Empty for the local player.</param>
    string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId);

    IEnumerable<InventoryItem> GetBoxItems(string boxId);

    /// <summary>Opens the nearest box that is no tomb of the local player.</summary>
    void BoxInteractClick();

    /// <summary>Brings the local player's tombs to where he stands.</summary>
    void SummonTomb();
}
