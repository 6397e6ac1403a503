using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>A fixed colour, or a brightness of one of the tints that each figure chooses for itself.</summary>
public readonly record struct Paint(Vector3 Rgb, PuppetTint Tint)
{
    public static readonly Paint Skin = Of(PuppetTint.Skin);
    public static readonly Paint Hair = Of(PuppetTint.Hair);
    public static readonly Paint Beard = Of(PuppetTint.Beard);
    public static readonly Paint Cloth = Of(PuppetTint.Cloth);
    public static readonly Paint SecondCloth = Of(PuppetTint.SecondCloth);
    public static readonly Paint Leather = Of(PuppetTint.Leather);
    public static readonly Paint Accent = Of(PuppetTint.Accent);
    public static readonly Paint Eyes = Of(PuppetTint.Eyes);

    /// <summary>Highest brightness of a tinted colour relative to its tint.</summary>
    private const float Brightest = 1.275f;

    /// <param name="hex">An RGB colour such as 0xd9a441.</param>
    public static implicit operator Paint(int hex) => new(new Vector3((hex >> 16) & 255, (hex >> 8) & 255, hex & 255) / 255,
        PuppetTint.None);

    public static Paint operator *(Paint paint, float brightness) => paint with { Rgb = paint.Rgb * brightness };

    public static Paint operator *(Paint paint, Vector3 shift) => paint with { Rgb = paint.Rgb * shift };

    /// <summary>Returns the colour as one that glows by itself.</summary>
    public Paint Glowing() => new(Rgb, PuppetTint.Glow);

    internal (byte Red, byte Green, byte Blue) Bytes()
    {
        var scaled = Vector3.Clamp(Rgb * (Tint == PuppetTint.None ? 255 : 255 / Brightest), Vector3.Zero, new(255));
        return ((byte)scaled.X, (byte)scaled.Y, (byte)scaled.Z);
    }

    private static Paint Of(PuppetTint tint) => new(Vector3.One, tint);
}
