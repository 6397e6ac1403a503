using System.Numerics;

namespace Drelan.Engine;

/// <summary>A sphere of even triangles: an icosahedron whose faces are split into four as often as wanted.</summary>
internal sealed class Sphere
{
    private static readonly Lazy<Sphere>[] made =
        [.. Enumerable.Range(0, 5).Select(i => new Lazy<Sphere>(() => i == 0 ? Icosahedron() : made![i - 1].Value.Split()))];

    private Sphere(Vector3[] points, int[] triangles) => (Points, Triangles) = (points, triangles);

    public Vector3[] Points { get; }

    public int[] Triangles { get; }

    public static Sphere Of(int fineness) => made[fineness].Value;

    private static Sphere Icosahedron()
    {
        var golden = (1 + MathF.Sqrt(5)) / 2;
        Vector3[] points =
        [
            new(-1, golden, 0), new(1, golden, 0), new(-1, -golden, 0), new(1, -golden, 0),
            new(0, -1, golden), new(0, 1, golden), new(0, -1, -golden), new(0, 1, -golden),
            new(golden, 0, -1), new(golden, 0, 1), new(-golden, 0, -1), new(-golden, 0, 1),
        ];
        int[] triangles =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        return new([.. points.Select(Vector3.Normalize)], triangles);
    }

    private Sphere Split()
    {
        var points = Points.ToList();
        var middles = new Dictionary<(int, int), int>();
        var triangles = new List<int>(Triangles.Length * 4);
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var (x, y, z) = (Middle(a, b), Middle(b, c), Middle(c, a));
            triangles.AddRange([a, x, z, b, y, x, c, z, y, x, y, z]);
        }
        return new([.. points], [.. triangles]);

        int Middle(int a, int b)
        {
            var edge = (Math.Min(a, b), Math.Max(a, b));
            if (middles.TryGetValue(edge, out var middle))
                return middle;
            points.Add(Vector3.Normalize(points[a] + points[b]));
            return middles[edge] = points.Count - 1;
        }
    }
}
