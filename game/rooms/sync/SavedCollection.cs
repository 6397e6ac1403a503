using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>The saved copies of a synchronised collection: one on every client, and one of the hosted world on its host.</summary>
internal sealed class SavedCollection<T>(
    IPreferenceManager preferences, ICloudPreferenceManager cloud, string? preferenceKey, string? cloudKey)
    where T : class, ISyncEntity
{
    /// <summary>Marks a copy that shows the world of another player, from which no own world may start.</summary>
    private readonly string guestKey = $"{preferenceKey}-guest";

    public Dictionary<string, T> Load()
    {
        var loaded = LoadCloud() ?? LoadPreference() ?? [];
        // Also an empty world is a world: without it, the next start would look for another one.
        if (cloudKey is not null)
            cloud.SaveValue(cloudKey, new Dictionary<string, T>(loaded));
        return loaded;
    }

    public void Save(Dictionary<string, T> confirmed, bool asHost)
    {
        if (preferenceKey is null && cloudKey is null)
            return;
        var copy = confirmed.Where(pair => pair.Value.IsPrefSave()).ToDictionary();
        if (cloudKey is not null)
            cloud.SaveValue(cloudKey, copy);
        if (preferenceKey is null)
            return;
        preferences.SaveValue(preferenceKey, copy);
        if (preferences.LoadValue(guestKey, false) == asHost)
            preferences.SaveValue(guestKey, !asHost);
    }

    private Dictionary<string, T>? LoadCloud() =>
        cloudKey is null ? null : cloud.LoadValue<Dictionary<string, T>?>(cloudKey, null);

    private Dictionary<string, T>? LoadPreference() =>
        preferenceKey is null || preferences.LoadValue(guestKey, false)
            ? null
            : preferences.LoadValue<Dictionary<string, T>>(preferenceKey, []);
}
