using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Mission.UI;

/// <summary>What is seen over the running game.</summary>
public interface ICommonGameView : IView
{
    /// <summary>Where everything in the world offers what can be done with it.</summary>
    InteractMenuController GetInteractMenuController();
}
