using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The screen of what the player carries.</summary>
public interface IInventoryUIController : IBean
{
    /// <summary>Opens it, or closes it when it is open.</summary>
    void OpenCloseInventory();

    void Close();
}
