using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The saved copies of a synchronised collection: one on every client, and one of the hosted world on its host. Both are one table,
/// kept up to date record by record, that the store reads when it writes.
/// </summary>
internal sealed class SavedCollection<T>(
    IPreferenceManager preferences, ICloudPreferenceManager cloud, string? preferenceKey, string? cloudKey)
    where T : class, IHaveId<string>, ISyncEntity
{
    /// <summary>Marks a copy that shows the world of another player, from which no own world may start.</summary>
    private readonly string guestKey = $"{preferenceKey}-guest";

    private readonly SavedTable<T> kept = new(element => element.RunsOn());

    /// <summary>What the player's own world holds. A record that is none, or can't be used, is put aside and costs no other.</summary>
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
            GameEngine.Current.Log.Warning($"{unusable.Count} saved records of {cloudKey ?? preferenceKey} can't be used. They are put aside.");
            preferences.SaveValue($"{cloudKey ?? preferenceKey}-aside", unusable);
        }
        // Also an empty world is a world: without it, the next start would look for another one.
        if (cloudKey is not null)
            cloud.SaveValue(cloudKey, kept);
        return loaded;
    }

    /// <param name="element">Null removes it.</param>
    public void Put(string id, T? element) => kept.Put(id, element?.IsPrefSave() == true ? element : null);

    /// <summary>Lets the store know that something has changed.</summary>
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
