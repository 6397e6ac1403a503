using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

public enum BuildApplyScreenAction
{
    Opened = 0,
    Closed = 1,

    /// <summary>The piece is about to be put up.</summary>
    Apply = 2,
}

/// <summary>Raised when the placement screen opens for a building, puts one up, or closes.</summary>
public abstract class OnBuildApplyScreenEvent : BaseEvent;

/// <param name="AnchorTypes">The types of snap points that the building looks for.</param>
/// <param name="IsFieldBuilding">Whether the building stands only on bare ground.</param>
/// <param name="FloorAnchorsOnly">Whether the building stands only on floors.</param>
/// <param name="Building">The piece of the building's template; for <see cref="BuildApplyScreenAction.Apply"/>, the preview.</param>
public readonly record struct OnBuildApplyScreenEventParameters(
    BuildApplyScreenAction Action, IReadOnlyList<AnchorType>? AnchorTypes = null, PartType PartType = PartType.None,
    bool IsFieldBuilding = false, bool FloorAnchorsOnly = false, AnchoredBuilding? Building = null);
