using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Not made yet.</summary>
[Singleton]
public sealed class PanelSwitcherToolBar : AbsentView, IPanelSwitcherToolBar;
