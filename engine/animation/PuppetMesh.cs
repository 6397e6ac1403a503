using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>One corner of a figure: 32 bytes, as the shaders read them.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct PuppetVertex
{
    public Vector3 Position;
    public Vector2 Stitch;

    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>0 shows flat facets, 127 the smooth normal.</summary>
    public sbyte Softness;

    public byte Red;
    public byte Green;
    public byte Blue;

    /// <summary>Which of the figure's tints colours it, see <see cref="PuppetTint"/>.</summary>
    public byte Tint;

    /// <summary>The two bones that carry it, and how much the second does, 0 to 255.</summary>
    public byte BoneA;
    public byte BoneB;
    public byte Weight;
    public byte Unused;

    internal const int Size = 32;
}

/// <summary>The finished shape of a figure in its rest position. A face is seen from the side where <c>cross(b - a, c - a)</c> points to you.</summary>
public sealed class PuppetMesh
{
    public PuppetMesh(ReadOnlySpan<PuppetVertex> corners)
    {
        var known = new Dictionary<PuppetVertex, uint>(corners.Length);
        var vertices = new List<PuppetVertex>(corners.Length / 3);
        Indices = new uint[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(known, corners[i], out var exists);
            if (!exists)
            {
                index = (uint)vertices.Count;
                vertices.Add(corners[i]);
                Height = MathF.Max(Height, corners[i].Position.Y);
                Radius = MathF.Max(Radius, corners[i].Position.Length());
            }
            Indices[i] = index;
        }
        Vertices = [.. vertices];
    }

    public int Triangles => Indices.Length / 3;

    public float Height { get; }

    /// <summary>Distance of the farthest corner from the place it stands on.</summary>
    public float Radius { get; }

    internal PuppetVertex[] Vertices { get; }

    internal uint[] Indices { get; }
}
