namespace Drelan.Kesh.Common.Kit;

/// <summary>A figure in a <see cref="LubokSprite"/>.</summary>
/// <param name="Icon">Name of the icon, as in <see cref="Icons"/>, usually with a tint.</param>
/// <param name="X">Position of the figure's centre, from 0 to 1 of the picture's width.</param>
/// <param name="Y">Position of the figure's lower end, from 0 to 1 of the picture's height.</param>
/// <param name="Size">Height of the figure, from 0 to 1 of the picture's height.</param>
public sealed record Print(string Icon, float X, float Y, float Size);

/// <summary>A picture in the style of a coloured woodcut, composed of icons.</summary>
public sealed class LubokSprite(Color sky, params Print[] prints) : Sprite
{
    private const float Horizon = 0.3f;

    private static readonly Color ink = Theme.Ink.WithAlpha(0.85f);
    private static readonly Sprite frame = new LayeredSprite(new FrameSprite(ink, 3, 3), new Inset(7, new FrameSprite(ink, 2, 1.5f)));

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var inner = area.Shrink(painter.Pixels(8));
        var ground = inner with { Height = MathF.Round(inner.Height * Horizon) };
        painter.Fill(area, Color.Hex("F2E6C8").Times(tint));
        painter.Fill(inner, sky.WithAlpha(0.62f * tint.A), sky.WithAlpha(0.08f * tint.A));
        Hatch(painter, inner.Shrink(0, ground.Height, 0, 0));
        painter.Fill(ground, Color.Hex("9DB060").Times(tint), Color.Hex("7C9248").Times(tint));
        painter.Fill(ground with { Y = ground.Top, Height = painter.Pixels(2) }, ink);
        using (painter.Clip(inner))
            foreach (var print in prints)
            {
                var (foot, size) = (inner.At(new(print.X, print.Y)), inner.Height * print.Size);
                PaintOther(Icons.Get(print.Icon), painter, new(foot.X - size / 2, foot.Y, size, size), tint);
            }
        PaintOther(frame, painter, area, tint);
    }

    /// <summary>Draws horizontal lines over the sky, closer together towards the top.</summary>
    private static void Hatch(Painter painter, Rect sky)
    {
        for (var (y, gap) = (sky.Top, 5f); y > sky.Bottom; y -= MathF.Round(gap * painter.Scale), gap *= 1.14f)
            painter.Fill(sky with { Y = y, Height = painter.Pixels(1) }, Theme.Ink.WithAlpha(0.16f));
    }
}
