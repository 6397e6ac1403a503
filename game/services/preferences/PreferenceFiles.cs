using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Drelan.Kesh.Global.CryptographyManager;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>Keeps texts enciphered in the player's store, and leaves alone what has not changed. Several can be read at a time.</summary>
internal sealed class PreferenceFiles(SaveStore store, ICryptographyManager cryptoManager)
{
    private readonly ConcurrentDictionary<string, byte[]> written = new();

    public IReadOnlyCollection<string> Keys => store.Keys;

    /// <summary>Reads what <paramref name="read"/> makes of the text. What can't be read is put aside and counts as missing.</summary>
    public object? Read(string key, Func<string, object?> read)
    {
        try
        {
            var stored = store.GetText(key);
            if (stored.Length == 0)
                return null;
            var text = cryptoManager.Decrypt(stored);
            var value = read(text);
            // Something that reads as nothing is a record of another version of the game, which may be wanted again.
            if (value is not null || text == "null")
            {
                written[key] = Mark(text);
                return value;
            }
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            // Damaged, or the disk can't give it back: put aside as well. One save must not keep the game from starting.
        }
        store.SetAside(key);
        return null;
    }

    /// <summary>All of them reach the disk or none.</summary>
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
