using System.Buffers;
using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Drelan.Engine;

/// <summary>
/// What the game keeps between its runs: texts and numbers under keys, in the player's folder or, without one, in memory.
/// Texts and numbers are apart: the same key can hold both. Safe on any thread.
/// </summary>
public sealed class SaveStore : EngineModule
{
    private const string TextKind = "text";
    private const string NumberKind = "number";
    private const string SecretKind = "secret";

    /// <summary>Without a folder, everything. With one, the numbers and secrets that the disk has had no space for yet.</summary>
    private readonly ConcurrentDictionary<string, string> memory = new();
    private readonly SaveFolder? folder;

    public SaveStore(GameEngine engine) : base(engine)
    {
        if (engine.Options.SaveFolder is not { } path)
            return;
        try
        {
            folder = SaveFolder.Open(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            KeepsSaves = false;
            engine.Log.Warning($"Nothing can be saved in {path}, only kept until the game ends: {exception.Message}");
            return;
        }
        if (folder.Path != path)
            engine.Log.Warning($"Another game runs in {path}. This one keeps its saves in {folder.Path}.");
    }

    /// <summary>Told when everything of the game is destroyed: the last call for whoever still has something to write.</summary>
    public event Action? Closing;

    /// <summary>
    /// False when what is saved would be lost with the game: from the start, because the folder can't be used, or since the last
    /// write, which has failed.
    /// </summary>
    public bool KeepsSaves { get; private set; } = true;

    /// <summary>The folder in use; none when all is kept in memory.</summary>
    public string? Path => folder?.Path;

    /// <summary>The keys of all texts, in no particular order.</summary>
    public IReadOnlyCollection<string> Keys => folder?.Keys(TextKind) ?? [.. memory.Keys.Where(IsText).Select(name => name[..^(TextKind.Length + 1)])];

    /// <summary>The text under the key, empty when there is none.</summary>
    public string GetText(string key) => Get(key, TextKind);

    /// <summary>Writes all of the texts or, if the game dies meanwhile, none. They are on the disk when the call returns.</summary>
    public void SetTexts(IReadOnlyCollection<KeyValuePair<string, string>> texts)
    {
        // Nobody could read them again without the secret that they were made with.
        if (folder is not null)
            foreach (var (name, _) in memory)
                WriteWaiting(name);
        Set(texts, TextKind);
    }

    public int GetNumber(string key, int defaultValue = 0) => int.TryParse(Get(key, NumberKind), out var number) ? number : defaultValue;

    /// <summary>When the disk is full, it is kept in memory until something can be written again.</summary>
    public void SetNumber(string key, int value) => Keep(Name(key, NumberKind), $"{value}");

    /// <summary>Puts a text away that can't be read: its key is free again, and a person can still look at it.</summary>
    public void SetAside(string key) => SetAside(key, TextKind);

    /// <summary>Random bytes that belong to this folder, made when first asked for.</summary>
    public byte[] GetSecret(string name, int length)
    {
        var known = Get(name, SecretKind);
        var bytes = new byte[length];
        if (Convert.FromHexString(known, bytes, out _, out var read) == OperationStatus.Done && read == length)
            return bytes;
        if (known.Length > 0)
            SetAside(name, SecretKind);
        RandomNumberGenerator.Fill(bytes);
        Keep(Name(name, SecretKind), Convert.ToHexString(bytes));
        return bytes;
    }

    public override void Dispose()
    {
        Closing?.Invoke();
        folder?.Dispose();
        base.Dispose();
    }

    private static string Name(string key, string kind) => $"{key}.{kind}";

    private static bool IsText(string name) => name.EndsWith("." + TextKind, StringComparison.Ordinal);

    private string Get(string key, string kind) => memory.GetValueOrDefault(Name(key, kind)) ?? folder?.Read(key, kind) ?? "";

    private void SetAside(string key, string kind)
    {
        Engine.Log.Warning($"The save '{key}' can't be read. It is put aside.");
        folder?.SetAside(key, kind);
        memory.TryRemove(Name(key, kind), out _);
    }

    /// <summary>For the little that a game can't begin without: it goes on, whatever the disk says.</summary>
    private void Keep(string name, string text)
    {
        memory[name] = text;
        if (folder is null)
            return;
        try
        {
            WriteWaiting(name);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Warning($"'{name}' is only kept until the game ends or something can be written: {exception.Message}");
        }
    }

    private void WriteWaiting(string name)
    {
        lock (memory)
        {
            if (!memory.TryGetValue(name, out var text))
                return;
            var dot = name.LastIndexOf('.');
            Set([new(name[..dot], text)], name[(dot + 1)..]);
            memory.TryRemove(new(name, text));
        }
    }

    private void Set(IReadOnlyCollection<KeyValuePair<string, string>> texts, string kind)
    {
        if (folder is null)
        {
            foreach (var (key, text) in texts)
                memory[Name(key, kind)] = text;
            return;
        }
        // Others ask while this writes: it has failed only when it has.
        var isWritten = false;
        try
        {
            folder.Write(texts, kind);
            isWritten = true;
        }
        finally
        {
            KeepsSaves = isWritten;
        }
    }
}
