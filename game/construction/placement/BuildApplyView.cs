using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing can be placed yet.</summary>
[Singleton]
public sealed class BuildApplyView : AbsentView, IBuildApplyView
{
    public void ShowTemporaryBuilding(string buildingName, bool moveBoundaryPost) { }

    public IReadOnlyList<AnchorType> GetPreviewAnchorTypes() => [];

    public void SetActiveBuildElements(bool value) { }

    public Vector3 GetTemporaryBuildingPosition() => default;

    public void RefreshPreview() { }
}
