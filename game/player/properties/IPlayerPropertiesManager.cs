using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerPropertiesManager;

/// <summary>What each player tells the room about himself, found by his persistent id.</summary>
public interface IPlayerPropertiesManager : IBean, IEventController<OnPlayerPropertiesUpdateEvent, OnPlayerPropertiesUpdateEventParameters>
{
    /// <summary>Writes a property of the local player. Before there is a room, it waits for one.</summary>
    void SetProperty<T>(string key, T value);

    /// <summary>The same, only if the room still holds what this client knows.</summary>
    void SetPropertySafe<T>(string key, T value);

    /// <summary>A property of a player who is there, or null.</summary>
    T? GetProperty<T>(Guid playerId, string key) where T : class;
}

/// <summary>Told when properties of a player who has an avatar changed.</summary>
public abstract class OnPlayerPropertiesUpdateEvent : BaseEvent;

/// <param name="Properties">Only what changed.</param>
public readonly record struct OnPlayerPropertiesUpdateEventParameters(Guid PlayerId, IReadOnlyDictionary<string, object?> Properties);
