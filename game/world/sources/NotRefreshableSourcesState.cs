using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>What is left of a stone that was worked on.</summary>
public struct NotRefreshableSourceState
{
    public int blocksCount;
}

/// <summary>All stones that are no longer whole, by their ids. Stones only ever lose blocks.</summary>
[NetworkType(248)]
public sealed class NotRefreshableSourcesState
{
    public Dictionary<int, NotRefreshableSourceState> notRefreshableSources = [];

    /// <summary>Who wrote it.</summary>
    public int lastChangeActor;

    /// <summary>The blocks that are left, or none for a whole stone.</summary>
    public int? BlocksOf(int id) => notRefreshableSources.TryGetValue(id, out var stone) ? stone.blocksCount : null;

    /// <summary>A copy to hand out: this one goes on changing.</summary>
    public NotRefreshableSourcesState Copy() => new() { notRefreshableSources = new(notRefreshableSources), lastChangeActor = lastChangeActor };
}
