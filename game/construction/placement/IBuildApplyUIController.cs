using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The placement screen, where the player puts up the chosen building or takes others down.</summary>
public interface IBuildApplyUIController
    : IPostResolved, IBean, IEventController<OnBuildApplyScreenEvent, OnBuildApplyScreenEventParameters>
{
    /// <summary>Opens the placement screen, or closes it when it is open.</summary>
    /// <param name="selectedBuilding">Tag of the building to place; null for taking buildings down.</param>
    /// <param name="moveBoundaryPost">Whether the existing boundary post is moved.</param>
    void OpenCloseBuildApplyToolbar(string? selectedBuilding, bool moveBoundaryPost);

    void OnBuildApplyScreenClosed();

    void SetCurrentPreviewBuilding(Transform? building);

    /// <summary>The building that is being placed, or null.</summary>
    Transform? GetCurrentPreviewBuilding();

    bool IsViewActive();

    /// <summary>The types of snap points that the current building looks for.</summary>
    IReadOnlyList<AnchorType> GetUsedAnchorTypes();

    /// <summary>Whether the screen was last opened for taking buildings down.</summary>
    bool IsDestroyMode();

    void SendBuildApplyEvent(AnchoredBuilding? building, bool fieldBuilding);
}
