using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Makes a simpler figure for far away: corners that lie close together on one bone become one. Each cell of the figure moves as a
/// whole, so no gap opens at its joints.
/// </summary>
internal static class PuppetMelting
{
    /// <param name="cell">Metres along each edge, for somebody as tall as a man.</param>
    public static PuppetMesh Melt(PuppetMesh mesh, float cell)
    {
        cell *= MathF.Min(1, mesh.Vertices.Max(vertex => vertex.Position.Y) / 1.7f);
        var places = new Dictionary<(int, int, int, int), (Vector3 Sum, int Count, PuppetVertex First)>();
        var corners = new Dictionary<((int, int, int, int) Cell, int Look), ushort>();
        var vertices = new List<PuppetVertex>();
        foreach (var vertex in mesh.Vertices)
        {
            var (sum, count, first) = places.GetValueOrDefault(CellOf(vertex), (default, 0, vertex));
            places[CellOf(vertex)] = (sum + vertex.Position, count + 1, first);
        }
        var indices = new List<ushort>();
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]);
            if (CellOf(a) != CellOf(b) && CellOf(b) != CellOf(c) && CellOf(c) != CellOf(a))
                indices.AddRange([Add(a), Add(b), Add(c)]);
        }
        // Of crumbs, nothing would be left.
        return indices.Count > 0 ? new([.. vertices], [.. indices]) : mesh;

        (int, int, int, int) CellOf(in PuppetVertex vertex)
        {
            var at = vertex.Position / cell;
            return ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z), vertex.Weight < 128 ? vertex.BoneA : vertex.BoneB);
        }

        ushort Add(in PuppetVertex vertex)
        {
            var key = (CellOf(vertex), vertex.Group * 8 + SideOf(vertex));
            if (corners.TryGetValue(key, out var known))
                return known;
            var (sum, count, first) = places[key.Item1];
            vertices.Add(vertex with { Position = sum / count, BoneA = first.BoneA, BoneB = first.BoneB, Weight = first.Weight });
            return corners[key] = (ushort)(vertices.Count - 1);
        }
    }

    private static int SideOf(in PuppetVertex vertex)
    {
        var (x, y, z) = (Math.Abs((int)vertex.NormalX), Math.Abs((int)vertex.NormalY), Math.Abs((int)vertex.NormalZ));
        return y >= x && y >= z ? vertex.NormalY < 0 ? 0 : 1 : x >= z ? vertex.NormalX < 0 ? 2 : 3 : vertex.NormalZ < 0 ? 4 : 5;
    }
}
