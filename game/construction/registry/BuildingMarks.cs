using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Map;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The marks of buildings on the shared map. Only the host sets them.</summary>
internal sealed class BuildingMarks : ISubBean
{
    [Inject] private readonly IMapManager mapManager = null!;

    private readonly Dictionary<string, MapMark> mapMarks = [];

    /// <summary>Marks that the map has yet to get: the buildings of a saved world are created before the map has started.</summary>
    private readonly List<MapMark> waiting = [];

    public void Add(BuildingInstance building)
    {
        var mark = new MapMark(building);
        mapMarks[building.state.guid] = mark;
        waiting.Add(mark);
    }

    public void Move(string building, Vector3 place)
    {
        if (!mapMarks.TryGetValue(building, out var mark))
            return;
        (mark.worldX, mark.worldZ) = (place.X, place.Z);
        if (!waiting.Contains(mark))
            mapManager.UpdateSyncMark(mark);
    }

    public void Remove(string building)
    {
        if (mapMarks.Remove(building, out var mark) && !waiting.Remove(mark))
            mapManager.RemoveSyncMark(mark);
    }

    /// <summary>Called once a frame: adds waiting marks to the map.</summary>
    public void Publish()
    {
        foreach (var mark in waiting)
            mapManager.AddSyncMark(mark);
        waiting.Clear();
    }
}
