namespace Drelan.Engine;

public sealed partial class Painter
{
    /// <summary>Draws a glyph. Its baseline is rounded to whole pixels and its horizontal position to quarter pixels.</summary>
    internal void DrawGlyph(FontFace face, int glyph, float x, float baseline, float size, float outline, Color color)
    {
        var quarters = (int)MathF.Floor(x * 4 + 0.5f);
        var whole = quarters >> 2;
        var drawn = page.Find(new GlyphKey(face, glyph, (int)MathF.Round(size * 16), quarters & 3, (int)(outline * Scale * 10)));
        Draw(drawn.Patch, whole + drawn.Left, MathF.Round(baseline) + drawn.Bottom, color);
    }
}
