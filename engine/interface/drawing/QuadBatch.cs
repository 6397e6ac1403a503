using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A corner of a quad in the format of the graphics card: pixels from the upper left, texture coordinates, colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct QuadVertex(Vector2 Position, Vector2 Uv, uint Color);

/// <summary>All quads of the interface in drawing order. Each change of the texture costs a draw call.</summary>
internal sealed class QuadBatch
{
    private QuadVertex[] vertices = new QuadVertex[4096];

    /// <summary>The draw calls, each with its first vertex and its texture. Null means the interface's shared texture.</summary>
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

    /// <summary>Adds a quad and returns its corners, to be set in this order: upper left, lower left, lower right, upper right.</summary>
    public Span<QuadVertex> Add()
    {
        if (Count + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        Count += 4;
        return vertices.AsSpan(Count - 4, 4);
    }
}
