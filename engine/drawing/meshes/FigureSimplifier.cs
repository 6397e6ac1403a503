using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Makes simpler figures for far away. Corners move onto their neighbours one by one, those that change the shape least
/// first, while surfaces stay within a given distance. A limb keeps at least three sides, and corners stay with their bone,
/// so thin legs and antlers survive.
/// </summary>
internal sealed class FigureSimplifier
{
    private readonly List<PuppetVertex> points = [];
    private readonly List<List<int>> faces = [];
    private readonly List<Matrix4x4> errors = [];
    private readonly List<int> versions = [];
    private readonly PriorityQueue<(int From, int To, int Version), float> moves = new();

    /// <summary>The points of all faces, three for each face, or -1 for a removed face.</summary>
    private readonly int[] corners;
    private readonly PuppetMesh mesh;

    private FigureSimplifier(PuppetMesh mesh)
    {
        this.mesh = mesh;
        corners = new int[mesh.Indices.Length];
        var known = new Dictionary<(Vector3, int), int>();
        for (var i = 0; i < corners.Length; i++)
        {
            var vertex = mesh.Vertices[mesh.Indices[i]];
            if (!known.TryGetValue((vertex.Position, BoneOf(vertex)), out corners[i]))
            {
                known.Add((vertex.Position, BoneOf(vertex)), corners[i] = points.Count);
                points.Add(vertex);
                faces.Add([]);
                errors.Add(default);
                versions.Add(0);
            }
            faces[corners[i]].Add(i / 3);
        }
    }

    /// <param name="distance">How far surfaces may move in metres, for a figure as tall as a man. Less for smaller figures.</param>
    public static PuppetMesh Simplify(PuppetMesh mesh, float distance)
    {
        distance *= MathF.Min(1, mesh.Vertices.Max(vertex => vertex.Position.Y) / 1.7f);
        var simplifier = new FigureSimplifier(mesh);
        simplifier.DropCrumbs(distance * 1.5f);
        simplifier.Weigh();
        simplifier.Shrink(distance * distance);
        return simplifier.Finish();
    }

    private static int BoneOf(in PuppetVertex vertex) => vertex.Weight < 128 ? vertex.BoneA : vertex.BoneB;

    /// <summary>Removes tiny separate parts, such as lashes and glints of eyes, which are smaller than a pixel far away.</summary>
    private void DropCrumbs(float size)
    {
        var part = new int[points.Count];
        var parts = new List<(Vector3 Low, Vector3 High)> { default };
        var open = new Stack<int>();
        for (var first = 0; first < part.Length; first++)
        {
            if (part[first] > 0)
                continue;
            part[first] = parts.Count;
            open.Push(first);
            var (low, high) = (points[first].Position, points[first].Position);
            while (open.TryPop(out var point))
            {
                (low, high) = (Vector3.Min(low, points[point].Position), Vector3.Max(high, points[point].Position));
                foreach (var next in Around(point))
                    if (part[next] == 0)
                    {
                        part[next] = parts.Count;
                        open.Push(next);
                    }
            }
            parts.Add((low, high));
        }
        for (var face = 0; face < corners.Length / 3; face++)
            if (parts[part[corners[face * 3]]] is var (from, to) && Vector3.Distance(from, to) < size)
                Remove(face);
    }

    /// <summary>
    /// Finds the planes that each point should stay on: those of its faces, and walls along all edges where the figure or a colour ends.
    /// </summary>
    private void Weigh()
    {
        var edges = new Dictionary<(int, int), int>();
        for (var face = 0; face < corners.Length / 3; face++)
        {
            if (corners[face * 3] < 0)
                continue;
            var normal = NormalOf(face, -1, default);
            for (var i = 0; i < 3; i++)
            {
                var (from, to) = (corners[face * 3 + i], corners[face * 3 + (i + 1) % 3]);
                Add(from, normal, points[from].Position);
                edges[(from, to)] = LookOf(face);
            }
        }
        foreach (var ((from, to), look) in edges)
            if (!edges.TryGetValue((to, from), out var other) || look != other)
            {
                var along = points[to].Position - points[from].Position;
                var shared = faces[from].Find(face => Has(face, to));
                var wall = Maths.Normal(Vector3.Cross(along, NormalOf(shared, -1, default)));
                Add(from, wall, points[from].Position);
                Add(to, wall, points[from].Position);
            }
    }

    private void Add(int point, Vector3 normal, Vector3 place)
    {
        var plane = new Vector4(normal, -Vector3.Dot(normal, place));
        errors[point] += new Matrix4x4(
            plane.X * plane.X, plane.X * plane.Y, plane.X * plane.Z, plane.X * plane.W,
            plane.Y * plane.X, plane.Y * plane.Y, plane.Y * plane.Z, plane.Y * plane.W,
            plane.Z * plane.X, plane.Z * plane.Y, plane.Z * plane.Z, plane.Z * plane.W,
            plane.W * plane.X, plane.W * plane.Y, plane.W * plane.Z, plane.W * plane.W);
    }

    private void Shrink(float most)
    {
        for (var point = 0; point < points.Count; point++)
            Offer(point, most, both: false);
        while (moves.TryDequeue(out var move, out _))
            if (versions[move.From] >= 0 && versions[move.To] >= 0 && move.Version == versions[move.From] + versions[move.To]
                && IsSound(move.From, move.To))
            {
                Move(move.From, move.To);
                Offer(move.To, most, both: true);
            }
    }

    private void Offer(int point, float most, bool both)
    {
        foreach (var next in Around(point))
        {
            Offer(point, next, most);
            if (both)
                Offer(next, point, most);
        }
    }

    private void Offer(int from, int to, float most)
    {
        var place = new Vector4(points[to].Position, 1);
        var error = Vector4.Dot(Vector4.Transform(place, errors[from]), place);
        if (error < most && BoneOf(points[from]) == BoneOf(points[to]))
            moves.Enqueue((from, to, versions[from] + versions[to]), error);
    }

    /// <summary>Whether a point may move onto another: no limb may lose its third side, and no face may turn over.</summary>
    private bool IsSound(int from, int to)
    {
        var beside = Around(to);
        if (Around(from).Count(beside.Contains) > 2)
            return false;
        foreach (var face in faces[from])
            if (!Has(face, to) && Vector3.Dot(NormalOf(face, -1, default), NormalOf(face, from, points[to].Position)) < 0.2f)
                return false;
        return true;
    }

    private void Move(int from, int to)
    {
        foreach (var face in faces[from].ToArray())
            if (Has(face, to))
                Remove(face);
            else
            {
                corners[Array.IndexOf(corners, from, face * 3, 3)] = to;
                faces[to].Add(face);
            }
        errors[to] += errors[from];
        versions[to]++;
        versions[from] = -1;
    }

    private void Remove(int face)
    {
        for (var i = face * 3; i < face * 3 + 3; i++)
        {
            faces[corners[i]].Remove(face);
            corners[i] = -1;
        }
    }

    private HashSet<int> Around(int point)
    {
        var around = new HashSet<int>();
        foreach (var face in faces[point])
            for (var i = face * 3; i < face * 3 + 3; i++)
                if (corners[i] != point)
                    around.Add(corners[i]);
        return around;
    }

    private bool Has(int face, int point) => Array.IndexOf(corners, point, face * 3, 3) >= 0;

    /// <param name="moved">A point that counts as if it were at the given place, or -1 for none.</param>
    private Vector3 NormalOf(int face, int moved, Vector3 place)
    {
        var (a, b, c) = (At(face * 3), At(face * 3 + 1), At(face * 3 + 2));
        return Maths.Normal(Vector3.Cross(b - a, c - a));

        Vector3 At(int corner) => corners[corner] == moved ? place : points[corners[corner]].Position;
    }

    private int LookOf(int face)
    {
        var vertex = mesh.Vertices[mesh.Indices[face * 3]];
        return (vertex.Group << 9) | (vertex.Red >> 5 << 6) | (vertex.Green >> 5 << 3) | vertex.Blue >> 5;
    }

    private PuppetMesh Finish()
    {
        var vertices = new List<PuppetVertex>();
        var indices = new List<ushort>();
        var known = new Dictionary<(int Point, int Look, int Side), ushort>();
        for (var i = 0; i < corners.Length; i++)
        {
            if (corners[i] < 0)
                continue;
            var (vertex, point) = (mesh.Vertices[mesh.Indices[i]], points[corners[i]]);
            var key = (corners[i], LookOf(i / 3), SideOf(vertex));
            if (!known.TryGetValue(key, out var index))
            {
                known.Add(key, index = (ushort)vertices.Count);
                vertices.Add(vertex with { Position = point.Position, BoneA = point.BoneA, BoneB = point.BoneB, Weight = point.Weight });
            }
            indices.Add(index);
        }
        // A figure of tiny parts only would vanish: keep it as it is.
        return indices.Count > 0 ? new([.. vertices], [.. indices]) : mesh;
    }

    private static int SideOf(in PuppetVertex vertex)
    {
        var (x, y, z) = (Math.Abs((int)vertex.NormalX), Math.Abs((int)vertex.NormalY), Math.Abs((int)vertex.NormalZ));
        return y >= x && y >= z ? vertex.NormalY < 0 ? 0 : 1 : x >= z ? vertex.NormalX < 0 ? 2 : 3 : vertex.NormalZ < 0 ? 4 : 5;
    }
}
