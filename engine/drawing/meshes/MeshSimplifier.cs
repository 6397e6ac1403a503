using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Makes simpler shapes for things far away: corners that lie close together become one, and faces that have shrunk to a line are dropped.
/// </summary>
internal static class MeshSimplifier
{
    /// <param name="parts">Number of cells across the whole shape. All corners in a cell become one, so fewer
    /// cells make a simpler shape.</param>
    public static MeshData Simplify(MeshData data, int parts)
    {
        // At least one cell in each direction, so that even the thinnest board keeps its two sides.
        var extent = data.High - data.Low;
        var cells = Vector3.Max(Vector3.One, extent * (parts / (2 * MathF.Max(data.Radius, 1e-4f))));
        cells = new(MathF.Round(cells.X), MathF.Round(cells.Y), MathF.Round(cells.Z));
        var (vertices, indices) = data.Shape;
        var grid = new Grid(data.Low, cells / Vector3.Max(extent, new(1e-4f)));
        var places = new Dictionary<(int, int, int), Mean>();
        var corners = new Dictionary<((int, int, int) Cell, int Side), Mean>();
        foreach (var vertex in vertices)
        {
            var key = grid.KeyOf(vertex);
            places[key.Cell] = places.GetValueOrDefault(key.Cell).With(vertex);
            corners[key] = corners.GetValueOrDefault(key).With(vertex);
        }
        var simplified = new List<MeshVertex>();
        var known = new HashSet<(MeshVertex, MeshVertex, MeshVertex)>();
        for (var i = 0; i < indices.Length; i += 3)
        {
            var a = grid.KeyOf(vertices[indices[i]]);
            var b = grid.KeyOf(vertices[indices[i + 1]]);
            var c = grid.KeyOf(vertices[indices[i + 2]]);
            if (a.Cell == b.Cell || b.Cell == c.Cell || c.Cell == a.Cell)
                continue;
            var face = (corners[a].At(places[a.Cell]), corners[b].At(places[b.Cell]), corners[c].At(places[c.Cell]));
            if (known.Add(face))
                simplified.AddRange([face.Item1, face.Item2, face.Item3]);
        }
        // A mesh of tiny triangles only would vanish: keep it as it is.
        return simplified.Count > 0 ? new(CollectionsMarshal.AsSpan(simplified)) : data;
    }

    /// <param name="Scale">Cells in a metre.</param>
    private readonly record struct Grid(Vector3 Low, Vector3 Scale)
    {
        /// <summary>
        /// Returns what decides which corners become one: their cell, the side to which they face, and whether they glow.
        /// </summary>
        public ((int, int, int) Cell, int Side) KeyOf(in MeshVertex vertex)
        {
            var cell = (vertex.Position - Low) * Scale + new Vector3(0.5f);
            var (x, y, z) = (Math.Abs((int)vertex.NormalX), Math.Abs((int)vertex.NormalY), Math.Abs((int)vertex.NormalZ));
            var side = y >= x && y >= z ? Math.Sign(vertex.NormalY)
                : x >= z ? 2 * Math.Sign(vertex.NormalX)
                : 3 * Math.Sign(vertex.NormalZ);
            return (((int)cell.X, (int)cell.Y, (int)cell.Z), vertex.Glow > 0 ? side + 7 : side);
        }
    }

    private readonly record struct Mean(Vector3 Place, Vector3 Normal, Vector4 Colour, float Flex, int Count)
    {
        public Mean With(in MeshVertex vertex) => new(
            Place + vertex.Position, Normal + new Vector3(vertex.NormalX, vertex.NormalY, vertex.NormalZ),
            Colour + new Vector4(vertex.Red, vertex.Green, vertex.Blue, vertex.Glow), Flex + vertex.Flex, Count + 1);

        public MeshVertex At(Mean place)
        {
            var normal = Maths.Normal(Normal) * 127;
            var colour = Colour / Count;
            return new()
            {
                Position = place.Place / place.Count,
                NormalX = (sbyte)normal.X,
                NormalY = (sbyte)normal.Y,
                NormalZ = (sbyte)normal.Z,
                Flex = (sbyte)(Flex / Count),
                Red = (byte)colour.X,
                Green = (byte)colour.Y,
                Blue = (byte)colour.Z,
                Glow = (byte)colour.W,
            };
        }
    }
}
