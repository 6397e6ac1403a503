namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The owner of a <see cref="RoomPropertiesMultySync{T}"/>. These methods are called on every client when the room reports changes; in an
/// offline game, this happens inside the write.
/// </summary>
public interface IRoomPropertiesSynchronizer<T>
{
    void PostConstruct(T t);

    /// <param name="t">The last confirmed value of the removed record.</param>
    void PreDestroy(T t);

    void UpdateExists(T oldT, T newT);

    /// <summary>
    /// Whether a guest may ask for changes of a record. Called on the host, for the record as it is and for the one that is asked for.
    /// </summary>
    bool MayChange(RoomPlayer guest, T t) => true;

    /// <summary>
    /// Whether a request of a player can be granted. Called on the host, as the world may have changed since the request was made.
    /// </summary>
    /// <param name="ts">The records that the requester expects to exist; null if none were sent.</param>
    bool CheckConcurrentRequest(T[]? ts);

    /// <summary>
    /// Applies a request that was granted, usually by <see cref="RoomPropertiesMultySync{T}.DefaultExecuteRequest"/>. Called on the host.
    /// </summary>
    void ExecuteConcurrentRequest(T[] ts);
}
