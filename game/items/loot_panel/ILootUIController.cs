using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The panel of all that lies nearby, beside what the player carries.</summary>
public interface ILootUIController : IUIController, IItemUIController
{
    void Open(IList<LootItem> items);

    bool IsActive();

    void OpenCloseInventory();

    void DropSelectedItem();

    void TakeEverything();
}
