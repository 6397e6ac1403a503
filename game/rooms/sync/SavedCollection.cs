using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The saved copies of a synchronised collection: one on every client, and one that the host saves with his world. Both use the same table,
/// which is updated record by record.
/// </summary>
internal sealed class SavedCollection<T>(
    IPreferenceManager preferences, ICloudPreferenceManager cloud, string? preferenceKey, string? cloudKey)
    where T : class, IHaveId<string>, ISyncEntity
{
    /// <summary>
    /// Key of the mark for a copy that shows another player's world. The player's own world must not start from such a copy.
    /// </summary>
    private readonly string guestKey = $"{preferenceKey}-guest";

    private readonly SavedTable<T> kept = new(element => element.RunsOn());

    /// <summary>
    /// Loads the records of the player's own world. Records that can't be used are saved under another key, and don't affect the others.
    /// </summary>
    public Dictionary<string, T> Load(Predicate<T> isUsable)
    {
        var loaded = new Dictionary<string, T>();
        var unusable = new Dictionary<string, T>();
        foreach (var (id, element) in LoadCloud() ?? LoadPreference() ?? [])
            if (element is not null)
                (element.GetId() == id && element.IsSound() && isUsable(element) ? loaded : unusable).Add(id, element);
        foreach (var (id, element) in loaded)
            Put(id, element);
        if (unusable.Count > 0)
        {
            GameEngine.Current.Log.Warning($"Sets aside {unusable.Count} invalid records of {cloudKey ?? preferenceKey}.");
            preferences.SaveValue($"{cloudKey ?? preferenceKey}-aside", unusable);
        }
        // Save an empty collection too. Without it, the next start would load the client's own copy instead.
        if (cloudKey is not null)
            cloud.SaveValue(cloudKey, kept);
        return loaded;
    }

    /// <param name="element">Null removes the record.</param>
    public void Put(string id, T? element) => kept.Put(id, element?.IsPrefSave() == true ? element : null);

    /// <summary>Tells the saves that the collection has changed.</summary>
    public void Save(bool asHost)
    {
        if (cloudKey is not null)
            cloud.SaveValue(cloudKey, kept);
        if (preferenceKey is null)
            return;
        preferences.SaveValue(preferenceKey, kept);
        if (preferences.LoadValue(guestKey, false) == asHost)
            preferences.SaveValue(guestKey, !asHost);
    }

    private Dictionary<string, T>? LoadCloud() =>
        cloudKey is null ? null : cloud.LoadValue<Dictionary<string, T>?>(cloudKey, null);

    private Dictionary<string, T>? LoadPreference() =>
        preferenceKey is null || preferences.LoadValue(guestKey, false)
            ? null
            : preferences.LoadValue<Dictionary<string, T>?>(preferenceKey, null);
}
