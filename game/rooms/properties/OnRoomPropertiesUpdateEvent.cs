using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>Told on every client, the writer's included, when entries of the room's table have changed.</summary>
public abstract class OnRoomPropertiesUpdateEvent : BaseEvent;

/// <param name="properties">Only what changed, with null for what was removed.</param>
public readonly record struct OnRoomPropertiesUpdateEventParameters(IReadOnlyDictionary<string, object?> properties);
