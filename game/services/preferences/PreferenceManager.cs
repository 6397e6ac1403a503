using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>
/// Holds all values in memory. Changes are converted to text on the main thread, and encrypted and written by one separate thread.
/// So an older write can never overwrite a newer one.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IMainThreadExecutor), typeof(ISerializationKeyBuilder), typeof(IJSONSerializer),
    typeof(ICryptographyManager))]
public sealed class PreferenceManager : Component, IPreferenceManager, IPostResolved
{
    /// <summary>Seconds between two automatic saves.</summary>
    private const float SerializationCountdown = 30;

    [Inject] private readonly IJSONSerializer serializer = null!;
    [Inject] private readonly IMainThreadExecutor mainThreadExecutor = null!;
    [Inject] private readonly ISerializationKeyBuilder serializationKeyBuilder = null!;
    [Inject] private readonly ICryptographyManager cryptoManager = null!;

    private readonly Dictionary<string, object?> cache = [];
    private readonly HashSet<string> changes = [];
    private readonly HashSet<ISavedInParts> unprepared = [];
    private readonly SlowUpdateProc serializationUpdateProc;

    /// <summary>The callbacks of <see cref="WhenSaved"/>, each with the number of the write that it waits for.</summary>
    private readonly Queue<(int Write, Action Then)> waiting = new();

    private WorkingThreadExecuter? workingThreadExecuter;
    private PreferenceFiles? files;
    private int writtenKeyCount;
    private bool isDue;

    /// <summary>Numbers of the latest write that was started and of the latest that has finished.</summary>
    private int begun;
    private volatile int ended;

    public PreferenceManager() => serializationUpdateProc = new(SaveRegularly, SerializationCountdown);

    private string KeyListKey => serializationKeyBuilder.BuildKey(serializationKeyBuilder.GetSerializationPostfix());

    public void PostResolved()
    {
        var store = Engine.Module<SaveStore>();
        files = new(store, cryptoManager);
        // Decrypting and reading many saves takes long: use all cores.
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
        // Without a disk, nothing is ever written.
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
        // One write at a time: if the disk is slow, the next write includes all changes made in the meantime.
        if (isDue && ended == begun)
            PushData();
    }

    protected override void OnDestroyed()
    {
        // At the end of the game, objects that are destroyed later may still save. <see cref="SaveStore.Closing"/> closes this
        // manager then.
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

    /// <summary>Also saves the values that change by themselves, as nobody calls <see cref="SaveValue"/> for them.</summary>
    private void SaveRegularly()
    {
        foreach (var (key, value) in cache)
            if (value is ISavedInParts { RunsOn: true })
                changes.Add(key);
        SaveSoon();
    }

    private object? Pull(PreferenceFiles from, string key) => from.Read(serializationKeyBuilder.BuildKey(key), serializer.Deserialize);

    private IEnumerable<string> PullKeys(PreferenceFiles from)
    {
        if (from.Read(KeyListKey, serializer.Deserialize<List<string>>) is List<string> keys)
        {
            writtenKeyCount = keys.Count;
            return keys;
        }
        // At the first start, or if the list of keys is damaged, use the keys of the existing files.
        var prefix = serializationKeyBuilder.BuildKey("");
        return [.. from.Keys.Where(key => key != KeyListKey && key.StartsWith(prefix, StringComparison.Ordinal)).Select(key =>
            key[prefix.Length..])];
    }

    /// <summary>Passes everything that has changed to the writing thread, in its current state.</summary>
    private void PushData()
    {
        isDue = false;
        if (changes.Count == 0 || workingThreadExecuter is not { } writer || files is not { } to)
            return;
        var texts = new List<KeyValuePair<string, Lazy<string>>>(changes.Count + 1);
        // Keys are never removed, so the list has changed only if their number has.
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

    /// <summary>
    /// Returns the text of the value in its current state; the value can change afterwards. The writing thread creates most of the
    /// text of large values.
    /// </summary>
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
