using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>Raised on every client, the writer's included, when entries of the room's table have changed.</summary>
public abstract class OnRoomPropertiesUpdateEvent : BaseEvent;

/// <param name="properties">Only the changed entries, with null for removed ones.</param>
public readonly record struct OnRoomPropertiesUpdateEventParameters(IReadOnlyDictionary<string, object?> properties);
