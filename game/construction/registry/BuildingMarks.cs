/*
 * Remembers the map mark of each added building by guid, so that a later move or removal hands the
 * map manager the same mark object.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Map;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The marks of buildings on the shared map. Only the host sets them.</summary>
internal sealed class BuildingMarks : ISubBean
{
    [Inject] private readonly IMapManager mapManager = null!;

    private readonly Dictionary<string, MapMark> mapMarks = [];

    public void Add(BuildingInstance building)
    {
        var mark = new MapMark(building);
        mapMarks[building.state.guid] = mark;
        mapManager.AddSyncMark(mark);
    }

    /// <summary>
    /// Takes only X and Z from the place and drops the height; an id without a mark changes
    /// nothing.
    /// </summary>
    public void Move(string building, Vector3 place)
    {
        if (!mapMarks.TryGetValue(building, out var mark))
            return;
        (mark.worldX, mark.worldZ) = (place.X, place.Z);
        mapManager.UpdateSyncMark(mark);
    }

    public void Remove(string building)
    {
        // Forgets the mark as it is found, so a repeated call does nothing.
        if (mapMarks.Remove(building, out var mark))
            mapManager.RemoveSyncMark(mark);
    }
}
