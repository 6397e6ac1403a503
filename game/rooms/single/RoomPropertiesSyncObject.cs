namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// A record that is shared as a whole under one key of the room's table. It is copied for every change, and each version gets a random
/// number by which it is told from others.
/// </summary>
public abstract class RoomPropertiesSyncObject : ICloneable
{
    public long changeRandom;

    public abstract object Clone();

    public RoomPropertiesSyncObject ClonedFrom(RoomPropertiesSyncObject other)
    {
        changeRandom = other.changeRandom;
        return this;
    }

    /// <summary>Marks this object as a new version.</summary>
    public RoomPropertiesSyncObject Changed()
    {
        changeRandom = Random.Shared.Next();
        return this;
    }

    public bool IsChanged(RoomPropertiesSyncObject? newObject) => newObject is not null && newObject.changeRandom != changeRandom;

    /// <summary>Returns a copy that is marked as a new version.</summary>
    public RoomPropertiesSyncObject GetCloned() => ((RoomPropertiesSyncObject)Clone()).Changed();
}
