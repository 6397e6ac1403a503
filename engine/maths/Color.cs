using System.Globalization;

namespace Drelan.Engine;

/// <summary>A colour in sRGB, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>From "B5382A" or, with alpha, "B5382AFF"; a leading # is allowed.</summary>
    public static Color Hex(string text)
    {
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8))
            throw new FormatException($"'{text}' is not a colour. Write six or eight hexadecimal digits, such as B5382A.");
        var alpha = digits.Length == 8 ? Part(digits, 6) : 1;
        return new(Part(digits, 0), Part(digits, 2), Part(digits, 4), alpha);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Returns a brighter or darker colour with the same alpha.</summary>
    public Color Times(float factor) => new(R * factor, G * factor, B * factor, A);

    public static Color operator *(Color color, float factor) => color.Times(factor);

    /// <summary>Multiplies each part, including alpha, with that of the other colour.</summary>
    public Color Times(Color tint) => new(R * tint.R, G * tint.G, B * tint.B, A * tint.A);

    public static Color Lerp(Color from, Color to, float weight)
    {
        weight = Math.Clamp(weight, 0, 1);
        return new(
            from.R + (to.R - from.R) * weight,
            from.G + (to.G - from.G) * weight,
            from.B + (to.B - from.B) * weight,
            from.A + (to.A - from.A) * weight);
    }

    private static float Part(ReadOnlySpan<char> digits, int at) =>
        byte.Parse(digits.Slice(at, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture) / 255f;
}
