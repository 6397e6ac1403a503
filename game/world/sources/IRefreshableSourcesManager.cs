using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Raised at each step of the local player's work on a source.</summary>
public abstract class OnRefreshableSourcesCollectionEvent : BaseEvent;

/// <param name="DurabilityPercent">How much of the work is left, from 1 down to 0.</param>
public readonly record struct OnRefreshableSourcesCollectionEventParameters(RefreshableSourceInfo SourceInfo, float DurabilityPercent);

/// <summary>Raised when the local player has gathered from a source.</summary>
public abstract class OnRefreshableSourcesEvent : BaseEvent;

/// <param name="Items">All items that the source gave, even if they don't fit into the bag.</param>
public readonly record struct OnRefreshableSourcesEventParameters(
    RefreshableSourceInfo SourceInfo, IReadOnlyDictionary<IItemInfo, int> Items);

/// <summary>Lets the player gather from sources that refill, such as trees and bushes.</summary>
public interface IRefreshableSourcesManager
    : IBean,
        IEventController<OnRefreshableSourcesCollectionEvent, OnRefreshableSourcesCollectionEventParameters>,
        IEventController<OnRefreshableSourcesEvent, OnRefreshableSourcesEventParameters>;
