using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerPropertiesManager;

/// <summary>The properties that each player publishes to the room. They are found by the player's persistent id.</summary>
public interface IPlayerPropertiesManager : IBean, IEventController<OnPlayerPropertiesUpdateEvent, OnPlayerPropertiesUpdateEventParameters>
{
    /// <summary>Sets a property of the local player. Outside a room, it is sent as soon as the player has joined one.</summary>
    void SetProperty<T>(string key, T value);

    /// <summary>Sets a property of the local player, but only if the room still holds the value that this client knows.</summary>
    void SetPropertySafe<T>(string key, T value);

    /// <summary>A property of a player. Null if the player has no avatar or no such property.</summary>
    T? GetProperty<T>(Guid playerId, string key) where T : class;
}

/// <summary>Raised when properties of a player who has an avatar have changed.</summary>
public abstract class OnPlayerPropertiesUpdateEvent : BaseEvent;

/// <param name="Properties">Only the properties that have changed.</param>
public readonly record struct OnPlayerPropertiesUpdateEventParameters(Guid PlayerId, IReadOnlyDictionary<string, object?> Properties);
