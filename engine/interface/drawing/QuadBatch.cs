using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A corner as the graphics card takes it: pixels from the upper left, place in the texture, colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct QuadVertex(Vector2 Position, Vector2 Uv, uint Color);

/// <summary>
/// Everything to draw for the interface, as quads in their order. One texture after the other: whoever changes it begins
/// another draw call.
/// </summary>
internal sealed class QuadBatch
{
    private QuadVertex[] vertices = new QuadVertex[4096];

    /// <summary>The draw calls: from which vertex on which texture is used; none is the common page.</summary>
    public List<(int Start, Texture? Texture)> Parts { get; } = [];

    public int Count { get; private set; }

    public ReadOnlySpan<QuadVertex> Vertices => vertices.AsSpan(0, Count);

    public void Clear()
    {
        Count = 0;
        Parts.Clear();
    }

    public void Use(Texture? texture)
    {
        if (Parts.Count > 0 && Parts[^1].Texture == texture)
            return;
        if (Parts.Count > 0 && Parts[^1].Start == Count)
            Parts.RemoveAt(Parts.Count - 1);
        Parts.Add((Count, texture));
    }

    /// <summary>Room for the four corners of a quad, in order around it from the upper left down.</summary>
    public Span<QuadVertex> Add()
    {
        if (Count + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        Count += 4;
        return vertices.AsSpan(Count - 4, 4);
    }
}
