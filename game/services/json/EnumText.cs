namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes enum values by name, so that saves stay valid when the numbers change.</summary>
internal static class EnumText
{
    public static ScalarConverter Converter(Type type)
    {
        var names = Enum.GetValuesAsUnderlyingType(type).Cast<object>().Select(number => Enum.ToObject(type, number)).Distinct()
            .ToDictionary(value => value, value => value.ToString()!);
        return new(
            type.IsDefined(typeof(FlagsAttribute), false)
                ? (text, value) => text.AddString(FlagNames(names, value))
                : (text, value) => text.AddString(names.TryGetValue(value, out var name) ? name : ((Enum)value).ToString("D")),
            json => Read(type, json));
    }

    /// <summary>
    /// Returns the names of all flags that the value contains, in ascending order. If some bits have no name, returns the number.
    /// </summary>
    private static string FlagNames(Dictionary<object, string> names, object value)
    {
        var bits = Bits(value);
        var parts = names.Where(pair => Bits(pair.Key) != 0 && (Bits(pair.Key) & ~bits) == 0).OrderBy(pair => Bits(pair.Key)).ToArray();
        return parts.Aggregate(0UL, (sum, pair) => sum | Bits(pair.Key)) == bits
            ? string.Join(",", parts.Select(pair => pair.Value))
            : ((Enum)value).ToString("D");
    }

    private static ulong Bits(object value) =>
        ((Enum)value).GetTypeCode() == TypeCode.UInt64 ? Convert.ToUInt64(value) : unchecked((ulong)Convert.ToInt64(value));

    private static object Read(Type type, JsonValue json) => json.Kind switch
    {
        JsonKind.Text when json.Raw.IsEmpty => Enum.ToObject(type, 0),
        JsonKind.Text => Enum.Parse(type, json.Raw),
        JsonKind.Integer => Enum.ToObject(type, long.Parse(json.Raw, System.Globalization.CultureInfo.InvariantCulture)),
        _ => throw new FormatException($"A {type.Name} was expected, not {json.Kind}."),
    };
}
