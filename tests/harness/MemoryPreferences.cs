using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests;

/// <summary>Preferences that last as long as the test. Two games that share <see cref="Values"/> act like two runs of one game.</summary>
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
