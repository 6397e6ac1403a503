using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>The menu beside the running game.</summary>
public interface IGameplayMenuView : IView;
