using System.Numerics;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What is seen while a building gets its place.</summary>
public interface IBuildApplyView : IView
{
    /// <summary>Puts the see-through piece where the player looks.</summary>
    void ShowTemporaryBuilding(string buildingName, bool moveBoundaryPost);

    IReadOnlyList<AnchorType> GetPreviewAnchorTypes();

    /// <summary>Shows what is needed for building; taking down does without.</summary>
    void SetActiveBuildElements(bool value);

    /// <summary>Zero while there is none.</summary>
    Vector3 GetTemporaryBuildingPosition();

    /// <summary>Finds out again whether it can stand there.</summary>
    void RefreshPreview();
}
