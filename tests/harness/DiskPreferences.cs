using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests;

/// <summary>
/// Preferences of a game that can be killed. <see cref="Disk"/> holds what would be on the disk at that moment: give it to the
/// next game to continue.
/// </summary>
public sealed class DiskPreferences : Component, IPreferenceManager
{
    /// <summary>Seconds between two writes.</summary>
    private const float Period = 30;

    [Inject] private readonly IJSONSerializer serializer = null!;

    private readonly Dictionary<string, object?> cache = [];
    private readonly HashSet<string> changes = [];
    private readonly Queue<(int Write, Action Then)> waiting = new();
    private KeyValuePair<string, string>[]? writing;
    private float due = Period;
    private int framesLeft;
    private int begun;
    private int ended;

    public Dictionary<string, string> Disk { get; set; } = [];

    /// <summary>Frames that a write takes. If the game is killed meanwhile, nothing of that write is on the disk.</summary>
    public int Slowness { get; set; }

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

    public void WhenSaved(Action then)
    {
        var write = due <= 0 && changes.Count > 0 ? begun + 1 : begun;
        if (waiting.Count == 0 && ended == write)
            then();
        else
            waiting.Enqueue((write, then));
    }

    public void EmergencySave()
    {
        Finish();
        Begin();
        Finish();
    }

    protected override void OnLateUpdate()
    {
        due -= Engine.Clock.Delta;
        if (writing is not null && framesLeft-- > 0)
            return;
        Finish();
        if (due <= 0)
            Begin();
        while (waiting.TryPeek(out var first) && first.Write <= ended)
            waiting.Dequeue().Then();
    }

    private void Begin()
    {
        writing = [.. changes.Select(key =>
            KeyValuePair.Create(key, cache[key] is ISavedInParts parts ? parts.Capture().Value : serializer.Serialize(cache[key])))];
        changes.Clear();
        due = Period;
        framesLeft = Slowness;
        begun++;
    }

    private void Finish()
    {
        foreach (var (key, text) in writing ?? [])
            Disk[key] = text;
        writing = null;
        ended = begun;
    }
}
