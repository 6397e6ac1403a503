using System.Runtime.InteropServices;
using HarfBuzzSharp;
using static StbTrueTypeSharp.StbTrueType;
using Buffer = HarfBuzzSharp.Buffer;

namespace Drelan.Engine;

/// <summary>A letter's picture: typeface, number, size in sixteenths of a pixel, quarter pixels to the right, outline in tenths.</summary>
internal readonly record struct GlyphKey(FontFace Face, int Glyph, int Size, int Phase, int Outline);

/// <summary>A letter on the page, and where its lower left corner lies from the pen.</summary>
internal readonly record struct Glyph(Patch Patch, short Left, short Bottom);

/// <summary>One font file: says which glyphs a text takes and where they stand, and draws them.</summary>
internal sealed unsafe class FontFace
{
    // Old-style digits, the default of some typefaces, are of uneven height.
    private static readonly Feature[] features = [Feature.Parse("lnum")];
    private static readonly Feature[] evenFeatures = [Feature.Parse("lnum"), Feature.Parse("tnum")];

    private readonly stbtt_fontinfo outlines;
    private readonly HarfBuzzSharp.Font shaper;
    private readonly Dictionary<int, bool> known = [];
    private readonly float unitsPerEm;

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
        CapHeight = shaper.OpenTypeMetrics.TryGetPosition(OpenTypeMetricsTag.CapHeight, out var height) ? height / unitsPerEm : 0.68f;
    }

    /// <summary>Height of a capital letter at size 1.</summary>
    public float CapHeight { get; }

    public int GlyphOf(int letter) => stbtt_FindGlyphIndex(outlines, letter);

    public bool Has(int letter)
    {
        if (!known.TryGetValue(letter, out var has))
            known[letter] = has = GlyphOf(letter) != 0;
        return has;
    }

    /// <summary>Works out the glyphs of a text in one direction and script, from left to right, at size 1.</summary>
    public void Shape(Buffer buffer, ReadOnlySpan<char> text, int start, bool rightToLeft, bool evenDigits, List<PlacedGlyph> into)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        shaper.Shape(buffer, evenDigits ? evenFeatures : features);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
            into.Add(new()
            {
                Face = this,
                Index = (int)infos[i].Codepoint,
                Letter = start + (int)infos[i].Cluster,
                Advance = places[i].XAdvance / unitsPerEm,
                X = places[i].XOffset / unitsPerEm,
                Y = places[i].YOffset / unitsPerEm,
            });
    }

    /// <summary>Draws a glyph; none for those without ink.</summary>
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
            stbtt_MakeGlyphBitmapSubpixel(outlines, first + room * picture.Width + room, width, height, picture.Width, scale, scale, phase, 0, key.Glyph);
        return (outline > 0 ? picture.Grow(outline) : picture, left - room, -bottom - room);
    }
}
