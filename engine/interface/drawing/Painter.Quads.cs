/*
 * Turns areas with texture coordinates and corner colours into quads of the batch, cut to the
 * current clip. Draw and Add choose the batch's texture first and then pass through AddTo. It cuts
 * an upright area as a rectangle, while a turned one goes through AddTurned and AddPolygon as a
 * polygon. BeginScreen and Begin must have set the screen height, clip and transform before. Areas
 * count y from the bottom and vertices from the top, so both paths flip y once.
 */
using System.Numerics;

namespace Drelan.Engine;

public sealed partial class Painter
{
    /// <summary>Draws a texture that is not on the shared one. Costs a draw call.</summary>
    public void Draw(Texture texture, Rect area, Color color)
    {
        batch.Use(texture);
        // Textures that cameras draw into are upside down.
        var (top, height) = texture is RenderTexture ? (1, -1) : (0, 1);
        var packed = Pack(color);
        AddTo(area, new(0, top, 1, height), packed, packed, packed, packed);
        batch.Use(null);
    }

    /// <summary>Draws a part of the shared texture, as all pictures do. The source is in its pixels, with y pointing down.</summary>
    private void Add(Rect area, Rect source, uint upperLeft, uint lowerLeft, uint lowerRight, uint upperRight)
    {
        // Returns at once if the shared texture is already in use. After the batch is cleared,
        // this opens its first part.
        batch.Use(null);
        var (across, down) = (1f / page.Width, 1f / page.Height);
        AddTo(area, new(source.X * across, source.Y * down, source.Width * across, source.Height * down), upperLeft, lowerLeft, lowerRight,
            upperRight);
    }

    private void AddTo(Rect area, Rect uv, uint upperLeft, uint lowerLeft, uint lowerRight, uint upperRight)
    {
        if (area.IsEmpty)
            return;
        if (isTurned)
        {
            AddTurned(area, uv, upperLeft, lowerLeft, lowerRight, upperRight);
            return;
        }
        var clip = look.Clip;
        if (area.Left >= clip.Right || area.Right <= clip.Left || area.Bottom >= clip.Top || area.Top <= clip.Bottom)
            return;
        var shown = area.Cut(clip);
        if (shown != area)
        {
            // Texture coordinates shrink in proportion to the area. If 20 of 100 pixels are cut
            // off at the left and uv.Width is 0.5, uv.X moves by 20 * 0.005 = 0.1.
            var (across, down) = (uv.Width / area.Width, uv.Height / area.Height);
            uv = new(
                uv.X + (shown.Left - area.Left) * across, uv.Y + (area.Top - shown.Top) * down, shown.Width * across, shown.Height * down);
        }
        var (top, bottom) = (screenHeight - shown.Top, screenHeight - shown.Bottom);
        // Set all four corners before the next Add, which may move the vertices to a larger array.
        var corners = batch.Add();
        corners[0] = new(new(shown.Left, top), new(uv.X, uv.Y), upperLeft);
        corners[1] = new(new(shown.Left, bottom), new(uv.X, uv.Top), lowerLeft);
        corners[2] = new(new(shown.Right, bottom), new(uv.Right, uv.Top), lowerRight);
        corners[3] = new(new(shown.Right, top), new(uv.Right, uv.Y), upperRight);
    }

    private void AddTurned(Rect area, Rect uv, uint upperLeft, uint lowerLeft, uint lowerRight, uint upperRight)
    {
        Span<QuadVertex> corners =
        [
            new(Turn(area.Left, area.Top), new(uv.X, uv.Y), upperLeft),
            new(Turn(area.Left, area.Bottom), new(uv.X, uv.Top), lowerLeft),
            new(Turn(area.Right, area.Bottom), new(uv.Right, uv.Top), lowerRight),
            new(Turn(area.Right, area.Top), new(uv.Right, uv.Y), upperRight),
        ];
        AddPolygon(corners);
    }

    private Vector2 Turn(float x, float y)
    {
        // The transform works with y pointing up, so the flip has to come after it.
        var point = Vector2.Transform(new(x, y), turn);
        return point with { Y = screenHeight - point.Y };
    }

    /// <summary>Clips a convex polygon and draws the rest as quads.</summary>
    private void AddPolygon(ReadOnlySpan<QuadVertex> corners)
    {
        // Each of the four edges adds at most one corner to a convex polygon, so a quad ends with
        // 8 at most.
        Span<QuadVertex> from = stackalloc QuadVertex[16];
        Span<QuadVertex> to = stackalloc QuadVertex[16];
        corners.CopyTo(from);
        var count = corners.Length;
        // An edge (a, b, c) keeps the points where a * x + b * y + c is at least 0. With a height
        // of 1080 and a clip top of 1000, that is y >= 80 from the top.
        var clip = look.Clip;
        Span<Vector3> edges =
        [
            new(1, 0, -clip.Left), new(-1, 0, clip.Right), new(0, 1, clip.Top - screenHeight), new(0, -1, screenHeight - clip.Bottom),
        ];
        foreach (var edge in edges)
        {
            count = Cut(from[..count], edge, to);
            var swap = from;
            from = to;
            to = swap;
        }
        // Makes a fan around corner 0, two triangles per quad. Five corners give 0, 1, 2, 3 and 0,
        // 3, 4, 4, whose second triangle is empty. Fewer than three corners draw nothing.
        for (var i = 1; i + 1 < count; i += 2)
        {
            var quad = batch.Add();
            quad[0] = from[0];
            quad[1] = from[i];
            quad[2] = from[i + 1];
            quad[3] = from[Math.Min(i + 2, count - 1)];
        }
    }

    /// <summary>Keeps the part of a polygon that lies on the inner side of a line.</summary>
    private static int Cut(ReadOnlySpan<QuadVertex> from, Vector3 line, Span<QuadVertex> to)
    {
        static float Side(in QuadVertex corner, Vector3 line) => corner.Position.X * line.X + corner.Position.Y * line.Y + line.Z;

        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var (here, next) = (from[i], from[(i + 1) % from.Length]);
            var (inside, nextInside) = (Side(here, line), Side(next, line));
            if (inside >= 0)
                to[count++] = here;
            if (inside >= 0 != nextInside >= 0)
            {
                // The two sides differ in sign here, so the divisor is not 0. Distances of 3 and
                // -1 give 3 / 4, three quarters of the way to the next corner.
                var share = inside / (inside - nextInside);
                to[count++] = new(Vector2.Lerp(here.Position, next.Position, share), Vector2.Lerp(here.Uv, next.Uv, share), here.Color);
            }
        }
        return count;
    }
}
