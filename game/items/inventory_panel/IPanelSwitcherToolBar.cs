using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

public enum ToolBarCategory
{
    Emotions = 0,
    Craft = 2,
    Build = 3,
    Inventory = 4,

    /// <summary>No screen: nothing can be chosen while something is being made.</summary>
    LockButtons = 19,
}

/// <summary>The tabs above the screens for belongings, crafting and building.</summary>
public interface IPanelSwitcherToolBar : IView
{
    /// <summary>Opens the tabs with this one in front.</summary>
    void ShowToolBar(ToolBarCategory currentCategory);
}
