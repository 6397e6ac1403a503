/*
 * Keeps the row of tabs that switches between screens, and marks the tab of the screen that is
 * open. A tab that is switched on runs its Open action, which can call OpenInventory, OpenCraft or
 * OpenBuild here. A screen reports itself through ShowToolBar, as InventoryView does when it
 * opens, and that updates the selected tab without opening the screen again.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Inventory;

/// <param name="Open">Opens the screen of the tab.</param>
public sealed record ToolBarButton(ToolBarCategory Category, Toggle Tab, Action<PanelSwitcherToolBar> Open);

[Singleton]
public sealed class PanelSwitcherToolBar : BaseView, IPanelSwitcherToolBar
{
    [Inject] private readonly IInventoryUIController inventory = null!;
    [Inject] private readonly ICraftUIController craft = null!;
    [Inject] private readonly IBuildingUIController buildings = null!;

    private ToolBarCategory current;

    public IReadOnlyList<ToolBarButton> Buttons { get; set; } = [];

    public bool IsLocked { get; private set; }

    public override void PostResolved()
    {
        base.PostResolved();
        foreach (var button in Buttons)
            button.Tab.Changed = isOn =>
            {
                // A screen that opens selects its own tab, which must not open it again.
                if (isOn && current != button.Category)
                    button.Open(this);
            };
    }

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.Toolbar;

    public override void Close()
    {
        base.Close();
        IsLocked = false;
    }

    public void OpenInventory() => inventory.OpenCloseInventory();

    public void OpenCraft() => craft.OpenCloseCraft(null);

    public void OpenBuild() => buildings.OpenCloseCraft();

    public void ShowToolBar(ToolBarCategory currentCategory)
    {
        if (!IsOpened)
            Open();
        IsLocked = currentCategory == ToolBarCategory.LockButtons;
        foreach (var button in Buttons)
            button.Tab.Interactable = !IsLocked;
        // The LockButtons category disables the tabs but leaves current and the selected tab
        // unchanged.
        if (IsLocked)
            return;
        // Must be set before IsOn below. If that raises Changed, the handler finds current equal
        // to the tab's category and does nothing; with the old value it would open the screen a
        // second time.
        current = currentCategory;
        foreach (var button in Buttons)
            if (button.Category == currentCategory)
                button.Tab.IsOn = true;
    }
}
