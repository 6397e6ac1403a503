using System.Runtime.InteropServices;
using HarfBuzzSharp;
using static StbTrueTypeSharp.StbTrueType;
using Buffer = HarfBuzzSharp.Buffer;

namespace Drelan.Engine;

/// <summary>
/// Identifies the picture of a glyph: typeface, number, font size in sixteenths of a pixel, shift to the right in quarter pixels, and width
/// of the outline in tenths of a pixel.
/// </summary>
internal readonly record struct GlyphKey(FontFace Face, int Glyph, int Size, int Phase, int Outline);

/// <summary>The picture of a glyph on the shared texture, and the distance from the pen to its lower left corner in pixels.</summary>
internal readonly record struct Glyph(Patch Patch, short Left, short Bottom);

/// <summary>A font file. Finds the glyphs for a text with their places, and draws them.</summary>
internal sealed unsafe class FontFace
{
    // Lining digits all have the same height. Some typefaces use old-style digits by default, which don't.
    private static readonly Feature[] features = [Feature.Parse("lnum")];

    private readonly stbtt_fontinfo outlines;
    private readonly HarfBuzzSharp.Font shaper;
    private readonly Dictionary<int, bool> known = [];
    private readonly float unitsPerEm;
    private readonly float spaceWidth;

    public FontFace(byte[] file)
    {
        outlines = CreateFont(file, 0);
        var memory = GCHandle.Alloc(file, GCHandleType.Pinned);
        var blob = new Blob(memory.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, memory.Free);
        var face = new Face(blob, 0);
        unitsPerEm = face.UnitsPerEm;
        shaper = new(face);
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        shaper.SetFunctionsOpenType();
        spaceWidth = shaper.GetHorizontalGlyphAdvance((uint)GlyphOf(' ')) / unitsPerEm;
        CapHeight = shaper.OpenTypeMetrics.TryGetPosition(OpenTypeMetricsTag.CapHeight, out var height) ? height / unitsPerEm : 0.68f;
    }

    /// <summary>Height of a capital letter at font size 1.</summary>
    public float CapHeight { get; }

    public int GlyphOf(int letter) => stbtt_FindGlyphIndex(outlines, letter);

    public bool Has(int letter)
    {
        if (!known.TryGetValue(letter, out var has))
            known[letter] = has = GlyphOf(letter) != 0;
        return has;
    }

    /// <summary>
    /// Finds the glyphs of a text that has a single direction and script. They are added from left to right, with lengths for font size 1.
    /// </summary>
    public void Shape(Buffer buffer, ReadOnlySpan<char> text, int start, bool rightToLeft, Language language, List<PlacedGlyph> into)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Language = language;
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        shaper.Shape(buffer, features);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            into.Add(new()
            {
                Face = this,
                Index = (int)infos[i].Codepoint,
                Letter = start + (int)infos[i].Cluster,
                // In some typefaces, the space that keeps two words together has no width.
                Advance = text[(int)infos[i].Cluster] == '\u00A0' ? spaceWidth : places[i].XAdvance / unitsPerEm,
                X = places[i].XOffset / unitsPerEm,
                Y = places[i].YOffset / unitsPerEm,
            });
    }

    /// <summary>Draws a glyph. There is no picture for glyphs without ink, such as spaces.</summary>
    public (Pixmap? Picture, int Left, int Bottom) Draw(GlyphKey key)
    {
        var scale = key.Size / 16f / unitsPerEm;
        var phase = key.Phase / 4f;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(outlines, key.Glyph, scale, scale, phase, 0, &left, &top, &right, &bottom);
        var (width, height) = (right - left, bottom - top);
        if (width <= 0 || height <= 0)
            return default;
        var outline = key.Outline / 10f;
        var room = (int)MathF.Ceiling(outline);
        var picture = new Pixmap(width + 2 * room, height + 2 * room);
        fixed (byte* first = picture.Coverage)
            stbtt_MakeGlyphBitmapSubpixel(
                outlines, first + room * picture.Width + room, width, height, picture.Width, scale, scale, phase, 0, key.Glyph);
        return (outline > 0 ? picture.Grow(outline) : picture, left - room, -bottom - room);
    }
}
