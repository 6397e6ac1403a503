using System.Numerics;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>A record of a <see cref="RoomPropertiesMultySync{T}"/>.</summary>
public interface ISyncEntity
{
    /// <summary>
    /// Whether this record asks for a removal. In a request to the host, it stands for removing the record with the same id.
    /// </summary>
    bool IsVoid();

    /// <summary>Whether the record is kept in the saved copies of the collection.</summary>
    bool IsPrefSave();

    /// <summary>
    /// Whether all values are possible. Checked for every record that comes from another player or from a save; others are left out.
    /// </summary>
    bool IsSound() => true;

    /// <summary>Where a building, chest or workbench stands; null for all other records.</summary>
    Vector3? BuiltAt => null;

    /// <summary>
    /// Whether the record changes by itself, without being written to the collection, such as a countdown. Only such a record is converted
    /// to text again for every save.
    /// </summary>
    bool RunsOn() => false;

    /// <summary>Lets go of the object that shows the record. Saved records outlive the scene, and must not keep its objects.</summary>
    void Release()
    {
    }
}
