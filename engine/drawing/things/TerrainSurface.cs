using System.Collections.Concurrent;
using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A square of ground over a grid of heights and colours. Its corner with the smallest x and z is at the object's position.
/// Heights and colours may change while the game runs.
/// </summary>
public sealed class TerrainSurface : Component
{
    /// <summary>Parts along each side of a tile that can be drawn in different detail, or left out.</summary>
    internal const int Squares = 8;

    /// <summary>
    /// How far the ground may be drawn from its true height, in metres. Beyond this, players seem to sink into the ground or to float.
    /// </summary>
    private const float HeightTolerance = 0.1f;

    /// <summary>Arrays for the corners of a whole tile that are no longer used. The next tile takes one.</summary>
    private static readonly ConcurrentBag<MeshVertex[]> spares = [];

    private readonly List<TerrainPart> parts = [];
    private readonly bool[] rough = new bool[Squares * Squares];
    private Renderer? renderer;

    /// <summary>Length of each side in metres.</summary>
    public float Size { get; private set; } = 100;

    /// <summary>Points along each side, at most 255. Neighbouring tiles should have the same number.</summary>
    public int Samples { get; private set; }

    /// <summary>The corners, or an empty array while the graphics card has them, as nothing else needs them.</summary>
    internal MeshVertex[] Vertices { get; private set; } = [];

    /// <summary>Whether the graphics card needs new corners.</summary>
    internal bool IsChanged => Vertices.Length > 0 || parts.Count > 0;

    internal Vector3 Centre { get; private set; }

    internal float Radius { get; private set; }

    /// <summary>Height in metres from the centre to the highest point.</summary>
    internal float HalfHeight { get; private set; }

    /// <summary>Fills the whole tile. Works on any thread as long as the component is not enabled yet.</summary>
    /// <param name="heightAt">Returns the height in the world at world x and z. Also called for points one step beyond the edges, so
    /// that tiles meet smoothly.</param>
    /// <param name="colourAt">Returns the colour by world x and z, height, and how flat the ground is, where 1 is level.</param>
    public void Fill(
        Vector3 corner, float size, int samples, Func<float, float, float> heightAt, Func<float, float, float, float, Color> colourAt)
    {
        (Size, Samples) = (size, samples);
        parts.Clear();
        Array.Clear(rough);
        Vertices = Work(corner, 0, 0, samples, samples, heightAt, colourAt);
        Measure(Vertices, float.MaxValue, float.MinValue);
    }

    /// <summary>Computes the points around a place again, for instance after the ground was levelled for a building.</summary>
    public void Refresh(Vector3 place, float radius, Func<float, float, float> heightAt, Func<float, float, float, float, Color> colourAt)
    {
        var corner = Transform.Position;
        var step = Size / (Samples - 1);
        var (x, z) = (place.X - corner.X, place.Z - corner.Z);
        var left = Math.Clamp((int)MathF.Floor((x - radius) / step) - 1, 0, Samples);
        var right = Math.Clamp((int)MathF.Ceiling((x + radius) / step) + 2, 0, Samples);
        var bottom = Math.Clamp((int)MathF.Floor((z - radius) / step) - 1, 0, Samples);
        var top = Math.Clamp((int)MathF.Ceiling((z + radius) / step) + 2, 0, Samples);
        if (left >= right || bottom >= top)
            return;
        var part = new TerrainPart(left, bottom, right - left, Work(corner, left, bottom, right, top, heightAt, colourAt));
        if (Vertices.Length > 0)
            Put(part);
        else
            parts.Add(part);
        Measure(part.Corners, Centre.Y - HalfHeight, Centre.Y + HalfHeight);
    }

    /// <summary>
    /// Whether a square has a point whose height can't be guessed from its neighbours, as beside the ground that was levelled for a
    /// building.
    /// </summary>
    internal bool IsRough(int square) => rough[square];

    /// <summary>Hands over all corners, if they are still here, and the parts that have changed since the corners were taken.</summary>
    internal (MeshVertex[] All, TerrainPart[] Parts) Take()
    {
        var taken = (Vertices, parts.ToArray());
        Vertices = [];
        parts.Clear();
        return taken;
    }

    /// <summary>Keeps an array for the next tile, after its corners were copied to the graphics card.</summary>
    internal static void Recycle(MeshVertex[] corners)
    {
        // About three tiles come at a time while a player walks.
        if (spares.Count < 3)
            spares.Add(corners);
    }

    /// <summary>Takes the corners back, before the graphics card frees its copy.</summary>
    internal void GiveBack(MeshVertex[] corners)
    {
        Vertices = corners;
        foreach (var part in parts)
            Put(part);
        parts.Clear();
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Terrain.Add(this);
    }

    protected override void OnDisabled() => renderer?.Terrain.Remove(this);

    private void Put(TerrainPart part)
    {
        for (var row = 0; row < part.Rows; row++)
            part.Row(row).CopyTo(Vertices.AsSpan((part.Bottom + row) * Samples + part.Left));
    }

    private MeshVertex[] Work(
        Vector3 corner, int left, int bottom, int right, int top, Func<float, float, float> heightAt,
        Func<float, float, float, float, Color> colourAt)
    {
        var step = Size / (Samples - 1);
        var count = (right - left) * (top - bottom);
        var made = count == Samples * Samples && spares.TryTake(out var spare) && spare.Length == count ? spare : new MeshVertex[count];
        var wide = right - left + 2;
        var heights = System.Buffers.ArrayPool<float>.Shared.Rent(wide * (top - bottom + 2));
        for (var j = bottom - 1; j <= top; j++)
            for (var i = left - 1; i <= right; i++)
                heights[(j - bottom + 1) * wide + i - left + 1] = heightAt(corner.X + i * step, corner.Z + j * step);
        for (var j = bottom; j < top; j++)
            for (var i = left; i < right; i++)
            {
                var at = (j - bottom + 1) * wide + i - left + 1;
                var normal = Vector3.Normalize(new(heights[at - 1] - heights[at + 1], 2 * step, heights[at - wide] - heights[at + wide]));
                if ((i & 1) > 0 && IsFarFromMean(at, 1) || (j & 1) > 0 && IsFarFromMean(at, wide))
                    rough[Math.Min(j * Squares / (Samples - 1), Squares - 1) * Squares + Math.Min(i * Squares / (Samples - 1), Squares - 1)]
                        = true;
                var (x, z) = (corner.X + i * step, corner.Z + j * step);
                made[(j - bottom) * (right - left) + i - left] = Corner(
                    new(i * step, heights[at] - corner.Y, j * step), normal, colourAt(x, z, heights[at], normal.Y));
            }
        System.Buffers.ArrayPool<float>.Shared.Return(heights);
        return made;

        bool IsFarFromMean(int at, int next) => MathF.Abs(heights[at] - (heights[at - next] + heights[at + next]) / 2) > HeightTolerance;
    }

    private static MeshVertex Corner(Vector3 place, Vector3 normal, Color colour) => new()
    {
        Position = place,
        NormalX = (sbyte)(normal.X * 127),
        NormalY = (sbyte)(normal.Y * 127),
        NormalZ = (sbyte)(normal.Z * 127),
        Red = (byte)(Math.Clamp(colour.R, 0, 1) * 255),
        Green = (byte)(Math.Clamp(colour.G, 0, 1) * 255),
        Blue = (byte)(Math.Clamp(colour.B, 0, 1) * 255),
    };

    private void Measure(MeshVertex[] corners, float lowest, float highest)
    {
        foreach (ref readonly var vertex in corners.AsSpan())
            (lowest, highest) = (MathF.Min(lowest, vertex.Position.Y), MathF.Max(highest, vertex.Position.Y));
        Centre = new(Size / 2, (lowest + highest) / 2, Size / 2);
        HalfHeight = (highest - lowest) / 2;
        Radius = new Vector3(Size, highest - lowest, Size).Length() / 2;
    }
}

/// <summary>A rectangular part of the ground's corners, row by row.</summary>
internal readonly record struct TerrainPart(int Left, int Bottom, int Width, MeshVertex[] Corners)
{
    public int Rows => Corners.Length / Width;

    public ReadOnlySpan<MeshVertex> Row(int row) => Corners.AsSpan(row * Width, Width);
}
