namespace Drelan.Kesh.Mission.RoomPropertiesManager;

public class RoomPropertiesSyncIntDict<TValue> : RoomPropertiesSyncDict<int, TValue> where TValue : class, IHaveId<int>
{
    public static RoomPropertiesSyncIntDict<TValue> GetDefault(int startId)
    {
        var empty = new RoomPropertiesSyncIntDict<TValue>();
        empty.SetNextId(startId);
        return empty;
    }

    public override int NextId() => GetNextId() + 1;

    public override object Clone() => new RoomPropertiesSyncIntDict<TValue>().ClonedFrom(this);
}
