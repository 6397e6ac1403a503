namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// A whole record that is shared under one key of the room. It is copied for every change, and a random stamp tells one version
/// from another.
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

    /// <summary>Makes it a new version.</summary>
    public RoomPropertiesSyncObject Changed()
    {
        changeRandom = Random.Shared.Next();
        return this;
    }

    public bool IsChanged(RoomPropertiesSyncObject? newObject) => newObject is not null && newObject.changeRandom != changeRandom;

    /// <summary>A copy that counts as a new version.</summary>
    public RoomPropertiesSyncObject GetCloned() => ((RoomPropertiesSyncObject)Clone()).Changed();
}
