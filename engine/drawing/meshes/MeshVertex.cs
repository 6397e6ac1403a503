using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A corner of a mesh in 20 bytes, as the shaders read it.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshVertex
{
    public Vector3 Position;
    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>How far the wind bends the corner: 0 at the root, 127 at most.</summary>
    public sbyte Flex;

    public byte Red;
    public byte Green;
    public byte Blue;

    /// <summary>From 1 to 115, the corner glows warmly with the strength of fires. Above 127, it glows in the spirit world only.</summary>
    public byte Glow;

    internal const int Size = 20;
}
