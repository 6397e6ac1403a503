using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Raised at each step of the local player's work on a stone.</summary>
public abstract class OnNotRefreshableSourcesCollectionEvent : BaseEvent;

/// <param name="DurabilityPercent">How much of the work on the current block is left, from 1 down to 0.</param>
public readonly record struct OnNotRefreshableSourcesCollectionEventParameters(
    INotRefreshableSourceInfo SourceInfo, float DurabilityPercent);

/// <summary>Raised for each block that the local player breaks.</summary>
public abstract class OnNotRefreshableSourcesEvent : BaseEvent;

public readonly record struct OnNotRefreshableSourcesEventParameters(INotRefreshableSourceInfo SourceInfo);

/// <summary>Lets the player break stones, block by block.</summary>
public interface INotRefreshableSourcesManager
    : IBean,
        IEventController<OnNotRefreshableSourcesCollectionEvent, OnNotRefreshableSourcesCollectionEventParameters>,
        IEventController<OnNotRefreshableSourcesEvent, OnNotRefreshableSourcesEventParameters>
{
    /// <summary>Called by every stone, and every look of a stone, when it starts.</summary>
    void RegisterSource(NotRefreshableSource source);

    void OnSourceDestroy(NotRefreshableSource source);
}
