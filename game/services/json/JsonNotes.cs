namespace Drelan.Kesh.Global.JSON;

/// <summary>What an object's text says about the value besides its members.</summary>
/// <param name="Content">The value's own text: the object itself, or what it wraps.</param>
internal readonly record struct JsonNotes(JsonValue Content, string? Type = null, string? Id = null, string? Reference = null)
{
    /// <summary>Names that no member and no key can have.</summary>
    public static bool IsReserved(ReadOnlySpan<char> name) => name is "$ref" or "$id" or "$type" or "$version" or "$content";

    /// <summary>Whether an object with a member of that name has to be looked at closely.</summary>
    public static bool IsSuspicious(ReadOnlySpan<char> name) => name is ['$', ..] or "Data" or "ReferenceId";

    public static JsonNotes Of(JsonValue json)
    {
        var notes = new JsonNotes(json);
        if (json.Kind != JsonKind.Object || !json.IsSpecial)
            return notes;
        for (var parts = json.GetEnumerator(); parts.MoveNext();)
        {
            var name = parts.Current.Raw;
            parts.MoveNext();
            var value = parts.Current;
            notes = name switch
            {
                "$type" => notes with { Type = value.Text },
                "$id" => notes with { Id = value.Text },
                "$ref" => notes with { Reference = value.Text },
                "$content" => notes with { Content = value },
                _ => notes,
            };
        }
        return notes == new JsonNotes(json) ? OfOlderForm(json) : notes;
    }

    /// <summary>Saves from before the names with a dollar.</summary>
    private static JsonNotes OfOlderForm(JsonValue json)
    {
        var count = json.Count;
        if (count == 1 && json.Member("ReferenceId") is { Kind: JsonKind.Text } reference)
            return new(json, Reference: reference.Text);
        if (count != 2 || json.Member("Data") is not { } data)
            return new(json);
        if (json.Member("Type") is { Kind: JsonKind.Text } type && TypeNames.Find(type.Text) is not null)
            return new(data, Type: type.Text);
        return json.Member("SourceId") is { Kind: JsonKind.Text } id ? new(data, Id: id.Text) : new(json);
    }
}
