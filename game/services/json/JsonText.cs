using System.Buffers;
using System.Globalization;

namespace Drelan.Kesh.Global.JSON;

/// <summary>A buffer for the text. Finished parts can be extended, as only a later reference shows that an object needs an id.</summary>
internal sealed class JsonText : IDisposable
{
    private static readonly SearchValues<char> Plain =
        SearchValues.Create([.. Enumerable.Range(0, 0x80).Select(code => (char)code).Except("\"\\\0\a\b\f\n\r\t")]);

    private static readonly long[] powersOfTen = [.. Enumerable.Range(0, 12).Select(power => (long)Math.Pow(10, power))];

    private readonly List<(int At, string Text)> insertions = [];
    private char[] buffer = ArrayPool<char>.Shared.Rent(4096);

    public int Length { get; private set; }

    public char Last => buffer[Length - 1];

    public void Add(char character)
    {
        if (Length == buffer.Length)
            Grow(1);
        buffer[Length++] = character;
    }

    public void Add(ReadOnlySpan<char> text)
    {
        if (Length + text.Length > buffer.Length)
            Grow(text.Length);
        text.CopyTo(buffer.AsSpan(Length));
        Length += text.Length;
    }

    public void Add<T>(T value, ReadOnlySpan<char> format = default) where T : ISpanFormattable
    {
        int written;
        while (!value.TryFormat(buffer.AsSpan(Length), out written, format, CultureInfo.InvariantCulture))
            Grow(64);
        Length += written;
    }

    /// <summary>Writes a number with a decimal point or an exponent, so that it is recognised as a floating-point number.</summary>
    public void AddFloating(double value)
    {
        var start = Length;
        if (!double.IsFinite(value))
            Add(double.IsNaN(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity");
        else
        {
            Add(value, "G15");
            if (buffer.AsSpan(start, Length - start).IndexOfAny('.', 'E') < 0)
                Add(".0");
        }
    }

    /// <summary>
    /// Writes seven significant digits. A fast way for numbers whose absolute value is from 0.0001 to below ten million, or 0.
    /// </summary>
    public void AddSevenDigits(float value)
    {
        if (value < 0)
            Add('-');
        var size = Math.Abs((double)value);
        var decimals = 6;
        for (var limit = 10L; size >= limit; limit *= 10)
            decimals--;
        for (var limit = 1.0; size < limit && decimals < 10; limit /= 10)
            decimals++;
        var digits = (long)Math.Round(size * powersOfTen[decimals]);
        for (; decimals > 1 && digits % 10 == 0; decimals--)
            digits /= 10;
        // With seven digits before the decimal point, none is left after it: write a zero.
        if (decimals == 0)
            (digits, decimals) = (digits * 10, 1);
        var (whole, rest) = Math.DivRem(digits, powersOfTen[decimals]);
        Add(whole);
        Add('.');
        for (var place = decimals - 1; place > 0 && rest < powersOfTen[place]; place--)
            Add('0');
        Add(rest);
    }

    public void AddString(ReadOnlySpan<char> text)
    {
        Add('"');
        while (text.IndexOfAnyExcept(Plain) is >= 0 and var at)
        {
            Add(text[..at]);
            AddEscape(text[at]);
            text = text[(at + 1)..];
        }
        Add(text);
        Add('"');
    }

    public void CutTo(int length) => Length = length;

    /// <summary>
    /// Inserts text before the given position of the written text. All positions stay valid, as the insertion happens in
    /// <see cref="ToString"/>.
    /// </summary>
    public void Insert(int at, string text) => insertions.Add((at, text));

    public override string ToString()
    {
        if (insertions.Count == 0)
            return new(buffer, 0, Length);
        var text = new System.Text.StringBuilder(Length + insertions.Count * 16);
        var from = 0;
        // The sort is stable: texts that were inserted at the same position keep their order.
        foreach (var (at, inserted) in insertions.OrderBy(insertion => insertion.At))
        {
            text.Append(buffer, from, at - from).Append(inserted);
            from = at;
        }
        return text.Append(buffer, from, Length - from).ToString();
    }

    public void Dispose() => ArrayPool<char>.Shared.Return(buffer);

    private void AddEscape(char character)
    {
        Add('\\');
        switch (character)
        {
            case '"' or '\\': Add(character); break;
            case '\0': Add('0'); break;
            case '\a': Add('a'); break;
            case '\b': Add('b'); break;
            case '\f': Add('f'); break;
            case '\n': Add('n'); break;
            case '\r': Add('r'); break;
            case '\t': Add('t'); break;
            default:
                Add('u');
                Add((ushort)character, "x4");
                break;
        }
    }

    private void Grow(int by)
    {
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(buffer.Length * 2, Length + by));
        buffer.AsSpan(0, Length).CopyTo(larger);
        ArrayPool<char>.Shared.Return(buffer);
        buffer = larger;
    }
}
