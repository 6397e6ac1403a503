using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A placed mesh as the shader reads it: three rows of its matrix, then its colour.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct PieceInstance
{
    public const int Size = 64;

    public Vector4 RowX;
    public Vector4 RowY;
    public Vector4 RowZ;

    /// <summary>Factors for the mesh's colours. The fourth value is the alpha of a faded piece, and the glow of any other.</summary>
    public Vector4 Tint;

    public void Place(in Matrix4x4 matrix)
    {
        RowX = new(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        RowY = new(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        RowZ = new(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
    }
}

/// <summary>All visible pieces of one mesh. Only pieces that have moved since the last picture are placed again.</summary>
internal sealed class PieceBatch(Mesh mesh)
{
    private readonly List<MeshRenderer> pieces = [];
    private PieceInstance[] instances = new PieceInstance[4];
    private Vector4[] balls = new Vector4[4];

    public Mesh Mesh { get; } = mesh;

    public List<MeshRenderer> Pieces => pieces;

    public ReadOnlySpan<PieceInstance> Instances => instances.AsSpan(0, pieces.Count);

    /// <summary>The bounding sphere of each piece: its centre and radius.</summary>
    public ReadOnlySpan<Vector4> Balls => balls.AsSpan(0, pieces.Count);

    public void Add(MeshRenderer piece)
    {
        piece.Slot = pieces.Count;
        piece.HasMoved = true;
        pieces.Add(piece);
        if (pieces.Count <= instances.Length)
            return;
        Array.Resize(ref instances, instances.Length * 2);
        Array.Resize(ref balls, instances.Length);
    }

    public void Remove(MeshRenderer piece)
    {
        // The last piece takes the free slot, so that thousands can be removed without moving the rest.
        var last = pieces[^1];
        pieces[piece.Slot] = last;
        last.Slot = piece.Slot;
        last.HasMoved = true;
        pieces.RemoveAt(pieces.Count - 1);
        piece.Slot = -1;
    }

    /// <summary>Updates the places and colours of all pieces. Called once a frame.</summary>
    public void Refresh()
    {
        for (var i = 0; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            if (piece.HasMoved)
                Place(i, piece);
            var (material, tint) = (piece.Material, piece.Tint);
            var colour = material.Colour;
            instances[i].Tint = new(
                colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, material.Faded ? colour.A * tint.A : material.Glow);
        }
    }

    private void Place(int i, MeshRenderer piece)
    {
        piece.HasMoved = piece.Transform.IsShownLate(out var matrix);
        instances[i].Place(matrix);
        var scale = Vector3.Abs(piece.Transform.Scale);
        balls[i] = new(Vector3.Transform(Mesh.Data.Centre, matrix), Mesh.Data.Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}
