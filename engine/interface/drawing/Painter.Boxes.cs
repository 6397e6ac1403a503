namespace Drelan.Engine;

public sealed partial class Painter
{
    /// <summary>Draws a filled box with round corners. The radius is in canvas units.</summary>
    public void Box(Rect area, float radius, Color color)
    {
        var corner = Corner(area, radius);
        Slice(Find(BoxMaker.Box, corner), area, corner, color);
    }

    /// <summary>Draws a line along the inside of a box's edge. The radius and the line's width are in canvas units.</summary>
    public void Frame(Rect area, float radius, float width, Color color)
    {
        var (corner, line) = (Corner(area, radius), Pixels(width));
        Slice(Find(BoxMaker.Frame, corner, line), area, Math.Max(corner, line) + 1, color);
    }

    /// <summary>Draws the soft shadow of a box, <paramref name="drop"/> lower than the box. All lengths are in canvas units.</summary>
    public void Shadow(Rect area, float radius, float blur, float drop, Color color)
    {
        var (corner, soft) = (Corner(area, radius), Pixels(blur));
        Slice(Find(BoxMaker.Shadow, corner, soft), area.Shrink(-soft).Move(0, -MathF.Round(drop * Scale)), corner + 2 * soft, color);
    }

    /// <summary>Returns the radius of the corners in pixels, at most half of the shorter side. So a large radius makes a pill.</summary>
    private int Corner(Rect area, float radius) => Math.Max(1, Math.Min(Pixels(radius), (int)MathF.Min(area.Width, area.Height) / 2));

    private sealed class BoxMaker(Func<PixmapKey, Pixmap> make) : IPixmapMaker
    {
        public static readonly BoxMaker Box = new(static key => Filled(2 * key.A + 2, 0, key.A));

        public static readonly BoxMaker Frame = new(static key =>
        {
            var (corner, line) = (key.A, key.B);
            var size = 2 * Math.Max(corner, line) + 4;
            var (frame, hole) = (Filled(size, 0, corner), Filled(size, line, Math.Max(0, corner - line)));
            for (var i = 0; i < frame.Coverage.Length; i++)
                frame.Coverage[i] = (byte)Math.Max(0, frame.Coverage[i] - hole.Coverage[i]);
            return frame;
        });

        public static readonly BoxMaker Shadow = new(static key =>
        {
            var (corner, soft) = (key.A, key.B);
            var shadow = Filled(2 * (corner + 2 * soft) + 2, soft, corner);
            shadow.Blur(Math.Max(1, soft / 3));
            return shadow;
        });

        public Pixmap Make(PixmapKey key) => make(key);

        private static Pixmap Filled(int size, int inset, int corner) =>
            Shape.RoundBox(inset, inset, size - 2 * inset, size - 2 * inset, corner).Fill(size, size);
    }
}
