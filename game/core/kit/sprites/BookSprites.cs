namespace Drelan.Kesh.Common.Kit;

/// <summary>An open book: a leather cover, the edges of its pages, and two pages that bend into the spine.</summary>
public sealed class BookSprite : Sprite
{
    private const float Spine = 150;

    private static readonly Color shade = Color.Hex("4A3218");

    private static readonly Sprite cover = new LayeredSprite(
        new ShadowSprite(0.7f, 16, 34, 12), new BoardSprite(Color.Hex("6E3326"), 16), new FrameSprite(Color.Hex("2A120C"), 16, 3),
        new Inset(7, new FrameSprite(Theme.Honey.WithAlpha(0.28f), 11, 2)));

    private static readonly Sprite page = new PaperSprite(Color.Hex("EBDDBC"), 4);
    private static readonly Sprite edge = new BoxSprite(Color.Hex("C2AC82"), 4);
    private static readonly Sprite edgeBelow = new BoxSprite(Color.Hex("A08A62"), 4);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        PaintOther(cover, painter, area, tint);
        var inner = area.Shrink(painter.Pixels(18));
        var (line, middle) = (painter.Pixels(4), MathF.Round(area.Centre.X));
        PaintOther(edgeBelow, painter, inner.Shrink(0, -line, 0, line), tint);
        PaintOther(edge, painter, inner.Shrink(line, 0, line, 0), tint);
        inner = inner.Shrink(2 * line, line, 2 * line, line);
        PaintOther(page, painter, inner with { Width = middle - inner.Left }, tint);
        PaintOther(page, painter, inner with { X = middle, Width = inner.Right - middle }, tint);
        Bend(painter, inner, middle);
    }

    /// <summary>Darkens the pages towards the spine, slowly at first and then quickly.</summary>
    private static void Bend(Painter painter, Rect pages, float middle)
    {
        var (near, far) = (painter.Pixels(Spine / 4), painter.Pixels(Spine));
        var (none, soft, dark) = (shade.WithAlpha(0), shade.WithAlpha(0.13f), shade.WithAlpha(0.5f));
        painter.FillAcross(pages with { X = middle - far, Width = far - near }, none, soft);
        painter.FillAcross(pages with { X = middle - near, Width = near }, soft, dark);
        painter.FillAcross(pages with { X = middle, Width = near }, dark, soft);
        painter.FillAcross(pages with { X = middle + near, Width = far - near }, soft, none);
    }
}

/// <summary>A bookmark ribbon with a forked end.</summary>
public sealed class RibbonSprite : Sprite, IPixmapMaker
{
    public Pixmap Make(PixmapKey key)
    {
        var (width, height) = (key.A, key.B);
        return Shape.FromPath($"M0 0L{width} 0L{width} {height}L{width / 2f} {height - width * 0.42f}L0 {height}Z").Fill(width, height);
    }

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var ribbon = painter.Find(this, (int)area.Width, (int)area.Height);
        painter.Draw(ribbon, area.Left + painter.Pixels(2), area.Bottom - painter.Pixels(3), Color.Black.WithAlpha(0.3f * tint.A));
        painter.Draw(ribbon, area.Left, area.Bottom, Theme.LightRed.Times(tint), Theme.Red.Times(tint));
    }
}
