using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>There are no boxes yet. The dead keep what they carry.</summary>
[Singleton]
public sealed class BoxManager : Component, IBoxManager, IAbsent
{
    public string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId) => null;

    public IEnumerable<InventoryItem> GetBoxItems(string boxId) => [];

    public void BoxInteractClick() { }

    public void SummonTomb() { }
}
