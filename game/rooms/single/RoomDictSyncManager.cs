namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>Shares a dictionary with all players, and reports which values were added, changed or removed by a new version.</summary>
public abstract class RoomDictSyncManager<TDict, TKey, TValue> : RoomPropertiesSyncManager<TDict>
    where TDict : RoomPropertiesSyncDict<TKey, TValue>
    where TKey : notnull
    where TValue : class, IHaveId<TKey>
{
    private bool hasStarted;

    public override void PostResolved()
    {
        base.PostResolved();
        hasStarted = true;
        foreach (var value in GetSyncObject().GetDict().Values.ToArray())
            PostConstruct(value);
    }

    protected sealed override void PropertiesChanged(TDict newSyncObject)
    {
        // The values that exist at the start are reported together at the end of PostResolved.
        if (!hasStarted)
            return;
        var (before, after) = (GetSyncObject().GetDict(), newSyncObject.GetDict());
        foreach (var key in before.Keys.Where(after.ContainsKey).ToArray())
            UpdateExists(after[key], before[key]);
        foreach (var key in before.Keys.Where(key => !after.ContainsKey(key)).ToArray())
            PreDestroy(before[key]);
        foreach (var key in after.Keys.Where(key => !before.ContainsKey(key)).ToArray())
            PostConstruct(after[key]);
    }

    protected abstract void PostConstruct(TValue value);

    protected abstract void PreDestroy(TValue value);

    protected abstract void UpdateExists(TValue newValue, TValue oldValue);
}
