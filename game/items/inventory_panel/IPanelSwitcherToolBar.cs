using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The tabs above the screens for things, crafting and building.</summary>
public interface IPanelSwitcherToolBar : IView;
