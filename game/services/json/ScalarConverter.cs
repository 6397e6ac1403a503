/*
 * Pairs a function that writes a scalar with one that reads it back. For chooses the pair by type
 * and returns null if the type is no scalar, so that the caller can try something else. Everything
 * is formatted and parsed with the invariant culture, which keeps saves independent of the
 * player's language. The helpers at the end check the kind of the JSON value first and throw a
 * FormatException if it does not fit.
 */
using System.Globalization;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes values that have no parts, such as numbers and texts.</summary>
internal sealed class ScalarConverter(Action<JsonText, object> write, Func<JsonValue, object> read) : JsonConverter
{
    private static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    public static ScalarConverter? For(Type type)
    {
        // Must come before the switch: GetTypeCode returns the code of the underlying number for
        // an enum, which would then be written as a plain number.
        if (type.IsEnum)
            return EnumText.Converter(type);
        // Tests for derived types because the runtime type of a Type object is a subclass of Type.
        // A name that TypeNames can't find makes reading fail.
        if (typeof(Type).IsAssignableFrom(type))
            return new((text, value) => text.AddString(TypeNames.NameOf((Type)value)), json =>
                TypeNames.Find(TextOf(json)) ?? throw WrongKind(json));
        // Numbers out of range throw an OverflowException instead of wrapping: 300 fails for a
        // byte. A char needs a text of exactly one character. RoundtripKind keeps whether a
        // DateTime is local, UTC or unspecified.
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => new((text, value) => text.Add((bool)value ? "true" : "false"), Flag),
            TypeCode.Single => new(WriteSingle, json => (float)FloatingOf(json)),
            TypeCode.Double => new((text, value) => text.AddFloating((double)value), json => FloatingOf(json)),
            TypeCode.Decimal => new((text, value) => text.AddFloating((double)(decimal)value), json => (decimal)FloatingOf(json)),
            TypeCode.Int32 => new((text, value) => text.Add((int)value), json => json.Kind == JsonKind.Integer
                ? int.Parse(json.Raw, invariant)
                : checked((int)WholeOf(json))),
            TypeCode.SByte or TypeCode.Byte or TypeCode.Int16 or TypeCode.UInt16 or TypeCode.UInt32 or TypeCode.Int64 or TypeCode.UInt64 =>
                new((text, value) => text.Add((ISpanFormattable)value), json => Convert.ChangeType(WholeOf(json), type, invariant)),
            TypeCode.String => new((text, value) => text.AddString((string)value), TextOf),
            TypeCode.Char => new((text, value) => text.AddString([(char)value]), json =>
                TextOf(json) is [var character] ? character : throw WrongKind(json)),
            TypeCode.DateTime => new(
                (text, value) => text.AddString(((DateTime)value).ToString("O", invariant)),
                json => DateTime.Parse(TextOf(json), invariant, DateTimeStyles.RoundtripKind)),
            _ => ForStructure(type),
        };
    }

    public override void Write(JsonWriter writer, object value) => write(writer.Text, value);

    public override object? Read(JsonReader reader, JsonValue json, object? existing) => read(json);

    /// <summary>
    /// Handles structs that have no TypeCode of their own. Null means that the type is no scalar.
    /// </summary>
    private static ScalarConverter? ForStructure(Type type)
    {
        if (type == typeof(Guid))
            return new((text, value) => text.AddString(((Guid)value).ToString("D")), json => Guid.Parse(TextOf(json)));
        if (type == typeof(DateTimeOffset))
            return new(
                (text, value) => text.AddString(((DateTimeOffset)value).ToString("O", invariant)),
                json => DateTimeOffset.Parse(TextOf(json), invariant, DateTimeStyles.RoundtripKind));
        if (type == typeof(TimeSpan))
            return new((text, value) => text.AddString(((TimeSpan)value).ToString("c", invariant)), json =>
                TimeSpan.Parse(TextOf(json), invariant));
        return null;
    }

    /// <summary>Writes seven significant digits, so that 0.1 stays 0.1.</summary>
    private static void WriteSingle(JsonText text, object value)
    {
        var number = (float)value;
        // Zero needs its own test, as it lies below the lower bound.
        if (number == 0 || MathF.Abs(number) is >= 1e-4f and < 1e7f)
            text.AddSevenDigits(number);
        else if (!float.IsFinite(number) || MathF.Abs(number) == float.MaxValue)
            text.AddFloating(number);
        else
            text.AddFloating(double.Parse(number.ToString("G7", invariant), invariant));
    }

    private static object Flag(JsonValue json) => json.Kind switch
    {
        JsonKind.True => true,
        JsonKind.False => false,
        _ => throw WrongKind(json),
    };

    private static string TextOf(JsonValue json) => json.Kind == JsonKind.Text ? json.Text : throw WrongKind(json);

    private static double FloatingOf(JsonValue json) => json.IsNumber ? json.Floating : throw WrongKind(json);

    /// <summary>
    /// Decimal holds all long and ulong values exactly, which double does not above 2^53. Fractions
    /// are rounded, halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    private static decimal WholeOf(JsonValue json) => json.Kind switch
    {
        JsonKind.Integer => decimal.Parse(json.Raw, NumberStyles.AllowLeadingSign, invariant),
        JsonKind.Floating => Math.Round((decimal)json.Floating),
        _ => throw WrongKind(json),
    };

    private static FormatException WrongKind(JsonValue json) => new($"{json.Kind} in place of another kind.");
}
