namespace Drelan.Kesh.Common.Kit;

/// <summary>The filling of a bar, lighter in its upper half.</summary>
public sealed class LiquidSprite(Color top, Color bottom) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        painter.Box(area, 3, bottom.Times(tint));
        var upper = MathF.Round(area.Height * 0.46f);
        painter.Fill(new(area.Left, area.Top - upper, area.Width, upper), top.Times(tint));
    }
}

/// <summary>The frame of a bar, with a mark at each fifth.</summary>
internal sealed class NotchedFrame : Sprite
{
    private const int Parts = 5;

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var (inset, line) = (painter.Pixels(4), painter.Pixels(1.5f));
        for (var part = 1; part < Parts; part++)
            painter.Fill(new(MathF.Round(area.Left + area.Width * part / Parts), area.Bottom + inset, line, area.Height - 2 * inset),
                Theme.Soot.WithAlpha(0.38f * tint.A));
        painter.Frame(area, 6, 2, Color.Hex("8A6A48").Times(tint));
    }
}
