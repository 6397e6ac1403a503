using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests;

/// <summary>Keeps values for as long as the test lasts. Share <see cref="Values"/> between two games to play on.</summary>
public sealed class MemoryPreferences : Component, IPreferenceManager, ICloudPreferenceManager
{
    public Dictionary<string, object?> Values { get; set; } = [];

    public void SaveValue<T>(string key, T value) => Values[key] = value;

    public T LoadValue<T>(string key, T defaultValue)
    {
        if (!Values.TryGetValue(key, out var value))
            SaveValue(key, value = defaultValue);
        return (value is ISavedInParts parts ? parts.Value : value) is T found ? found : defaultValue;
    }

    public void SaveSoon() { }

    public void WhenSaved(Action then) => then();

    public void EmergencySave() { }
}
