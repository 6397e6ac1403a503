using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Its screen is not made yet.</summary>
[Singleton]
public sealed class InventoryUIController : Component, IInventoryUIController, IAbsent
{
    public void OpenCloseInventory() { }

    public void Close() { }
}
