using System.Globalization;

namespace Drelan.Kesh.Common;

public static partial class DrelanUtils
{
    /// <summary>Combines hash codes, whose order matters. The result is the same in every run and on every machine.</summary>
    public static int HashCodeCombine(params ReadOnlySpan<int> codes)
    {
        var hash = 17;
        foreach (var code in codes)
            hash = unchecked(hash * 31 + code);
        return hash;
    }

    public static float BitwiseToFloat(this uint bits) => BitConverter.UInt32BitsToSingle(bits);

    public static uint BitwiseToUint(this float value) => BitConverter.SingleToUInt32Bits(value);

    public static uint BitwiseToUint(this int value) => unchecked((uint)value);

    public static int BitwiseToInt(this uint value) => unchecked((int)value);

    /// <summary>Shortens a number for small labels: 9999, 12.34K, 1.23M.</summary>
    public static string FormatNumber(this int number) => number switch
    {
        >= 100_000_000 => (number / 1e6).ToString("0.#M", CultureInfo.CurrentCulture),
        >= 1_000_000 => (number / 1e6).ToString("0.##M", CultureInfo.CurrentCulture),
        >= 100_000 => (number / 1e3).ToString("0.#K", CultureInfo.CurrentCulture),
        >= 10_000 => (number / 1e3).ToString("0.##K", CultureInfo.CurrentCulture),
        _ => number.ToString("#0", CultureInfo.CurrentCulture),
    };

    /// <summary>Returns a random number from <paramref name="from"/> to below <paramref name="to"/>.</summary>
    public static int Range(this Random random, int from, int to) => random.Next(from, to);

    /// <inheritdoc cref="Range(Random, int, int)"/>
    public static float Range(this Random random, float from, float to) => (float)(((double)to - from) * random.NextDouble() + from);

    public static bool IsInRange(this float value, float from, float to) => from <= value && value <= to;

    public static bool IsIn01Range(this float value) => value.IsInRange(0, 1);

    public static bool IsFinite(this float value) => float.IsFinite(value);

    /// <summary>Converts pairs of hexadecimal digits to bytes. Spaces are ignored.</summary>
    public static byte[] HexStringToByteArray(this string hex)
    {
        hex = hex.Replace(" ", "", StringComparison.Ordinal);
        var bytes = new byte[(hex.Length + 1) / 2];
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] = byte.Parse(hex.AsSpan(i * 2, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        return bytes;
    }

    /// <summary>Returns the last characters of the text, or the whole text if it is shorter.</summary>
    public static string GetTail(this string text, int length) => length >= text.Length ? text : text[^length..];
}
