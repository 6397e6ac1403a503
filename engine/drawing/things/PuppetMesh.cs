using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>One corner of a figure: 32 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Size = Size)]
public record struct PuppetVertex
{
    /// <summary>In the figure's rest pose.</summary>
    public Vector3 Position;
    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>0 for flat facets, 127 for round forms.</summary>
    public sbyte Softness;

    /// <summary>Into the pattern texture of embroidery.</summary>
    public Vector2 Pattern;
    public byte Red;
    public byte Green;
    public byte Blue;

    /// <summary>The colour group, 0 for none; see <see cref="PuppetRenderer.Tints"/>.</summary>
    public byte Group;

    /// <summary>It hangs on two bones.</summary>
    public byte BoneA;
    public byte BoneB;

    /// <summary>How much the second bone counts, 0 to 255.</summary>
    public byte Weight;

    internal const int Size = 32;
}

/// <summary>The shape of a figure that bones move. Figures dressed alike share it; the last one to let go of it frees it.</summary>
public sealed class PuppetMesh(PuppetVertex[] vertices, ushort[] indices) : IDisposable
{
    /// <summary>Metres that surfaces may move, for each simpler shape.</summary>
    private static readonly float[] distances = [0.022f, 0.06f];

    private readonly Task<PuppetMesh>?[] simpler = new Task<PuppetMesh>?[distances.Length];

    ~PuppetMesh() => Dispose();

    public int Triangles => indices.Length / 3;

    internal PuppetVertex[] Vertices => vertices;

    internal ushort[] Indices => indices;

    internal GpuMesh? Gpu { get; set; }

    /// <summary>A simpler shape for far away, and this one until that is made.</summary>
    /// <param name="level">0, or 1 for farther still.</param>
    internal PuppetMesh Simpler(int level) => (simpler[level] ??= Start(level)) is { IsCompletedSuccessfully: true } made ? made.Result : this;

    private Task<PuppetMesh> Start(int level) => Task.Run(() => PuppetMelting.Melt(this, distances[level]));

    public void Dispose()
    {
        if (Gpu is { } gpu)
            GpuWaste.Meshes.Enqueue(gpu);
        Gpu = null;
        GC.SuppressFinalize(this);
    }
}
