using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>The corners of a mesh, and its faces: the indices of three corners each.</summary>
internal sealed record MeshShape(MeshVertex[] Vertices, uint[] Indices);

/// <summary>A finished mesh with its size.</summary>
public sealed class MeshData
{
    /// <summary>Meshes whose shape is in memory and may be forgotten. All games in the process share their meshes.</summary>
    private static readonly ConcurrentQueue<MeshData> kept = [];

    private MeshShape? shape;
    private WeakReference<MeshShape>? forgotten;
    private Func<MeshData>? recipe;

    internal MeshData(ReadOnlySpan<MeshVertex> corners)
    {
        shape = Weld(corners);
        Triangles = shape.Indices.Length / 3;
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in shape.Vertices)
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        if (Triangles == 0)
            (low, high) = (Vector3.Zero, Vector3.Zero);
        (Low, High) = (low, high);
        Centre = (low + high) / 2;
        foreach (var vertex in shape.Vertices)
            Radius = MathF.Max(Radius, Vector3.Distance(vertex.Position, Centre));
    }

    public IReadOnlyList<MeshVertex> Corners => Shape.Vertices;

    /// <summary>Corner of the bounding box with the smallest x, y and z.</summary>
    public Vector3 Low { get; }

    public Vector3 High { get; }

    public Vector3 Centre { get; }

    /// <summary>Radius of the sphere around <see cref="Centre"/> that contains the whole mesh.</summary>
    public float Radius { get; }

    public int Triangles { get; }

    /// <summary>The corners and faces. If they were forgotten, they are built again, which takes as long as the first time.</summary>
    internal MeshShape Shape => shape ?? (forgotten!.TryGetTarget(out var old) ? old : recipe!().Shape);

    /// <summary>Whether the shape is in memory, so that reading it costs nothing.</summary>
    internal bool IsAtHand => shape is not null;

    /// <param name="again">Builds the same mesh again, so that its shape may be forgotten.</param>
    internal MeshData MadeBy(Func<MeshData> again)
    {
        recipe ??= again;
        kept.Enqueue(this);
        return this;
    }

    /// <summary>Forgets the shapes of all meshes. Most are read only once, for the graphics card, which has its own copy.</summary>
    internal static void ForgetShapes()
    {
        while (kept.TryDequeue(out var mesh))
            if (mesh.shape is { } shape)
                (mesh.forgotten, mesh.shape) = (new(shape), null);
    }

    // Merges equal corners, about a third of all. Their number decides the speed of software rendering.
    private static MeshShape Weld(ReadOnlySpan<MeshVertex> corners)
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
        return new([.. vertices], indices);
    }
}
