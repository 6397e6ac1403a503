using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>The gate of a village, with banners.</summary>
public static class Gate
{
    public static readonly Mesh Mesh = new(Build, 4) { TwoSided = true };

    private static void Build(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.Shade = place => Mix(0.65f, 1, Maths.SmoothStep(-0.2f, 1.4f, place.Y));
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 1.9f, -0.4f, 0), Vec(side * 1.9f, 4.1f, 0), 0.26f, 0.23f, 8, Palette.Log, Palette.LogCut, 0.42f);
            for (var k = 0; k < 3; k++)
            {
                mesh.Log(
                    Vec(side * 1.9f, 1.2f + k * 0.9f, 0), Vec(side * 1.9f, 1.28f + k * 0.9f, 0), 0.275f, 0.275f, 8,
                    k % 2 == 0 ? Palette.Red : Palette.Ochre);
            }

            for (var k = 0; k < 5; k++)
            {
                var stakeX = side * (2.36f + k * 0.33f);
                mesh.Log(
                    Vec(stakeX, -0.4f, 0.12f), Vec(stakeX, 2.15f + random.Spread(0.14f), 0.12f), 0.17f, 0.155f, 7,
                    Mix(Palette.Log, Palette.LogDark, random.Next() * 0.75f), Palette.LogCut * 0.95f, 0.32f, random.Next());
            }

            // The banner
            mesh.Flex = 0.12f;
            var middle = Vec(side * 2.75f, 3.3f, -0.28f);
            for (var k = 0; k < 5; k++)
            {
                var level = 3.3f - k * 0.34f;
                mesh.Quad(
                    Vec(middle.X - 0.33f, level, -0.26f - 0.02f * k), Vec(middle.X + 0.33f, level, -0.26f - 0.02f * k),
                    Vec(middle.X + 0.33f, level - 0.34f, -0.28f - 0.02f * k), Vec(middle.X - 0.33f, level - 0.34f, -0.28f - 0.02f * k),
                    Palette.Linen, middle + Vec(0, 0, 1));
                if (k % 2 == 0)
                {
                    mesh.Strip(
                Vec(middle.X - 0.31f, level - 0.27f, -0.285f - 0.02f * k), Vector3.UnitX, Vector3.UnitY, -Vector3.UnitZ,
                        0.62f, 0.20f, Palette.Linen, Palette.Red, Palette.Ochre);
                }
            }
            mesh.Triangle(
                Vec(middle.X - 0.33f, 1.6f, -0.36f), Vec(middle.X + 0.33f, 1.6f, -0.36f), Vec(middle.X, 1.22f, -0.37f), Palette.Red,
                middle + Vec(0, 0, 1));
            mesh.Flex = 0;
            mesh.Log(Vec(side * 2.25f, 3.35f, -0.26f), Vec(side * 3.2f, 3.35f, -0.26f), 0.04f, 0.04f, 5, Palette.LogDark, Palette.LogCut);
        }

        mesh.Log(Vec(-2.6f, 3.55f, 0), Vec(2.6f, 3.55f, 0), 0.17f, 0.17f, 8, Palette.LogDark, Palette.LogCut);
        mesh.Strip(
                Vec(-1.6f, 3.46f, -0.19f), Vector3.UnitX, Vector3.UnitY, -Vector3.UnitZ, 3.2f, 0.2f, Palette.Linen, Palette.Red,
            Palette.Ochre);

        foreach (var side in Sides)
        {
            for (var row = 2; row >= 0; row--)
            {
                for (var i = 0; i < 22; i++)
                {
                    var x = -2.62f + i * 0.25f;
                    var from = row / 3f;
                    var to = (row + 1) / 3f + random.Between(0.02f, 0.12f);
                    Vector3 OnRoof(float share, float lift) =>
                        Vec(x, 4.75f - 0.80f * share + lift, side * 1.0f * share);
                    var upper = OnRoof(from, 0.05f + (2 - row) * 0.03f);
                    var lower = OnRoof(to, 0.10f + (2 - row) * 0.03f);
                    var half = Vec(0.135f, 0, 0);
                    var middle = Mix(Palette.Thatch, Palette.ThatchDark, 0.25f + random.Next() * 0.7f) * 0.93f;
                    if (random.Next() < 0.08f)
                        middle = Mix(middle, Palette.Moss, 0.6f);
                    mesh.Quad(upper - half, upper + half, lower + half, lower - half, middle, Vec(0, 2, 0));
                    mesh.Quad(
                        lower - half, lower + half, lower + half - Vec(0, 0.09f, 0), lower - half - Vec(0, 0.09f, 0), middle * 0.62f,
                        Vec(0, lower.Y, 0));
                    if (row == 2)
                    {
                        var top = OnRoof(0, -0.03f);
                        var eaves = OnRoof(1.05f, -0.02f);
                        mesh.Quad(top - half, top + half, eaves + half, eaves - half, Palette.LogDark * 0.7f, Vec(0, 9, 0));
                    }
                }
            }
        }

        mesh.Log(Vec(-2.8f, 4.78f, 0), Vec(2.8f, 4.78f, 0), 0.08f, 0.08f, 6, Palette.LogDark, Palette.LogCut);

        foreach (var side in Sides)
        {
            for (var i = 0; i < 5; i++)
            {
                var place = Vec(side * 1.62f + side * 0.10f * i, 0, 0.30f + i * 0.30f);
                mesh.Box(
                    place + Vec(0, 1.25f, 0), Vec(0.05f, 1.25f + random.Spread(0.05f), 0.14f),
                    Mix(Palette.Plank, Palette.Log, random.Next()));
            }
        }
    }
}
