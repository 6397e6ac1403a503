using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A finished mesh: corners that faces share, and the room it takes.</summary>
public sealed class MeshData
{
    internal MeshData(ReadOnlySpan<MeshVertex> corners)
    {
        (Vertices, Indices) = Weld(corners);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in Vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        if (Vertices.Length == 0)
            (low, high) = (Vector3.Zero, Vector3.Zero);
        (Low, High) = (low, high);
        Centre = (low + high) / 2;
        foreach (var vertex in Vertices)
            Radius = MathF.Max(Radius, Vector3.Distance(vertex.Position, Centre));
    }

    public IReadOnlyList<MeshVertex> Corners => Vertices;

    /// <summary>Corner with the smallest x, y and z.</summary>
    public Vector3 Low { get; }

    public Vector3 High { get; }

    public Vector3 Centre { get; }

    /// <summary>Of the ball around <see cref="Centre"/> that holds all of it.</summary>
    public float Radius { get; }

    public int Triangles => Indices.Length / 3;

    internal MeshVertex[] Vertices { get; }

    internal uint[] Indices { get; }

    // Drawing is bound by vertices where there is no graphics card, and a third of them are doubles.
    private static (MeshVertex[] Vertices, uint[] Indices) Weld(ReadOnlySpan<MeshVertex> corners)
    {
        var known = new Dictionary<MeshVertex, uint>(corners.Length);
        var vertices = new List<MeshVertex>(corners.Length);
        var indices = new uint[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(known, corners[i], out var exists);
            if (!exists)
            {
                index = (uint)vertices.Count;
                vertices.Add(corners[i]);
            }
            indices[i] = index;
        }
        return ([.. vertices], indices);
    }
}
