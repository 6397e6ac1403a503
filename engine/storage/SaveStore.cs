using System.Buffers;
using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Drelan.Engine;

/// <summary>
/// What the game keeps between its runs: texts and numbers under keys, stored in the save folder or, without one, in memory. A text and a
/// number can share a key. Can be used from any thread.
/// </summary>
public sealed class SaveStore : EngineModule
{
    private const string TextKind = "text";
    private const string NumberKind = "number";
    private const string SecretKind = "secret";

    /// <summary>
    /// Without a folder that can be written: all new values. With one: numbers and secrets that are not written yet, as on a full disk.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> memory = new();
    private readonly SaveFolder? folder;

    /// <summary>See <see cref="Freeze"/>.</summary>
    private volatile bool isFrozen;

    public SaveStore(GameEngine engine) : base(engine)
    {
        if (engine.Options.SaveFolder is not { } path)
            return;
        try
        {
            folder = SaveFolder.Open(path);
            folder.Recover();
            // Without its secret, every text in the folder would seem to be damaged.
            foreach (var name in folder.Keys(SecretKind))
                folder.Read(name, SecretKind);
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            folder ??= SaveFolder.OpenToRead(path);
            Freeze(exception);
            return;
        }
        if (folder.Path != path)
            engine.Log.Warning($"Another game uses {path}. This one keeps its saves in {folder.Path}.");
    }

    /// <summary>Raised when the store closes, after all objects of the game are destroyed. The last chance to write.</summary>
    public event Action? Closing;

    /// <summary>Whether saves will survive the end of the game. False if the folder can't be used or the last write has failed.</summary>
    public bool KeepsSaves { get; private set; } = true;

    /// <summary>The folder in use, or null if everything is kept in memory.</summary>
    public string? Path => folder?.Path;

    /// <summary>The keys of all texts, in no particular order.</summary>
    public IReadOnlyCollection<string> Keys =>
        folder?.Keys(TextKind) ?? [.. memory.Keys.Where(IsText).Select(name => name[..^(TextKind.Length + 1)])];

    private SaveFolder? WritableFolder => isFrozen ? null : folder;

    /// <summary>The text under the key, empty when there is none or it can't be read.</summary>
    public string GetText(string key) => Get(key, TextKind);

    /// <summary>Writes all of the texts or, if the game dies meanwhile, none. They are on the disk when the call returns.</summary>
    public void SetTexts(IReadOnlyCollection<KeyValuePair<string, string>> texts)
    {
        // Texts may be encrypted with a secret that is not on the disk yet: without it, nobody could read them again.
        if (WritableFolder is not null)
            foreach (var (name, _) in memory)
                WriteWaiting(name);
        Set(texts, TextKind);
    }

    public int GetNumber(string key, int defaultValue = 0) => int.TryParse(Get(key, NumberKind), out var number) ? number : defaultValue;

    /// <summary>Stores a number. If the disk is full, the number stays in memory until something can be written again.</summary>
    public void SetNumber(string key, int value) => Keep(Name(key, NumberKind), $"{value}");

    /// <summary>Sets an unreadable text aside: the key is free again, but the file is kept so that a person can look at it.</summary>
    public void SetAside(string key) => SetAside(key, TextKind);

    /// <summary>Returns random bytes that belong to this save folder. They are created by the first call and stay the same.</summary>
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

    private static bool IsOfDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;

    private string Get(string key, string kind)
    {
        try
        {
            // After one file has stayed blocked, waiting for each of the others would only delay the start.
            return memory.GetValueOrDefault(Name(key, kind)) ?? folder?.Read(key, kind, isPatient: !isFrozen) ?? "";
        }
        catch (Exception exception) when (SaveFolder.IsBlocked(exception))
        {
            Freeze(exception);
        }
        catch (IOException)
        {
            SetAside(key, kind);
        }
        return "";
    }

    private void SetAside(string key, string kind)
    {
        memory.TryRemove(Name(key, kind), out _);
        if (WritableFolder is not { } disk)
            return;
        try
        {
            disk.SetAside(key, kind);
            Engine.Log.Warning($"The save '{key}' can't be read. Its file is set aside.");
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            Freeze(exception);
        }
    }

    /// <summary>
    /// Leaves the folder as it is, and keeps all changes in memory. For a folder that can't be used, or that holds something that can't be
    /// read now but perhaps at the next start, and must not be replaced until then.
    /// </summary>
    private void Freeze(Exception reason)
    {
        if (isFrozen)
            return;
        (isFrozen, KeepsSaves) = (true, false);
        Engine.Log.Warning($"Saves can't be written to {Engine.Options.SaveFolder}. They are lost when the game ends: {reason.Message}");
    }

    /// <summary>Stores a value that the game can't run without. If writing fails, the value stays in memory and the game goes on.</summary>
    private void Keep(string name, string text)
    {
        memory[name] = text;
        if (WritableFolder is null)
            return;
        try
        {
            WriteWaiting(name);
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            Engine.Log.Warning($"'{name}' could not be written. It is kept in memory until a write succeeds: {exception.Message}");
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
        if (WritableFolder is not { } disk)
        {
            foreach (var (key, text) in texts)
                memory[Name(key, kind)] = text;
            return;
        }
        // Other threads may read KeepsSaves during the write, so it only changes afterwards.
        var isWritten = false;
        try
        {
            disk.Write(texts, kind);
            isWritten = true;
        }
        finally
        {
            KeepsSaves = isWritten;
        }
    }
}
