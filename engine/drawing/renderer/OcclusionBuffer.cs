using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// A small depth picture of the walls and roofs in view, drawn by the processor (occlusion culling). What lies wholly behind them
/// need not be drawn: in a village, that is most things.
/// </summary>
internal sealed class OcclusionBuffer
{
    private const int Width = 320, Height = 180;

    /// <summary>Most corners that a face can have: its own, and one for each edge that is cut off at the eye.</summary>
    private const int MostCorners = 8;

    private const int LeastPoints = 6;

    private readonly float[] nearness = new float[Width * Height];
    private Matrix4x4 look;
    private float nearest;

    /// <summary>0 for the view of an eye, 1 for the view of the sun, in which all rays are parallel.</summary>
    private float parallel;

    /// <summary>Whether there is nothing that could hide anything.</summary>
    public bool IsEmpty { get; private set; } = true;

    public void Clear() => IsEmpty = true;

    /// <summary>Draws everything that hides something into the small picture.</summary>
    public void Fill(PieceStore store, RenderView view)
    {
        Begin(view);
        foreach (var batch in store.Batches)
            if (batch.Mesh.Occluders.Length > 0)
                for (var i = 0; i < batch.Pieces.Count; i++)
                    if (batch.Pieces[i] is var piece
                        && !piece.Material.Faded
                        && view.Sees(piece.SceneObject)
                        && (parallel == 0 || piece.CastsShadow)
                        && batch.Balls[i] is var ball && IsLarge(ball, view) && view.Frustum.Touches(new(ball.X, ball.Y, ball.Z), ball.W))
                        Add(batch.Instances[i], batch.Mesh);
    }

    public void Begin(RenderView view)
    {
        (look, nearest, parallel) = (view.ViewProjection, view.Near, view.Kind == ViewKind.Sun ? 1 : 0);
        Array.Clear(nearness);
        IsEmpty = true;
    }

    public void Add(in PieceInstance place, Mesh mesh)
    {
        IsEmpty = false;
        var frame = new Frame(place, look);
        foreach (var face in mesh.Occluders)
            Draw(frame, face);
    }

    /// <summary>Whether a piece is large enough in the small picture to be worth its time.</summary>
    private static bool IsLarge(Vector4 ball, RenderView view) =>
        view.PixelsOf(2 * ball.W, Vector3.Distance(new(ball.X, ball.Y, ball.Z), view.Eye)) * Height > LeastPoints * view.Height;

    /// <summary>Whether a box in the space of a piece is wholly hidden or out of view.</summary>
    public bool Hides(in PieceInstance place, Vector3 low, Vector3 high) =>
        !IsEmpty && Hides(new Frame(place, look), (low + high) / 2, (high - low) / 2);

    /// <summary>Whether a box in the world is wholly hidden or out of view.</summary>
    /// <param name="reach">Distance from the centre to each side.</param>
    public bool Hides(Vector3 centre, Vector3 reach) => !IsEmpty && Hides(new Frame(look), centre, reach);

    private bool Hides(in Frame frame, Vector3 centre, Vector3 reach)
    {
        var middle = frame.At(centre);
        var (x, y, z) = (frame.X * reach.X, frame.Y * reach.Y, frame.Z * reach.Z);
        var (low, high, near) = (new Vector2(float.MaxValue), new Vector2(float.MinValue), 0f);
        for (var corner = 0; corner < 8; corner++)
        {
            var point = middle + ((corner & 1) == 0 ? x : -x) + ((corner & 2) == 0 ? y : -y) + ((corner & 4) == 0 ? z : -z);
            if (point.W < nearest && parallel == 0)
                return false;
            var seen = Project(point);
            (low, high, near) = (Vector2.Min(low, new(seen.X, seen.Y)), Vector2.Max(high, new(seen.X, seen.Y)), MathF.Max(near, seen.Z));
        }
        // One point more on each side, as faces cover only those points whose middle they contain.
        var (left, right) = ((int)MathF.Max(0, low.X - 1), (int)MathF.Min(Width, high.X + 2));
        var (bottom, top) = ((int)MathF.Max(0, low.Y - 1), (int)MathF.Min(Height, high.Y + 2));
        // The box lies beside the picture.
        if (left >= right)
            return true;
        for (var row = bottom; row < top; row++)
            if (!IsNearer(nearness.AsSpan(row * Width + left, right - left), near))
                return false;
        return true;
    }

    private static bool IsNearer(ReadOnlySpan<float> points, float than)
    {
        var limit = new Vector<float>(than);
        var many = MemoryMarshal.Cast<float, Vector<float>>(points);
        foreach (var some in many)
            if (Vector.LessThanOrEqualAny(some, limit))
                return false;
        foreach (var one in points[(many.Length * Vector<float>.Count)..])
            if (one <= than)
                return false;
        return true;
    }

    private void Draw(in Frame frame, Vector3[] face)
    {
        Span<Vector3> corners = stackalloc Vector3[MostCorners];
        var count = 0;
        var before = frame.At(face[^1]);
        foreach (var corner in face)
        {
            var point = frame.At(corner);
            // Cuts off the part of the face that lies behind the eye.
            if (parallel == 0 && point.W < nearest != before.W < nearest)
                corners[count++] = Project(Vector4.Lerp(before, point, (nearest - before.W) / (point.W - before.W)));
            if (parallel > 0 || point.W >= nearest)
                corners[count++] = Project(point);
            before = point;
        }
        if (count > 2)
            Draw(corners[..count]);
    }

    private void Draw(ReadOnlySpan<Vector3> corners)
    {
        var slope = Slope(corners);
        if (!float.IsFinite(slope.X + slope.Y))
            return;
        // The farthest part of the face within a point decides how near the face is there.
        var start = corners[0].Z - corners[0].X * slope.X - corners[0].Y * slope.Y - (MathF.Abs(slope.X) + MathF.Abs(slope.Y)) / 2;
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (var corner in corners)
            (low, high) = (MathF.Min(low, corner.Y), MathF.Max(high, corner.Y));
        var (first, last) = (Math.Max(0, (int)MathF.Ceiling(low - 0.5f)), Math.Min(Height - 1, (int)MathF.Floor(high - 0.5f)));
        for (var row = first; row <= last; row++)
        {
            var y = row + 0.5f;
            var (left, right) = (float.MaxValue, float.MinValue);
            var from = corners[^1];
            foreach (var to in corners)
            {
                if (from.Y <= y != to.Y <= y)
                {
                    var x = from.X + (y - from.Y) * (to.X - from.X) / (to.Y - from.Y);
                    (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
                }
                from = to;
            }
            var (begin, end) = (Math.Max(0, (int)MathF.Ceiling(left - 0.5f)), (int)MathF.Floor(MathF.Min(right, Width) - 0.5f) + 1);
            if (begin < end)
                Fill(nearness.AsSpan(row * Width + begin, end - begin), start + y * slope.Y + (begin + 0.5f) * slope.X, slope.X);
        }
    }

    private static void Fill(Span<float> points, float value, float step)
    {
        var many = MemoryMarshal.Cast<float, Vector<float>>(points);
        var values = new Vector<float>(value) + Vector<float>.Indices * step;
        foreach (ref var some in many)
        {
            some = Vector.Max(some, values);
            values += new Vector<float>(step * Vector<float>.Count);
        }
        for (var i = many.Length * Vector<float>.Count; i < points.Length; i++)
            points[i] = MathF.Max(points[i], value + i * step);
    }

    /// <summary>Returns how the nearness of a flat face grows from point to point, along x and y.</summary>
    private static Vector2 Slope(ReadOnlySpan<Vector3> corners)
    {
        var (normal, first) = (Vector3.Zero, corners[0]);
        for (var i = 2; i < corners.Length; i++)
            normal += Vector3.Cross(corners[i - 1] - first, corners[i] - first);
        return new Vector2(normal.X, normal.Y) / -normal.Z;
    }

    /// <summary>Returns a point's position in the small picture, and its nearness: above 0, and larger the nearer it is.</summary>
    private Vector3 Project(Vector4 point) => new(
        (point.X / point.W * 0.5f + 0.5f) * Width, (point.Y / point.W * 0.5f + 0.5f) * Height, (1 - parallel * point.Z * 0.5f) / point.W);

    /// <summary>Transforms points of a piece, or of the world, into the view.</summary>
    private readonly struct Frame
    {
        public readonly Vector4 X, Y, Z;
        private readonly Vector4 origin;

        public Frame(in Matrix4x4 look) => (X, Y, Z, origin) = (look[0], look[1], look[2], look[3]);

        public Frame(in PieceInstance place, in Matrix4x4 look)
        {
            X = look[0] * place.RowX.X + look[1] * place.RowY.X + look[2] * place.RowZ.X;
            Y = look[0] * place.RowX.Y + look[1] * place.RowY.Y + look[2] * place.RowZ.Y;
            Z = look[0] * place.RowX.Z + look[1] * place.RowY.Z + look[2] * place.RowZ.Z;
            origin = look[0] * place.RowX.W + look[1] * place.RowY.W + look[2] * place.RowZ.W + look[3];
        }

        public Vector4 At(Vector3 place) => X * place.X + Y * place.Y + Z * place.Z + origin;
    }
}
