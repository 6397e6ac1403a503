using System.Text;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>A value whose text is made from those of its parts, so that saving it costs what has changed in it.</summary>
internal interface ISavedInParts
{
    /// <summary>What the text reads as.</summary>
    object Value { get; }

    /// <summary>Holds on to all that there is now. Its text can then be made on any thread; whoever asks again meanwhile gets the same.</summary>
    Lazy<string> Capture();
}

/// <summary>Records under their ids, each of them turned into text once.</summary>
/// <param name="runsOn">Records that change by themselves have to be written anew each time.</param>
internal sealed class SavedTable<T>(Predicate<T> runsOn) : ISavedInParts where T : class
{
    private readonly Dictionary<string, T> records = [];
    private readonly Dictionary<string, string> texts = [];
    private readonly HashSet<string> changed = [];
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
        if (record is null)
        {
            records.Remove(id);
            changed.Remove(id);
            return;
        }
        records[id] = record;
        changed.Add(id);
    }

    public Lazy<string> Capture()
    {
        foreach (var id in changed)
            texts[id] = TextOf(id, records[id]);
        changed.RemoveWhere(id => !runsOn(records[id]));
        if (captured is not null && changed.Count == 0)
            return captured;
        string[] parts = [.. texts.Values];
        return captured = new(() => Join(parts));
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
