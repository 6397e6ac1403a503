using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>
/// Holds all values in memory. What changed is turned into text here and enciphered and written by a thread of its own,
/// strictly in order: a later write can never be overtaken by an earlier one.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IMainThreadExecutor), typeof(ISerializationKeyBuilder), typeof(IJSONSerializer), typeof(ICryptographyManager))]
public sealed class PreferenceManager : Component, IPreferenceManager, IPostResolved
{
    /// <summary>Seconds between two writes.</summary>
    private const float SerializationCountdown = 30;

    [Inject] private readonly IJSONSerializer serializer = null!;
    [Inject] private readonly IMainThreadExecutor mainThreadExecutor = null!;
    [Inject] private readonly ISerializationKeyBuilder serializationKeyBuilder = null!;
    [Inject] private readonly ICryptographyManager cryptoManager = null!;

    private readonly Dictionary<string, object?> cache = [];
    private readonly HashSet<string> changes = [];
    private readonly HashSet<ISavedInParts> unprepared = [];
    private readonly SlowUpdateProc serializationUpdateProc;

    /// <summary>What waits for the disk, each with the write that it waits for.</summary>
    private readonly Queue<(int Write, Action Then)> waiting = new();

    private WorkingThreadExecuter? workingThreadExecuter;
    private PreferenceFiles? files;
    private int writtenKeyCount;
    private bool isDue;

    /// <summary>Number of the latest write, and of the latest that has ended.</summary>
    private int begun;
    private volatile int ended;

    public PreferenceManager() => serializationUpdateProc = new(SaveSoon, SerializationCountdown);

    private string KeyListKey => serializationKeyBuilder.BuildKey(serializationKeyBuilder.GetSerializationPostfix());

    public void PostResolved()
    {
        var store = Engine.Module<SaveStore>();
        files = new(store, cryptoManager);
        // Deciphering and reading a long player's saves is work for all cores.
        foreach (var (key, value) in PullKeys(files).AsParallel().AsOrdered().Select(key => (key, Pull(files, key))).ToList())
            cache[key] = value;
        workingThreadExecuter = new();
        Engine.Quitting += EmergencySave;
        store.Closing += Close;
    }

    public void SaveValue<T>(string key, T value)
    {
        cache[key] = value;
        changes.Add(key);
        if (value is ISavedInParts parts)
            unprepared.Add(parts);
    }

    public T LoadValue<T>(string key, T defaultValue)
    {
        if (!cache.TryGetValue(key, out var value) || value is null)
        {
            SaveValue(key, defaultValue);
            return defaultValue;
        }
        if (value is ISavedInParts parts)
            value = parts.Value;
        var expected = typeof(T).IsValueType ? Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T) : defaultValue?.GetType();
        return value is T found && (expected is null || expected == value.GetType()) ? found : defaultValue;
    }

    public void SaveSoon() => isDue = true;

    public void WhenSaved(Action then)
    {
        var write = isDue && changes.Count > 0 ? begun + 1 : begun;
        // Without a disk, there is nothing to wait for.
        if ((waiting.Count == 0 && ended == write) || Engine.Module<SaveStore>().Path is null)
            then();
        else
            waiting.Enqueue((write, then));
    }

    public void EmergencySave()
    {
        PushData();
        workingThreadExecuter?.Finish();
    }

    protected override void OnUpdate()
    {
        serializationUpdateProc.ProceedOnFixedUpdate();
        if (unprepared.Count > 0)
            unprepared.RemoveWhere(static parts => parts.Prepare());
        while (waiting.TryPeek(out var first) && first.Write <= ended)
            Engine.Log.Guard(this, waiting.Dequeue().Then);
    }

    protected override void OnLateUpdate()
    {
        // One write at a time: on a slow disk, the next one takes all that has come together meanwhile.
        if (isDue && ended == begun)
            PushData();
    }

    protected override void OnDestroyed()
    {
        // When the game ends, others that are destroyed later may still save.
        if (Engine.Running)
            Close();
    }

    private void Close()
    {
        Engine.Quitting -= EmergencySave;
        Engine.Module<SaveStore>().Closing -= Close;
        PushData();
        workingThreadExecuter?.Dispose();
        workingThreadExecuter = null;
    }

    private object? Pull(PreferenceFiles from, string key) => from.Read(serializationKeyBuilder.BuildKey(key), serializer.Deserialize);

    private IEnumerable<string> PullKeys(PreferenceFiles from)
    {
        if (from.Read(KeyListKey, serializer.Deserialize<List<string>>) is List<string> keys)
        {
            writtenKeyCount = keys.Count;
            return keys;
        }
        // The first start, or a damaged list: then the files themselves tell what there is.
        var prefix = serializationKeyBuilder.BuildKey("");
        return [.. from.Keys.Where(key => key != KeyListKey && key.StartsWith(prefix, StringComparison.Ordinal)).Select(key => key[prefix.Length..])];
    }

    /// <summary>Hands everything that changed over to be written, as it is now.</summary>
    private void PushData()
    {
        isDue = false;
        if (changes.Count == 0 || workingThreadExecuter is not { } writer || files is not { } to)
            return;
        var texts = new List<KeyValuePair<string, Lazy<string>>>(changes.Count + 1);
        // Keys are never removed, so their number tells whether the list has changed.
        if (writtenKeyCount != cache.Count)
            texts.Add(new(KeyListKey, new(serializer.Serialize(cache.Keys.ToList()))));
        writtenKeyCount = cache.Count;
        foreach (var key in changes)
            Engine.Log.Guard(this, () => texts.Add(new(serializationKeyBuilder.BuildKey(key), TextOf(cache[key]))));
        var keys = changes.ToArray();
        changes.Clear();
        var write = ++begun;
        writer.Run(() =>
        {
            Write(to, texts, keys);
            ended = write;
        });
    }

    /// <summary>Values can change as soon as this returns. Large ones leave most of their text to the writer.</summary>
    private Lazy<string> TextOf(object? value) => value is ISavedInParts parts ? parts.Capture() : new(serializer.Serialize(value));

    private void Write(PreferenceFiles to, List<KeyValuePair<string, Lazy<string>>> texts, string[] keys)
    {
        if (!Engine.Log.Guard(this, () => to.Write(texts.Select(text => KeyValuePair.Create(text.Key, text.Value.Value)))))
            mainThreadExecutor.RunGlobal(() =>
            {
                writtenKeyCount = 0;
                changes.UnionWith(keys);
            });
    }
}
