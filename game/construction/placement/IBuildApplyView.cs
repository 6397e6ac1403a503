using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The view of the placement screen.</summary>
public interface IBuildApplyView : IView
{
    /// <summary>Shows the preview of a building where the player looks.</summary>
    void ShowTemporaryBuilding(string buildingName, bool moveBoundaryPost);

    IReadOnlyList<AnchorType> GetPreviewAnchorTypes();

    /// <summary>Shows the controls for building (true) or for taking down (false).</summary>
    void SetActiveBuildElements(bool value);

    /// <summary>Tag of the building that the player is placing; empty while he places none.</summary>
    string GetTemporaryBuildingName();

    /// <summary>Position of the preview; zero when there is none.</summary>
    Vector3 GetTemporaryBuildingPosition();

    /// <summary>Checks again whether the preview can stand at its place.</summary>
    void RefreshPreview();
}
