using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The screen that shows a box beside the player's bag, and moves items between them.</summary>
public interface IBoxUIController : IUIController, IItemUIController
{
    void Open(BoxInstance box);

    bool IsActive();

    void Close();

    /// <summary>Closes the screen and goes back to the game, or opens it again on the last box.</summary>
    void OpenCloseInventory();

    void DropSelectedItem();

    /// <summary>Puts in all items of the kinds that the box holds already.</summary>
    void AddSimilarItems();

    void AddUpEverything();

    void TakeEverything();

    /// <summary>Makes the chest larger, for gems.</summary>
    void UpgradeButtonClick();

    bool CanBeUpgraded();

    bool UpgradeAvailable();

    int GetBoxSize();

    /// <summary>The next level of the chest.</summary>
    BoxLevelInfo GetBoxLevelInfo();
}
