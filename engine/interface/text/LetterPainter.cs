/*
 * Lays a text out without wrapping, then composes it on the CPU into a four-byte-per-pixel picture
 * that becomes a texture. Paint sizes the picture and runs Write twice over the same layout, dark
 * outlines before white letters; Write places each glyph, and Cover blends its coverage over what
 * the picture already holds.
 */
namespace Drelan.Engine;

/// <summary>Writes texts into textures of their own, for use in the world: white letters with a thin dark edge.</summary>
internal sealed class LetterPainter(UserInterface ui) : ITextPainter
{
    private const float EdgeShare = 0.05f;

    public Texture Paint(string text, int pixels)
    {
        var layout = new TextLayout();
        layout.Set(ui.Fonts, ui.DefaultFont, text, float.PositiveInfinity);
        var edge = Math.Max(1, (int)(pixels * EdgeShare));
        var room = edge + 2;
        // Even an empty text yields one line of zero width, so the picture is never smaller than
        // its margins.
        var width = (int)MathF.Ceiling(layout.Width * pixels) + 2 * room;
        var height = (int)(pixels * 1.3f) * layout.Lines.Count + 2 * room;
        var picture = new byte[width * height * 4];
        // Draw all outlines first, so that none covers the letter beside it.
        Write(layout, pixels, edge * 10, 0, picture, width, room);
        Write(layout, pixels, 0, 255, picture, width, room);
        return new(width, height, picture, shrinks: true);
    }

    private static void Write(TextLayout layout, int pixels, int outline, byte tone, byte[] picture, int width, int room)
    {
        foreach (var glyph in layout.Glyphs)
        {
            var (letter, left, bottom) = glyph.Face.Draw(new(glyph.Face, glyph.Index, pixels * 16, 0, outline));
            if (letter is null)
                continue;
            var line = layout.Lines[glyph.Line];
            // Shorter lines are centred: with widths of 5 and 3 at 40 pixels, the shorter one
            // starts 40 pixels further right.
            var x = room + (int)((layout.Width - line.Width) / 2 * pixels + glyph.X * pixels) + left;
            var baseline = room + (int)(pixels * (1.3f * glyph.Line + 1));
            // Rows count downwards, so heights above the baseline are subtracted.
            Cover(picture, width, letter, x, baseline - (int)(glyph.Y * pixels) - bottom - letter.Height, tone);
        }
    }

    private static void Cover(byte[] picture, int width, Pixmap letter, int left, int top, byte tone)
    {
        var height = picture.Length / 4 / width;
        for (var y = Math.Max(0, -top); y < letter.Height && top + y < height; y++)
            for (var x = Math.Max(0, -left); x < letter.Width && left + x < width; x++)
            {
                var covered = letter.Coverage[y * letter.Width + x];
                // Also keeps alpha above 0 for the division below.
                if (covered == 0)
                    continue;
                var at = ((top + y) * width + left + x) * 4;
                var alpha = covered + picture[at + 3] * (255 - covered) / 255;
                // Colours are stored unmultiplied, hence the division: white with coverage 128
                // over opaque black gives alpha 255 and tone 128.
                for (var part = 0; part < 3; part++)
                    picture[at + part] = (byte)((tone * covered + picture[at + part] * picture[at + 3] * (255 - covered) / 255) / alpha);
                picture[at + 3] = (byte)alpha;
            }
    }
}
