using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The menu of all that can be built.</summary>
public interface IBuildingUIController : IBean
{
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
