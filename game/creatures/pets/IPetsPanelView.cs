using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The gallery of pets.</summary>
public interface IPetsPanelView : IView
{
    /// <summary>Shows a pet large.</summary>
    void SelectPet(string nameId);

    /// <summary>Closes it and shows the game again.</summary>
    void ClosePanel();
}
