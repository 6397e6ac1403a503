using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A corner of a figure in 32 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Size = Size)]
public record struct PuppetVertex
{
    /// <summary>Position in the figure's rest pose.</summary>
    public Vector3 Position;
    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>How smoothly the corner is lit: 0 for flat facets, 127 for round forms.</summary>
    public sbyte Softness;

    /// <summary>Place in the texture of embroidery.</summary>
    public Vector2 Pattern;
    public byte Red;
    public byte Green;
    public byte Blue;

    /// <summary>The colour group, 0 for none; see <see cref="PuppetRenderer.Tints"/>.</summary>
    public byte Group;

    /// <summary>The first of the two bones that move the corner.</summary>
    public byte BoneA;
    public byte BoneB;

    /// <summary>Weight of the second bone, 0 to 255.</summary>
    public byte Weight;

    internal const int Size = 32;
}

/// <summary>
/// The shape of a figure that is moved by bones. Figures that wear the same share it. The graphics card's copy is freed when no
/// figure uses the shape any more.
/// </summary>
public sealed class PuppetMesh(PuppetVertex[] vertices, ushort[] indices) : IDisposable
{
    /// <summary>How far surfaces may move in each of the simpler shapes, in metres.</summary>
    private static readonly float[] distances = [0.022f, 0.06f];

    private readonly Task<PuppetMesh>?[] simpler = new Task<PuppetMesh>?[distances.Length];

    ~PuppetMesh() => Dispose();

    public int Triangles => indices.Length / 3;

    internal PuppetVertex[] Vertices => vertices;

    internal ushort[] Indices => indices;

    internal GpuMesh? Gpu { get; set; }

    /// <summary>Returns a simpler shape for far away, or this one until that is made.</summary>
    /// <param name="level">0 for a simpler shape, 1 for the simplest.</param>
    internal PuppetMesh Simpler(int level) =>
        (simpler[level] ??= Start(level)) is { IsCompletedSuccessfully: true } made ? made.Result : this;

    private Task<PuppetMesh> Start(int level) => Task.Run(() => FigureSimplifier.Simplify(this, distances[level]));

    public void Dispose()
    {
        if (Gpu is { } gpu)
            GpuDisposalQueue.Meshes.Enqueue(gpu);
        Gpu = null;
        GC.SuppressFinalize(this);
    }
}
