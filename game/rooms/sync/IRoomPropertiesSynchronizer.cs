namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The owner of a <see cref="RoomPropertiesMultySync{T}"/>. Called on every client as the room reports changes; in an offline
/// game, inside the write itself.
/// </summary>
public interface IRoomPropertiesSynchronizer<T>
{
    void PostConstruct(T t);

    /// <param name="t">Its last confirmed value.</param>
    void PreDestroy(T t);

    void UpdateExists(T oldT, T newT);

    /// <summary>On the host: whether a request still meets the world it was made for.</summary>
    /// <param name="ts">What the requester expects to be there; none when it sent nothing.</param>
    bool CheckConcurrentRequest(T[]? ts);

    /// <summary>
    /// On the host, after a yes: applies what was requested, as a rule with
    /// <see cref="RoomPropertiesMultySync{T}.DefaultExecuteRequest"/>.
    /// </summary>
    void ExecuteConcurrentRequest(T[] ts);
}
