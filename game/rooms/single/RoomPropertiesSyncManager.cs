using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Shares one record under one key of the room's table. The host loads and publishes the record; all players follow its changes.
/// </summary>
public abstract class RoomPropertiesSyncManager<T> : Component, IPostResolved where T : RoomPropertiesSyncObject
{
    [Inject] protected readonly BindwellContext context = null!;
    [Inject] protected readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] protected readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] protected readonly IPreferenceManager preferenceManager = null!;

    private T syncObject = null!;

    public virtual void PostResolved()
    {
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(OnRoomPropertiesUpdate, EventContextType.Scene);
        var candidate = FindSaved();
        SetSyncObject(GetDefaultObject());
        if (candidate is not null)
        {
            PropertiesChanged(candidate);
            SetSyncObject(candidate);
        }
        else if (Engine.Rooms.IsMaster)
            Save(null);
    }

    public T GetSyncObject() => syncObject;

    public void SetSyncObject(T o) => syncObject = o is ISubBean ? context.InjectDependenciesTo(o) : o;

    /// <summary>Publishes a new version of the record, and saves it if the subclass wants that.</summary>
    /// <param name="o">Null publishes a copy of the current record.</param>
    public void Save(T? o)
    {
        o ??= (T)syncObject.Clone();
        roomPropertiesManager.SetProperty(GetPropertyKey(), o, false);
        if (IsCloudSave())
            cloudPreferenceManager.SaveValue(GetPropertyKey(), o);
        if (IsPreferenceSave())
            preferenceManager.SaveValue(GetPropertyKey(), o);
    }

    /// <summary>Called when another version has arrived. <see cref="GetSyncObject"/> still returns the old one.</summary>
    protected abstract void PropertiesChanged(T newSyncObject);

    protected abstract string GetPropertyKey();

    protected abstract T GetDefaultObject();

    protected abstract bool IsPreferenceSave();

    protected abstract bool IsCloudSave();

    private T? FindSaved()
    {
        if (!Engine.Rooms.IsMaster)
            return roomPropertiesManager.GetProperty<T>(GetPropertyKey());
        if (IsCloudSave())
            return cloudPreferenceManager.LoadValue<T?>(GetPropertyKey(), null);
        return IsPreferenceSave() ? preferenceManager.LoadValue<T?>(GetPropertyKey(), null) : null;
    }

    private void OnRoomPropertiesUpdate(OnRoomPropertiesUpdateEventParameters parameters)
    {
        if (!parameters.properties.TryGetValue(GetPropertyKey(), out var value) || value is not T reported)
            return;
        if (syncObject.IsChanged(reported))
            PropertiesChanged(reported);
        SetSyncObject(reported);
    }
}
