using System.Numerics;

namespace Drelan.Engine;

public sealed partial class Label
{
    private const float SmallestShare = 0.6f;

    /// <summary>
    /// Edges are rounded to whole pixels, so an element can be up to this many canvas units narrower than the text that it was made for.
    /// The text is not laid out again for so small a difference.
    /// </summary>
    private const float PixelError = 3;

    private TextLayout? layout;
    private float measuredFor = float.NaN;
    private bool measuredRightToLeft;
    private float scrolled;
    private Vector2 fittedFor = new(float.NaN);
    private float share = 1;

    /// <summary>The input field whose text the label shows, with caret and selection. Null for all other labels.</summary>
    internal InputField? Field { get; set; }

    /// <summary>Whether the text of the input field runs from right to left.</summary>
    internal bool RightToLeft => Measure(float.PositiveInfinity).RightToLeft;

    /// <summary>Returns the index in the text at which the caret is nearest to a point of the screen.</summary>
    internal int LetterAt(Vector2 point)
    {
        var lines = Measure(float.PositiveInfinity);
        var local = RectTransform.ToLocal(new(point, 0));
        var rect = RectTransform.Rect;
        var left = rect.Left + Math.Max(0, rect.Width - lines.Width * size) * AlignXOf(lines) - scrolled;
        return lines.LetterAt(0, (local.X - left) / size);
    }

    protected internal override void Paint(Painter painter)
    {
        if (Field is not null)
        {
            PaintField(painter, Field);
            return;
        }
        if (text.Length == 0)
            return;
        var (lines, shownSize) = LayInto(painter.Area.Size / painter.Scale);
        if (outline > 0)
            PaintLines(painter, lines, shownSize, outlineColor with { A = outlineColor.A * Color.A }, outline);
        PaintLines(painter, lines, shownSize, ColorFor(painter), 0);
    }

    /// <summary>
    /// Lays the text out for a space of this size in canvas units. Returns the lines and the font size, which may be smaller than
    /// <see cref="Size"/>.
    /// </summary>
    internal (TextLayout Lines, float Size) LayInto(Vector2 room)
    {
        if (overflow != Overflow.Shrinks)
            return (Measure(wraps ? room.X : float.PositiveInfinity), size);
        if (!wraps)
        {
            var line = Measure(float.PositiveInfinity);
            return (line, line.Width * size > room.X ? Math.Max(size * SmallestShare, room.X / line.Width) : size);
        }
        if (fittedFor != room)
            (fittedFor, share) = (room, LargestShare(room));
        return (Measure(room.X / share), size * share);
    }

    /// <summary>
    /// Returns the horizontal part of <see cref="Align"/>, mirrored where the element is. Wrapped texts in scripts that run from right to
    /// left always start at the right edge.
    /// </summary>
    internal float AlignXOf(TextLayout lines) =>
        RectTransform.IsMirrored || wraps && lines.RightToLeft && align.X == 0 ? 1 - align.X : align.X;

    /// <summary>Returns the largest share of the font size at which all lines fit into the space and no word is split.</summary>
    private float LargestShare(Vector2 room)
    {
        const float Step = 0.05f;
        for (var tried = 1f; tried > SmallestShare; tried -= Step)
            if (Measure(room.X / tried) is { TearsWords: false } lines && lines.Lines.Count * LineHeight * tried <= room.Y + 1)
                return tried;
        return SmallestShare;
    }

    private void PaintLines(Painter painter, TextLayout lines, float shownSize, Color color, float grown)
    {
        var face = Interface.Fonts.First(FontOrDefault);
        var (area, pixels) = (painter.Area, shownSize * painter.Scale);
        var step = LineHeight * shownSize / size * painter.Scale;
        // Centre capital letters vertically in their line.
        var top = area.Bottom + (area.Height - step * lines.Lines.Count) * align.Y + step * lines.Lines.Count;
        var cut = overflow == Overflow.Cut && !wraps ? area.Right : float.PositiveInfinity;
        var alignX = AlignXOf(lines);
        foreach (var glyph in lines.Glyphs)
        {
            if (glyph.Letter >= visibleLetters)
                continue;
            var left = area.Left + (area.Width - lines.Lines[glyph.Line].Width * pixels)
                * (cut < float.PositiveInfinity && lines.Width * pixels > area.Width ? 0 : alignX);
            var baseline = MathF.Round(top - step * (glyph.Line + 0.5f) - face.CapHeight * pixels / 2);
            var x = left + glyph.X * pixels;
            if (x + 1.2f * pixels > cut && left + lines.Lines[glyph.Line].Width * pixels > cut + 1)
            {
                PaintDots(painter, face, x, baseline, pixels, color, grown);
                return;
            }
            painter.DrawGlyph(glyph.Face, glyph.Index, x, baseline + glyph.Y * pixels, pixels, grown, color);
        }
    }

    /// <summary>Paints the text of an input field on one line, scrolled so that the caret stays visible.</summary>
    private void PaintField(Painter painter, InputField field)
    {
        var (area, pixels) = (painter.Area, size * painter.Scale);
        var lines = Measure(float.PositiveInfinity);
        var spare = area.Width / painter.Scale - lines.Width * size;
        var caret = lines.PlaceOf(field.Caret) * size;
        scrolled = spare >= 0 ? 0 : Math.Clamp(scrolled, Math.Max(0, caret - area.Width / painter.Scale + 2), Math.Min(caret, -spare + 2));
        var left = area.Left + (Math.Max(0, spare) * AlignXOf(lines) - scrolled) * painter.Scale;
        var middle = area.Bottom + area.Height / 2;
        using var clip = painter.Clip(area.Shrink(-2 * painter.Scale, 0, -2 * painter.Scale, 0));
        var (start, end) = field.Selection;
        if (field.HasKeyboard && start != end)
        {
            var (from, to) = lines.RightToLeft ? (end, start) : (start, end);
            painter.Fill(Rect.Between(new(left + lines.PlaceOf(from) * pixels, middle - pixels * 0.6f),
                new(left + lines.PlaceOf(to) * pixels, middle + pixels * 0.6f)),
                field.CaretColor.WithAlpha(0.25f));
        }
        var baseline = MathF.Round(middle - Interface.Fonts.First(FontOrDefault).CapHeight * pixels / 2);
        foreach (var glyph in lines.Glyphs)
            painter.DrawGlyph(glyph.Face, glyph.Index, left + glyph.X * pixels, baseline + glyph.Y * pixels, pixels, 0, Color);
        if (field.IsCaretShown)
            painter.Fill(
                new(MathF.Round(left + caret * painter.Scale), middle - pixels * 0.6f, painter.Pixels(2), pixels * 1.2f), field.CaretColor);
    }

    private static void PaintDots(Painter painter, FontFace face, float x, float baseline, float pixels, Color color, float grown)
    {
        if (face.GlyphOf('…') is > 0 and var dots)
            painter.DrawGlyph(face, dots, x, baseline, pixels, grown, color);
    }

    private TextLayout Measure(float width)
    {
        var (limit, rightToLeft) = (width / size, Interface.Fonts.IsRightToLeft);
        // Texts with both directions, such as some players' names, have another order in languages that are written from right to left.
        if (measuredRightToLeft == rightToLeft && (measuredFor == limit || MathF.Abs(measuredFor - limit) * size < PixelError))
            return layout!;
        layout ??= new();
        layout.Set(Interface.Fonts, FontOrDefault, text, limit);
        (measuredFor, measuredRightToLeft) = (limit, rightToLeft);
        return layout;
    }

    private Font FontOrDefault => font ?? Interface.DefaultFont;

    private UserInterface Interface => RectTransform.Interface;
}
