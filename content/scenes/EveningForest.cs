using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Content;

/// <summary>A low sun behind rows of spruces: the first picture that a new player sees.</summary>
internal sealed class EveningForest : Sprite, IPixmapMaker
{
    private const string Spruce = "M50 0L63 24L57 23L73 50L65 49L85 78L74 77L94 104L6 104L26 77L15 78L35 49L27 50L43 23L37 24Z";

    /// <summary>The share of each tree that the ground hides. Farther down, there would be small holes between the trees.</summary>
    private const float Hidden = 0.55f;

    private static readonly Sprite sky = new GradientSprite(Color.Hex("16263A"), Color.Hex("E2A066"));
    private static readonly Sprite sun = new DiscSprite(Color.Hex("FBE3B4"), blur: 12);

    /// <summary>The rows of trees, the farthest first. Ground and Tree are heights, from 0 to 1 of the picture's height.</summary>
    private static readonly (Color Color, float Ground, float Tree)[] rows =
        [(Color.Hex("94665A"), 0.33f, 0.17f), (Color.Hex("5B4851"), 0.25f, 0.27f), (Color.Hex("1F2833"), 0.14f, 0.42f)];

    public Pixmap Make(PixmapKey key) => Shape.FromPath(Spruce).Fill(key.A, key.A, key.A / 100f);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        PaintOther(sky, painter, area, tint);
        var size = area.Height * 0.14f;
        PaintOther(sun, painter, new(area.X + area.Width * 0.83f, area.Y + area.Height * 0.34f, size, size), tint);
        foreach (var (color, ground, tree) in rows)
        {
            var hill = area with { Height = MathF.Round(area.Height * ground) };
            painter.Fill(hill, color.Times(tint));
            var x = area.Left;
            for (var i = 0; x < area.Right; i++)
            {
                // Three heights, in an order that repeats too late to be noticed.
                var height = (int)(area.Height * tree * (1 - i * i % 11 % 3 * 0.17f));
                painter.Draw(
                    painter.Find(this, height), MathF.Round(x - height / 2f), hill.Top - MathF.Round(height * Hidden), color.Times(tint));
                x += height * 0.34f;
            }
        }
    }
}
