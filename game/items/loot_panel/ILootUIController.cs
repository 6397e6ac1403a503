using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The panel that shows all items nearby beside the player's inventory.</summary>
public interface ILootUIController : IUIController, IItemUIController
{
    void Open(IList<LootItem> items);

    bool IsActive();

    void OpenCloseInventory();

    void DropSelectedItem();

    void TakeEverything();
}
