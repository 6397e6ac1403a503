using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Drelan.Kesh.Global.CryptographyManager;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>
/// Reads and writes encrypted texts in the player's store. Texts that have not changed are not written again. Several threads can
/// read at the same time.
/// </summary>
internal sealed class PreferenceFiles(SaveStore store, ICryptographyManager cryptoManager)
{
    private readonly ConcurrentDictionary<string, byte[]> written = new();

    public IReadOnlyCollection<string> Keys => store.Keys;

    /// <summary>
    /// Reads a text and converts it with <paramref name="read"/>. If that fails, the stored text is set aside and null is returned.
    /// </summary>
    public object? Read(string key, Func<string, object?> read)
    {
        try
        {
            var stored = store.GetText(key);
            if (stored.Length == 0)
                return null;
            var text = cryptoManager.Decrypt(stored);
            var value = read(text);
            // A text that gives no value may come from another version of the game, which may need it again: set it aside, too.
            if (value is not null || text == "null")
            {
                written[key] = Mark(text);
                return value;
            }
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            // The text is damaged or the disk has failed. One save must not prevent the game from starting.
        }
        store.SetAside(key);
        return null;
    }

    /// <summary>Writes all changed texts or, if that fails, none.</summary>
    public void Write(IEnumerable<KeyValuePair<string, string>> texts)
    {
        var changed = texts.Select(text => (text.Key, text.Value, Mark: Mark(text.Value)))
            .Where(text => !written.TryGetValue(text.Key, out var mark) || !mark.AsSpan().SequenceEqual(text.Mark)).ToArray();
        if (changed.Length == 0)
            return;
        store.SetTexts([.. changed.Select(text => KeyValuePair.Create(text.Key, cryptoManager.Encrypt(text.Value)))]);
        foreach (var text in changed)
            written[text.Key] = text.Mark;
    }

    private static byte[] Mark(string text) => SHA256.HashData(MemoryMarshal.AsBytes(text.AsSpan()));
}
