using System.Numerics;

namespace Drelan.Engine;

/// <summary>A shape with straight edges that is filled with exact pixel coverage. The y axis points down.</summary>
public sealed class Shape
{
    private readonly List<List<Vector2>> contours = [];
    private List<Vector2>? open;
    private Vector2 start;

    public Vector2 Pen { get; private set; }

    /// <summary>Creates a shape from a path in the format of SVG files.</summary>
    public static Shape FromPath(string path) => new PathReader(path).Read();

    public static Shape RoundBox(float x, float y, float width, float height, float radius)
    {
        var shape = new Shape();
        radius = Math.Min(radius, Math.Min(width, height) / 2);
        shape.Move(new(x + radius, y));
        shape.Line(new(x + width - radius, y));
        shape.Arc(new(radius), 0, false, true, new(x + width, y + radius));
        shape.Line(new(x + width, y + height - radius));
        shape.Arc(new(radius), 0, false, true, new(x + width - radius, y + height));
        shape.Line(new(x + radius, y + height));
        shape.Arc(new(radius), 0, false, true, new(x, y + height - radius));
        shape.Line(new(x, y + radius));
        shape.Arc(new(radius), 0, false, true, new(x + radius, y));
        shape.Close();
        return shape;
    }

    public void Move(Vector2 to)
    {
        contours.Add(open = [to]);
        Pen = start = to;
    }

    public void Line(Vector2 to)
    {
        if (open is null)
            Move(Pen);
        open!.Add(to);
        Pen = to;
    }

    public void Quadratic(Vector2 control, Vector2 to)
    {
        const int Steps = 8;
        var from = Pen;
        for (var i = 1; i <= Steps; i++)
        {
            var t = i / (float)Steps;
            var u = 1 - t;
            Line(u * u * from + 2 * u * t * control + t * t * to);
        }
    }

    public void Cubic(Vector2 first, Vector2 second, Vector2 to)
    {
        const int Steps = 10;
        var from = Pen;
        for (var i = 1; i <= Steps; i++)
        {
            var t = i / (float)Steps;
            var u = 1 - t;
            Line(u * u * u * from + 3 * u * u * t * first + 3 * u * t * t * second + t * t * t * to);
        }
    }

    /// <summary>Adds a part of an ellipse. The parameters are those of the arc command in SVG files.</summary>
    public void Arc(Vector2 radius, float turn, bool isLarge, bool isClockwise, Vector2 to)
    {
        var from = Pen;
        radius = Vector2.Abs(radius);
        if (radius.X == 0 || radius.Y == 0 || from == to)
        {
            Line(to);
            return;
        }
        var axes = Matrix3x2.CreateRotation(turn * Maths.ToRadians);
        Matrix3x2.Invert(axes, out var back);
        var half = Vector2.Transform((from - to) / 2, back);
        var reach = (half / radius).LengthSquared();
        if (reach > 1)
            radius *= MathF.Sqrt(reach);
        var below = radius.X * radius.X * half.Y * half.Y + radius.Y * radius.Y * half.X * half.X;
        var above = radius.X * radius.X * radius.Y * radius.Y - below;
        var factor = MathF.Sqrt(MathF.Max(0, above / below)) * (isLarge == isClockwise ? -1 : 1);
        var middle = factor * new Vector2(radius.X * half.Y / radius.Y, -radius.Y * half.X / radius.X);
        var centre = Vector2.Transform(middle, axes) + (from + to) / 2;
        var first = (half - middle) / radius;
        var last = (-half - middle) / radius;
        var begin = MathF.Atan2(first.Y, first.X);
        var span = MathF.Atan2(last.Y, last.X) - begin;
        if (isClockwise && span < 0)
            span += MathF.Tau;
        if (!isClockwise && span > 0)
            span -= MathF.Tau;
        var steps = Math.Max(4, (int)(MathF.Abs(span) * 8));
        for (var i = 1; i < steps; i++)
        {
            var (sine, cosine) = MathF.SinCos(begin + span * i / steps);
            Line(centre + Vector2.Transform(radius * new Vector2(cosine, sine), axes));
        }
        Line(to);
    }

    public void Close()
    {
        if (open is null)
            return;
        Pen = start;
        open = null;
    }

    /// <summary>Draws the filled shape into a new picture of this size.</summary>
    public Pixmap Fill(int width, int height, float scale = 1, Vector2 offset = default)
    {
        // Each edge adds its signed area to the pixels that it crosses, so summing up a row gives the coverage. Rows are two pixels wider
        // than the picture, for edges that end at its right side.
        var stride = width + 2;
        var areas = new float[stride * height + 2];
        foreach (var contour in contours)
            for (var i = 0; i < contour.Count; i++)
                AddEdge(areas, stride, height, contour[i] * scale + offset, contour[(i + 1) % contour.Count] * scale + offset);
        var picture = new Pixmap(width, height);
        for (var y = 0; y < height; y++)
        {
            var sum = 0f;
            for (var x = 0; x < width; x++)
            {
                sum += areas[y * stride + x];
                picture.Coverage[y * width + x] = (byte)(MathF.Min(1, MathF.Abs(sum)) * 255 + 0.5f);
            }
        }
        return picture;
    }

    private static void AddEdge(float[] areas, int stride, int height, Vector2 from, Vector2 to)
    {
        if (from.Y == to.Y)
            return;
        var direction = from.Y > to.Y ? -1 : 1;
        if (direction < 0)
            (from, to) = (to, from);
        var slope = (to.X - from.X) / (to.Y - from.Y);
        var x = from.Y < 0 ? from.X - from.Y * slope : from.X;
        for (var y = Math.Max(0, (int)from.Y); y < Math.Min(height, (int)MathF.Ceiling(to.Y)); y++)
        {
            var rise = MathF.Min(y + 1, to.Y) - MathF.Max(y, from.Y);
            var next = x + slope * rise;
            var left = Math.Clamp(MathF.Min(x, next), 0, stride - 1.001f);
            var right = Math.Clamp(MathF.Max(x, next), 0, stride - 1.001f);
            AddToRow(areas.AsSpan(y * stride), left, right, rise * direction);
            x = next;
        }
    }

    /// <summary>Adds the area to the right of an edge that crosses one row between two x positions.</summary>
    private static void AddToRow(Span<float> row, float left, float right, float area)
    {
        var first = (int)left;
        var end = (int)MathF.Ceiling(right);
        if (end <= first + 1)
        {
            var middle = 0.5f * (left + right) - first;
            row[first] += area - area * middle;
            row[first + 1] += area * middle;
            return;
        }
        var perPixel = 1 / (right - left);
        var covered = 0f;
        for (var pixel = first; pixel < end; pixel++)
        {
            // The share of the pixel to the right of the edge, as if the edge crossed the full height of the row.
            var from = MathF.Max(left, pixel);
            var to = MathF.Min(right, pixel + 1);
            var crossed = (to - from) * perPixel;
            var before = (from - left) * perPixel;
            var share = before * 1 + crossed * (pixel + 1 - (from + to) / 2);
            row[pixel] += area * (share - covered);
            covered = share;
        }
        row[end] += area * (1 - covered);
    }
}
