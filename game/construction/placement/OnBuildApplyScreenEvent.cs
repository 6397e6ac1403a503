using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

public enum BuildApplyScreenAction
{
    Opened = 0,
    Closed = 1,

    /// <summary>The piece is about to be put up.</summary>
    Apply = 2,
}

/// <summary>Told when the placement screen opens for a building, applies one and closes.</summary>
public abstract class OnBuildApplyScreenEvent : BaseEvent;

/// <param name="AnchorTypes">The snap points that it looks for.</param>
/// <param name="IsFieldBuilding">It stands only on bare ground.</param>
/// <param name="FloorAnchorsOnly">It stands only on floors.</param>
/// <param name="Building">The piece of its template or, for <see cref="BuildApplyScreenAction.Apply"/>, the one shown.</param>
public readonly record struct OnBuildApplyScreenEventParameters(
    BuildApplyScreenAction Action, IReadOnlyList<AnchorType>? AnchorTypes = null, PartType PartType = PartType.None,
    bool IsFieldBuilding = false, bool FloorAnchorsOnly = false, AnchoredBuilding? Building = null);
