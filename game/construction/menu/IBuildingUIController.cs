using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The build menu, with the plans of all that can be built.</summary>
public interface IBuildingUIController : IBean
{
    /// <summary>Fills the grid with the plans of the current tab.</summary>
    void SetupCraftSlots(bool init);

    IReadOnlyList<BuildingUISlot> GetBuildingsSlots();

    void OnSchemeSelected(BuildingUISlot slot);

    /// <summary>Called when the player has seen a new plan.</summary>
    void NewSchemeExpired(string schemeName);

    /// <summary>Opens the build menu, or closes it when it is open.</summary>
    void OpenCloseCraft();

    void Close();

    void OnTabSelected(BuildingsTab tab);

    BuildingsTab GetCurrentTab();

    /// <summary>Opens the placement screen for taking buildings down.</summary>
    void OpenClearBuildView();

    bool IsDestroyMode();

    bool IsOpen();

    /// <summary>Tag of the selected building, or an empty string.</summary>
    string GetCurrentElementName();
}
