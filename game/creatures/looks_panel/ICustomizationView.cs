using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Gallery;

namespace Drelan.Kesh.Mission.Customization;

public interface ICustomizationView : IView
{
    /// <param name="selected">Id of the exhibit that is selected at first.</param>
    void SetupSlots(CustomizationTab tab, IReadOnlyList<Exhibit> exhibits, string? selected);

    /// <summary>Id of the selected exhibit, or null.</summary>
    string? GetSelected();
}
