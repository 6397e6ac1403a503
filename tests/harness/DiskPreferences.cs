using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests;

/// <summary>
/// Preferences of a game that can be killed: <see cref="Disk"/> holds what would be on the disk at that moment. Give it to the next
/// game, and the player is back.
/// </summary>
public sealed class DiskPreferences : Component, IPreferenceManager
{
    /// <summary>Seconds between two writes.</summary>
    private const float Period = 30;

    [Inject] private readonly IJSONSerializer serializer = null!;

    private readonly Dictionary<string, object?> cache = [];
    private readonly HashSet<string> changes = [];
    private float due = Period;

    public Dictionary<string, string> Disk { get; set; } = [];

    public void SaveValue<T>(string key, T value)
    {
        cache[key] = value;
        changes.Add(key);
    }

    public T LoadValue<T>(string key, T defaultValue)
    {
        if (!cache.ContainsKey(key) && Disk.TryGetValue(key, out var text))
            cache[key] = serializer.Deserialize(text);
        var held = cache.GetValueOrDefault(key);
        if ((held is ISavedInParts parts ? parts.Value : held) is T value)
            return value;
        SaveValue(key, defaultValue);
        return defaultValue;
    }

    public void SaveSoon() => due = 0;

    public void EmergencySave()
    {
        foreach (var key in changes)
            Disk[key] = cache[key] is ISavedInParts parts ? parts.Capture().Value : serializer.Serialize(cache[key]);
        changes.Clear();
        due = Period;
    }

    protected override void OnLateUpdate()
    {
        if ((due -= Engine.Clock.Delta) <= 0)
            EmergencySave();
    }
}
