using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The placement screen: where a chosen building gets its place, and others are taken down.</summary>
public interface IBuildApplyUIController
    : IPostResolved, IBean, IEventController<OnBuildApplyScreenEvent, OnBuildApplyScreenEventParameters>
{
    /// <summary>Opens it, or closes it when it is open.</summary>
    /// <param name="selectedBuilding">Its tag; none for taking down.</param>
    /// <param name="moveBoundaryPost">The post that stands gets a new place.</param>
    void OpenCloseBuildApplyToolbar(string? selectedBuilding, bool moveBoundaryPost);

    void OnBuildApplyScreenClosed();

    void SetCurrentPreviewBuilding(Transform? building);

    /// <summary>What is being placed.</summary>
    Transform? GetCurrentPreviewBuilding();

    bool IsViewActive();

    /// <summary>The snap points that the current building looks for.</summary>
    IReadOnlyList<AnchorType> GetUsedAnchorTypes();

    /// <summary>It was last opened for taking down.</summary>
    bool IsDestroyMode();

    void SendBuildApplyEvent(AnchoredBuilding? building, bool fieldBuilding);
}
