namespace Drelan.Kesh.Global.JSON;

/// <summary>What the text of an object says about it besides its members, such as its type and id.</summary>
/// <param name="Content">The text of the value itself: the object, or the content that the object wraps.</param>
internal readonly record struct JsonMetadata(JsonValue Content, string? Type = null, string? Id = null, string? Reference = null)
{
    /// <summary>Whether the name is reserved for metadata, so that no member or key can have it.</summary>
    public static bool IsReserved(ReadOnlySpan<char> name) => name is "$ref" or "$id" or "$type" or "$version" or "$content";

    /// <summary>Whether an object with a member of this name may contain metadata.</summary>
    public static bool IsSuspicious(ReadOnlySpan<char> name) => name is ['$', ..] or "Data" or "ReferenceId";

    public static JsonMetadata Of(JsonValue json)
    {
        var metadata = new JsonMetadata(json);
        if (json.Kind != JsonKind.Object || !json.IsSpecial)
            return metadata;
        for (var parts = json.GetEnumerator(); parts.MoveNext();)
        {
            var name = parts.Current.Raw;
            parts.MoveNext();
            var value = parts.Current;
            metadata = name switch
            {
                "$type" => metadata with { Type = value.Text },
                "$id" => metadata with { Id = value.Text },
                "$ref" => metadata with { Reference = value.Text },
                "$content" => metadata with { Content = value },
                _ => metadata,
            };
        }
        return metadata == new JsonMetadata(json) ? OfOlderForm(json) : metadata;
    }

    /// <summary>Reads the metadata in old saves, whose names don't begin with a dollar sign.</summary>
    private static JsonMetadata OfOlderForm(JsonValue json)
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
