using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The panel on which the player chooses a pet.</summary>
public interface IPetsPanelView : IView
{
    /// <summary>Selects a pet and shows it large.</summary>
    void SelectPet(string nameId);

    /// <summary>Closes the panel and shows the game's screen again.</summary>
    void ClosePanel();
}
