using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing can be built yet.</summary>
[Singleton]
public sealed class BuildingUIController : Component, IBuildingUIController, IAbsent
{
    public void OpenCloseCraft() { }

    public void Close() { }

    public void OnTabSelected(BuildingsTab tab) { }

    public BuildingsTab GetCurrentTab() => BuildingsTab.General;

    public void OpenClearBuildView() { }

    public bool IsDestroyMode() => false;

    public bool IsOpen() => false;

    public string GetCurrentElementName() => "";
}
