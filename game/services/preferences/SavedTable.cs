using System.Text;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>A value whose text is made from those of its parts, so that saving it costs what has changed in it.</summary>
internal interface ISavedInParts
{
    /// <summary>What the text reads as.</summary>
    object Value { get; }

    /// <summary>Turns some more of it into text, so that less is left to do when it is written. True when nothing is left.</summary>
    bool Prepare();

    /// <summary>Holds on to all that there is now. Its text can then be made on any thread; whoever asks again meanwhile gets the same.</summary>
    Lazy<string> Capture();
}

/// <summary>Records under their ids, each of them turned into text once.</summary>
/// <param name="runsOn">Records that change by themselves have to be written anew each time.</param>
internal sealed class SavedTable<T>(Predicate<T> runsOn) : ISavedInParts where T : class
{
    /// <summary>Records turned into text in a frame: a tenth of a millisecond.</summary>
    private const int AtATime = 20;

    private readonly Dictionary<string, T> records = [];
    private readonly Dictionary<string, string> texts = [];
    /// <summary>Those without a text yet, and those whose text is never final.</summary>
    private readonly HashSet<string> changed = [];
    private readonly HashSet<string> running = [];
    private Lazy<string>? captured;

    public object Value => records;

    /// <param name="record">Null removes it.</param>
    public void Put(string id, T? record)
    {
        // A text can't have these as names of records.
        if (JsonNotes.IsSuspicious(id))
            return;
        captured = null;
        texts.Remove(id);
        changed.Remove(id);
        running.Remove(id);
        if (record is null)
        {
            records.Remove(id);
            return;
        }
        records[id] = record;
        (runsOn(record) ? running : changed).Add(id);
    }

    public bool Prepare()
    {
        if (changed.Count > 0)
            Write([.. changed.Take(AtATime)]);
        return changed.Count == 0;
    }

    public Lazy<string> Capture()
    {
        Write([.. changed]);
        Write([.. running]);
        if (captured is not null && running.Count == 0)
            return captured;
        string[] parts = [.. texts.Values];
        return captured = new(() => Join(parts));
    }

    private void Write(string[] ids)
    {
        foreach (var id in ids)
            texts[id] = TextOf(id, records[id]);
        changed.ExceptWith(ids);
    }

    private static string TextOf(string id, T record)
    {
        using var writer = new JsonWriter();
        writer.Text.AddString(id);
        writer.Text.Add(':');
        writer.Write(record, typeof(T));
        return writer.Finish();
    }

    private static string Join(string[] parts)
    {
        var text = new StringBuilder("{", parts.Sum(part => part.Length + 1) + 256);
        foreach (var part in parts)
            text.Append(part).Append(',');
        return text.Append("\"$type\":\"").Append(TypeNames.NameOf(typeof(Dictionary<string, T>))).Append("\"}").ToString();
    }
}
