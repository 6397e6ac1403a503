using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The menu of all that can be built.</summary>
public interface IBuildingUIController : IBean
{
    /// <summary>Fills the grid anew.</summary>
    void SetupCraftSlots(bool init);

    IReadOnlyList<BuildingUISlot> GetBuildingsSlots();

    void OnSchemeSelected(BuildingUISlot slot);

    /// <summary>The player has seen that it is new.</summary>
    void NewSchemeExpired(string schemeName);

    /// <summary>Opens it, or closes it when it is open.</summary>
    void OpenCloseCraft();

    void Close();

    void OnTabSelected(BuildingsTab tab);

    BuildingsTab GetCurrentTab();

    /// <summary>Goes on to the placement screen, for taking down.</summary>
    void OpenClearBuildView();

    bool IsDestroyMode();

    bool IsOpen();

    /// <summary>Tag of the selected building, or an empty text.</summary>
    string GetCurrentElementName();
}
