using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Reads and writes the room's table, the state that all players share. Entries that are written before there is a room are kept, and sent
/// when there is one.
/// </summary>
public interface IRoomPropertiesManager : IBean, IEventController<OnRoomPropertiesUpdateEvent, OnRoomPropertiesUpdateEventParameters>
{
    /// <summary>Writes all entries at once; null removes an entry. If one of the keys is empty, nothing is written.</summary>
    /// <param name="safe">
    /// Writes each entry only if the server still has the value that this client knows. Otherwise the entry is skipped, and no error is
    /// reported.
    /// </param>
    void SetAllProperty<T>(IDictionary<string, T> values, bool safe);

    /// <inheritdoc cref="SetAllProperty{T}"/>
    void SetProperty<T>(string key, T value, bool safe);

    /// <summary>Writes one entry of a player's table, if the server still has the value that this client knows.</summary>
    void SetCustomPlayerPropertySafe(int actorNum, string key, object? newValue);

    /// <summary>The value in the room's table; if there is none, the value that waits for a room; otherwise the default.</summary>
    T? GetProperty<T>(string key);

    /// <summary>The room's table, which stays up to date. Throws outside a room.</summary>
    IReadOnlyDictionary<string, object?> GetProperties();
}
