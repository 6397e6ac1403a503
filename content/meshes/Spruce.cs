using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Spruces: layers of pointed branches with drooping tips. A core hides the gaps.</summary>
public static class Spruce
{
    public static readonly Mesh[] Kinds =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh(Build, (uint)(11 + i * 7), 38, 90, 260, 650) { TwoSided = true })];

    /// <summary>A young spruce, less than two metres high.</summary>
    public static readonly Mesh Young = new((mesh, detail) =>
    {
        mesh.Placement = Matrix4x4.CreateScale(0.13f);
        Build(mesh, detail + 1);
    }, 41, 24, 60, 200) { TwoSided = true, Outline = 0.5f };

    private static readonly (int Layers, int Branches, int Sides)[] details = [(13, 13, 7), (7, 8, 6)];

    private static readonly (int Skirts, int Points)[] silhouettes = [(7, 10), (5, 8), (3, 6)];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var height = random.Between(9.5f, 13);
        var baseRadius = height * random.Between(0.19f, 0.235f);
        if (detail >= details.Length)
        {
            var (skirts, points) = silhouettes[detail - details.Length];
            Silhouette(mesh, height, baseRadius, skirts, points);
            return;
        }
        var (layers, branches, sides) = details[detail];
        // Fewer layers have to be taller, and the core thinner, so that it stays hidden.
        var density = layers / (float)details[0].Layers;
        mesh.Log(Vec(0, -0.2f, 0), Vec(0, height * 0.2f, 0), 0.23f, 0.18f, sides - 1, Palette.SpruceBark);
        mesh.Flex = 0.12f;
        // Players see the core where branches dissolve in front of them. It lies in the shade, and would look black if it were darker.
        mesh.Log(
            Vec(0, height * 0.1f, 0), Vec(0, height * 0.97f, 0), baseRadius * 0.42f * density, 0.02f, sides,
            Mix(Palette.SpruceDark, Palette.SpruceLight, 0.4f));
        for (var layer = 0; layer < layers; layer++)
        {
            var share = layer / (float)layers;
            var level = height * (0.13f + 0.85f * MathF.Pow(share, 0.93f));
            var radius = baseRadius * MathF.Pow(1 - share, 0.82f) + 0.12f;
            var droop = radius * 0.52f + 0.12f;
            var peak = level + droop * 0.75f / density;
            var turn = random.Next() * 6;
            var count = Math.Max(Math.Min(6, branches), (int)(branches * (1 - share * 0.4f)));
            for (var i = 0; i < count; i++)
                Branch(mesh, turn + (i + random.Spread(0.22f)) * MathF.Tau / count, MathF.Tau / count * 0.72f, radius, level, peak, droop,
                    share);
        }
    }

    /// <summary>Adds a spruce for distant views: a few skirts around a dark core, whose triangles share their corners.</summary>
    private static void Silhouette(MeshBuilder mesh, float height, float baseRadius, int layers, int points)
    {
        ref var random = ref mesh.Random;
        var core = new (Vector3, Vector3, Color)[3];
        for (var i = 0; i < core.Length; i++)
            core[i] = (Around(i * 2.1f, baseRadius * 0.25f, height * 0.06f), Around(i * 2.1f, 1, 0.3f), Palette.SpruceDark * 0.8f);
        for (var i = 0; i < core.Length; i++)
            mesh.SharedTriangle((Vec(0, height, 0), Vector3.UnitY, Palette.SpruceDark), core[i], core[(i + 1) % core.Length]);
        var ring = new (Vector3, Vector3, Color)[points];
        for (var layer = 0; layer < layers; layer++)
        {
            var share = layer / (float)layers;
            var level = height * (0.13f + 0.85f * MathF.Pow(share, 0.93f));
            var radius = baseRadius * MathF.Pow(1 - share, 0.82f) + 0.12f;
            var droop = (radius * 0.52f + 0.12f) * (7.5f / layers); // fewer layers have to be taller, so that they meet
            var turn = random.Next() * 6;
            for (var i = 0; i < points; i++)
            {
                var isTip = i % 2 == 0;
                var angle = turn + (i + random.Spread(0.2f)) * MathF.Tau / points;
                var reach = radius * (isTip ? random.Between(0.9f, 1.15f) : 0.6f);
                ring[i] = (Around(angle, reach, level - droop * (isTip ? 0.55f : 0.2f)), Around(angle, 1, 0.55f),
                    Mix(Palette.SpruceDark, Palette.SpruceLight, (isTip ? 0.6f : 0.05f) + share * 0.25f));
            }
            var top = (Vec(0, level + droop * 1.2f, 0), Vector3.UnitY, Mix(Palette.SpruceDark, Palette.SpruceLight, 0.1f + share * 0.25f));
            for (var i = 0; i < points; i++)
                mesh.SharedTriangle(top, ring[i], ring[(i + 1) % points]);
        }

        static Vector3 Around(float angle, float away, float y) => Vec(MathF.Cos(angle) * away, y, MathF.Sin(angle) * away);
    }

    /// <param name="half">Angle from the middle of the branch to its sides, in radians.</param>
    /// <param name="peak">Height at which the branch begins.</param>
    /// <param name="share">How far up the tree the branch grows, from 0 to 1.</param>
    private static void Branch(
        MeshBuilder mesh, float angle, float half, float radius, float level, float peak, float droop, float share)
    {
        ref var random = ref mesh.Random;
        var reach = radius * random.Between(0.82f, 1.12f);
        var top = Vec(0, peak, 0);
        var middle = Around(0, reach * 0.6f, level + droop * 0.12f);
        var tip = Around(0, reach, level - droop * random.Between(0.4f, 0.62f));
        var left = Around(-half, reach * 0.66f, level - droop * 0.28f);
        var right = Around(half, reach * 0.66f, level - droop * 0.28f);
        var light = random.Between(-0.12f, 0.12f) + share * 0.25f;
        var dark = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.1f + light));
        var bright = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.62f + light));
        var brightest = mesh.Vary(Mix(Palette.SpruceDark, Palette.SpruceLight, 0.95f + light));
        var leftNormal = Vector3.Normalize(Around(-0.5f, 1, 0.55f));
        var rightNormal = Vector3.Normalize(Around(0.5f, 1, 0.55f));
        mesh.SoftTriangle(top, middle, left, dark, bright, dark, leftNormal);
        mesh.SoftTriangle(top, right, middle, dark, dark, bright, rightNormal);
        mesh.SoftTriangle(middle, tip, left, bright, brightest, dark, leftNormal);
        mesh.SoftTriangle(middle, right, tip, bright, dark, brightest, rightNormal);

        Vector3 Around(float shift, float away, float y) => Vec(MathF.Cos(angle + shift) * away, y, MathF.Sin(angle + shift) * away);
    }
}
