using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The only door to the room's table, the state that all players share. What is written before there is a room waits for it.
/// </summary>
public interface IRoomPropertiesManager : IBean, IEventController<OnRoomPropertiesUpdateEvent, OnRoomPropertiesUpdateEventParameters>
{
    /// <summary>Writes all entries at once; null removes one. An empty key among them refuses the whole batch.</summary>
    /// <param name="safe">Each only if the room still holds what this client knows; whoever loses is not told.</param>
    void SetAllProperty<T>(IDictionary<string, T> values, bool safe);

    /// <inheritdoc cref="SetAllProperty{T}"/>
    void SetProperty<T>(string key, T value, bool safe);

    /// <summary>The same as a safe write, for one entry of a player's table.</summary>
    void SetCustomPlayerPropertySafe(int actorNum, string key, object? newValue);

    /// <summary>What the room holds, else what waits for a room, else the default.</summary>
    T? GetProperty<T>(string key);

    /// <summary>The room's live table. Only inside a room.</summary>
    IReadOnlyDictionary<string, object?> GetProperties();
}
