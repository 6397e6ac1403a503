using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The gallery of pets.</summary>
public interface IPetsPanelView : IView
{
    /// <summary>Closes it and shows the game again.</summary>
    void ClosePanel();
}
