namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>A record of a <see cref="RoomPropertiesMultySync{T}"/>.</summary>
public interface ISyncEntity
{
    /// <summary>In a request to the host: the element with this id is to be removed.</summary>
    bool IsVoid();

    /// <summary>It belongs into the saved copies of the collection.</summary>
    bool IsPrefSave();

    /// <summary>
    /// Its values are possible ones. Asked of all that comes from other players or from a save: what is not sound is left out.
    /// </summary>
    bool IsSound() => true;

    /// <summary>
    /// It changes by itself, without being written to the collection, as what counts down does. All others are turned into text only
    /// when they are written.
    /// </summary>
    bool RunsOn() => false;
}
