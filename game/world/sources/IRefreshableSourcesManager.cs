using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Told at each step of the local player's work on a source.</summary>
public abstract class OnRefreshableSourcesCollectionEvent : BaseEvent;

/// <param name="DurabilityPercent">The work that is left, from 1 down to 0.</param>
public readonly record struct OnRefreshableSourcesCollectionEventParameters(RefreshableSourceInfo SourceInfo, float DurabilityPercent);

/// <summary>Told when the local player has gathered from a source.</summary>
public abstract class OnRefreshableSourcesEvent : BaseEvent;

/// <param name="Items">All it gave, whether or not it fits into the bag.</param>
public readonly record struct OnRefreshableSourcesEventParameters(RefreshableSourceInfo SourceInfo, IReadOnlyDictionary<IItemInfo, int> Items);

/// <summary>Lets the player gather from what grows back.</summary>
public interface IRefreshableSourcesManager
    : IBean,
        IEventController<OnRefreshableSourcesCollectionEvent, OnRefreshableSourcesCollectionEventParameters>,
        IEventController<OnRefreshableSourcesEvent, OnRefreshableSourcesEventParameters>;
