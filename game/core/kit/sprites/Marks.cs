namespace Drelan.Kesh.Common.Kit;

/// <summary>A short bright line at the upper edge, which marks the open tab.</summary>
internal sealed class EdgeLine(Color color) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var (inset, height) = (painter.Pixels(18), painter.Pixels(4));
        painter.Fill(new(area.Left + inset, area.Top - painter.Pixels(6) - height, area.Width - 2 * inset, height), color.Times(tint));
    }
}

/// <summary>A small triangle that points down, for drop-down lists.</summary>
internal sealed class TriangleSprite : Sprite, IPixmapMaker
{
    public Pixmap Make(PixmapKey key) => Shape.FromPath("M0 20L100 20L50 80Z").Fill(key.A, key.A, key.A / 100f);

    protected override void Paint(Painter painter, Rect area, Color tint) =>
        painter.Draw(painter.Find(this, (int)area.Height), area.Left, area.Bottom, tint);
}
