using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>One corner of a mesh: 20 bytes, as the shaders read them.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex
{
    public Vector3 Position;
    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>How far the wind bends it: 0 at the root, 127 the most.</summary>
    public sbyte Flex;

    public byte Red;
    public byte Green;
    public byte Blue;

    /// <summary>1 to 115 glows warm by the strength of fires; above 127 it glows only in the spirit world.</summary>
    public byte Glow;

    internal const int Size = 20;
}
