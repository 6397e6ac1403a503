using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Broad, with clouds of leaves.</summary>
public static class Oak
{
    public static readonly Mesh[] Kinds = [.. Enumerable.Range(0, 2).Select(i => new Mesh(Build, (uint)(11 + i * 7), 36) { TwoSided = true, Outline = 0.6f })];

    private static void Build(MeshBuilder mesh, int detail)
    {
        ref var random = ref mesh.Random;
        var height = random.Between(7.2f, 9f);
        mesh.ColourSpread = 0.06f;

        for (var i = 0; i < 6; i++)
        {
            var angle = i * 1.05f + random.Spread(0.3f);
            mesh.Log(
                Vec(MathF.Cos(angle) * 0.95f, -0.12f, MathF.Sin(angle) * 0.95f),
                Vec(MathF.Cos(angle) * 0.15f, 0.75f, MathF.Sin(angle) * 0.15f), 0.10f, 0.26f, 5, Palette.OakBark * 0.92f);
        }

        mesh.Log(Vec(0, -0.2f, 0), Vec(0.08f, 1.2f, 0), 0.52f, 0.40f, 8, Palette.OakBark, null, 0, 0, 0.1f);
        mesh.Log(Vec(0.08f, 1.2f, 0), Vec(0, height * 0.40f, 0.1f), 0.40f, 0.33f, 8, Palette.OakBark, null, 0, 0.3f, 0.08f);
        var crown = Vec(0, height * 0.62f, 0);

        var branches = 7;
        for (var i = 0; i < branches; i++)
        {
            var angle = i * MathF.Tau / branches + random.Spread(0.25f);
            var spread = height * random.Between(0.26f, 0.34f);
            var end = Vec(MathF.Cos(angle) * spread, height * random.Between(0.50f, 0.68f), MathF.Sin(angle) * spread);
            mesh.Flex = 0;
            mesh.Log(Vec(0, height * 0.36f, 0.1f), end, 0.17f, 0.06f, 5, Palette.OakBark);
            mesh.Flex = 0.15f;

            var radius = height * random.Between(0.17f, 0.22f);
            mesh.Leaves(
                end, Vec(radius, radius * 0.78f, radius), detail == 0 ? 210 : 34, detail == 0 ? 0.50f : 1.0f, Palette.OakDark,
                Palette.OakLight, crown, 0.25f, detail == 0 ? 1 : 0);
        }

        mesh.Leaves(
            Vec(0, height * 0.80f, 0), Vec(height * 0.27f, height * 0.19f, height * 0.27f), detail == 0 ? 300 : 40,
            detail == 0 ? 0.50f : 1.0f, Palette.OakDark, Palette.OakLight, crown, 0.25f, detail == 0 ? 1 : 0);
    }
}
