namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>A record of a <see cref="RoomPropertiesMultySync{T}"/>.</summary>
public interface ISyncEntity
{
    /// <summary>In a request to the host: the element with this id is to be removed.</summary>
    bool IsVoid();

    /// <summary>It belongs into the saved copies of the collection.</summary>
    bool IsPrefSave();
}
