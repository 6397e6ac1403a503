using System.Text;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>A value whose text is composed of the texts of its parts. Saving it converts only the parts that have changed.</summary>
internal interface ISavedInParts
{
    /// <summary>The value that reading the text gives.</summary>
    object Value { get; }

    /// <summary>Whether a part changes by itself, without being saved again.</summary>
    bool RunsOn { get; }

    /// <summary>
    /// Converts some more parts to text, so that less work is left for the moment of saving. Returns whether all parts are done.
    /// </summary>
    bool Prepare();

    /// <summary>
    /// Captures the current state. Its text can be created on any thread later. Further calls return the same text as long as
    /// nothing changes.
    /// </summary>
    Lazy<string> Capture();
}

/// <summary>A table of records by id, which converts each record to text only once.</summary>
/// <param name="runsOn">Whether a record changes by itself, and so has to be converted each time.</param>
internal sealed class SavedTable<T>(Predicate<T> runsOn) : ISavedInParts where T : class
{
    /// <summary>Records to convert in one frame. This takes about a tenth of a millisecond.</summary>
    private const int AtATime = 20;

    private readonly Dictionary<string, T> records = [];
    private readonly Dictionary<string, string> texts = [];
    /// <summary>Ids of the records without a text yet. <see cref="running"/> has those that change by themselves.</summary>
    private readonly HashSet<string> changed = [];
    private readonly HashSet<string> running = [];
    private Lazy<string>? captured;

    public object Value => records;

    public bool RunsOn => running.Count > 0;

    /// <param name="record">The new record. Null removes the old one.</param>
    public void Put(string id, T? record)
    {
        // These names have a special meaning in the text, so they can't be ids.
        if (JsonMetadata.IsSuspicious(id))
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
