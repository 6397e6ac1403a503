using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The screen that shows a box beside what the player carries, and moves things between them.</summary>
public interface IBoxUIController : IUIController, IItemUIController
{
    void Open(BoxInstance box);

    bool IsActive();

    void Close();

    /// <summary>Opens the screen on the same box again, or goes back to the game.</summary>
    void OpenCloseInventory();

    void DropSelectedItem();

    /// <summary>Puts more of all that it holds into the box.</summary>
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
