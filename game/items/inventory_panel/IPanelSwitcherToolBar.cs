using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

public enum ToolBarCategory
{
    Emotions = 0,
    Craft = 2,
    Build = 3,
    Inventory = 4,

    /// <summary>No screen: disables all tabs while something is being crafted.</summary>
    LockButtons = 19,
}

/// <summary>The tabs above the screens for inventory, crafting and building.</summary>
public interface IPanelSwitcherToolBar : IView
{
    /// <summary>Whether the tabs are disabled, and the player has to stay on his screen.</summary>
    bool IsLocked { get; }

    /// <summary>Shows the tabs, with this one selected.</summary>
    void ShowToolBar(ToolBarCategory currentCategory);
}
