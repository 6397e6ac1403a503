using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>How much is left of a stone that was damaged.</summary>
public struct NotRefreshableSourceState
{
    public int blocksCount;
}

/// <summary>All damaged stones by their ids. Stones only lose blocks, and never get any back.</summary>
[NetworkType(248)]
public sealed class NotRefreshableSourcesState
{
    public Dictionary<int, NotRefreshableSourceState> notRefreshableSources = [];

    /// <summary>Actor number of the player who wrote the record.</summary>
    public int lastChangeActor;

    /// <summary>How many blocks of a stone are left; null for an undamaged stone.</summary>
    public int? BlocksOf(int id) => notRefreshableSources.TryGetValue(id, out var stone) ? stone.blocksCount : null;

    /// <summary>Returns a copy to save or publish, as this record goes on changing.</summary>
    public NotRefreshableSourcesState Copy() =>
        new() { notRefreshableSources = new(notRefreshableSources), lastChangeActor = lastChangeActor };
}
