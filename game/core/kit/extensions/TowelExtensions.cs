namespace Drelan.Kesh.Common.Kit;

/// <summary>A linen towel that hangs from the top of the screen, with folds, embroidery and a fringe.</summary>
public static class TowelExtensions
{
    private static readonly Color fold = Color.Hex("5A4A34");

    public static ObjectBuilder Towel(this ObjectBuilder element) => element.Mirrors()
        .Picture(new LayeredSprite(new ShadowSprite(0.75f, 2, 30, 8), new FringeSprite(), new ClothSprite(Theme.Linen, 2)), isHit: true)
        .Fold(0, 0.05f, 0.16f, 0)
        .Fold(0.30f, 0.36f, 0, 0.07f).Fold(0.36f, 0.42f, 0.07f, 0)
        .Fold(0.66f, 0.73f, 0, 0.08f).Fold(0.73f, 0.80f, 0.08f, 0)
        .Fold(0.9f, 0.95f, 0, 0.2f).Fold(0.95f, 1, 0.2f, 0.2f)
        .Element("Teeth", band => band.Across(16, 15).Stitched(Embroidery.Teeth, 5))
        .Element("Birds", band => band.Across(41, 94).Stitched(Embroidery.Birds, 7.2f))
        .Element("Zigzag", band => band.Across(149, 23).Stitched(Embroidery.Zigzag, 4.5f, Theme.DeepRed));

    /// <summary>
    /// Shades the cloth between two positions, which are parts of its width. The shade changes from <paramref name="dark"/> to
    /// <paramref name="darkThere"/>.
    /// </summary>
    private static ObjectBuilder Fold(this ObjectBuilder towel, float from, float to, float dark, float darkThere) =>
        towel.Element("Fold", part =>
        {
            part.Built.Rect().SetAnchors(new(from, 0), new(to, 1));
            part.Built.Rect().SetOffsets(default, default);
            part.Picture(new HorizontalGradientSprite(fold.WithAlpha(dark), fold.WithAlpha(darkThere)));
        });

    /// <summary>Places a band across the towel. <paramref name="above"/> is its distance from the lower end, in canvas units.</summary>
    private static ObjectBuilder Across(this ObjectBuilder band, float above, float height)
    {
        band.Built.Rect().SetAnchors(new(0, 0), new(1, 0));
        band.Built.Rect().SetOffsets(new(12, above), new(-12, above + height));
        return band;
    }

    /// <summary>Threads that hang below the cloth, some of them red.</summary>
    private sealed class FringeSprite : Sprite
    {
        private const int Threads = 50;

        private static readonly Color pale = Color.Hex("DDD1B6");
        private static readonly Color dark = Color.Hex("CBBD9E");

        protected override void Paint(Painter painter, Rect area, Color tint)
        {
            var (width, step) = (painter.Pixels(6), (area.Width - 10 * painter.Scale) / (Threads - 1));
            for (var i = 0; i < Threads; i++)
            {
                var left = MathF.Round(area.Left + 5 * painter.Scale + i * step - width / 2f);
                var length = painter.Pixels(24 + i % 2 * 5);
                var color = i % 7 == 3 ? Theme.Red : i % 2 == 0 ? pale : dark;
                painter.Fill(new(left, area.Bottom - length, width, length + painter.Pixels(6)), color.Times(tint));
            }
        }
    }
}
