using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Reeds with cattails, and lilies.</summary>
public static class WaterPlants
{
    public static readonly Mesh Reeds = new(BuildReeds, 2) { TwoSided = true, Outline = 0.3f };

    public static readonly Mesh Lilies = new(BuildLilies, 2) { TwoSided = true, Outline = 0 };

    private static void BuildReeds(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 16; i++)
        {
            var angle = random.Next() * 6.28f;
            var away = MathF.Sqrt(random.Next()) * 0.55f;
            var height = random.Between(1.0f, 1.9f);
            var root = Vec(MathF.Cos(angle) * away, -0.4f, MathF.Sin(angle) * away);
            mesh.Flex = 0.4f;
            mesh.FlexHeight = 1.9f;
            var turn = random.Next() * 6.28f;
            var width = 0.028f;
            var side = Vec(MathF.Cos(turn) * width, 0, MathF.Sin(turn) * width);
            var lean = Vec(random.Spread(0.28f), 0, random.Spread(0.28f)) * height;
            var dark = Palette.Reed * 0.62f;
            var bright = mesh.Vary(Mix(Palette.Reed, Palette.MeadowDry, random.Next() * 0.5f));
            var normal = Vector3.Normalize(Vec(lean.X, 1.2f, lean.Z));
            var middle = root + lean * 0.35f + Vec(0, height * 0.6f, 0);

            mesh.SoftTriangle(root - side, root + side, middle + side * 0.9f, dark, dark, bright, normal);
            mesh.SoftTriangle(root - side, middle + side * 0.9f, middle - side * 0.9f, dark, bright, bright, normal);
            mesh.SoftTriangle(
                middle - side * 0.9f, middle + side * 0.9f, root + lean + Vec(0, height, 0), bright, bright, bright * 1.1f, normal);

            if (i % 4 == 0)
            {
                var head = root + Vec(random.Spread(0.1f), height * 1.02f, random.Spread(0.1f));
                mesh.Log(root, head, 0.011f, 0.009f, 3, Palette.Reed);
                mesh.Log(head, head + Vec(0, 0.24f, 0), 0.036f, 0.034f, 6, Palette.Cattail, Palette.Cattail);
                mesh.Log(head + Vec(0, 0.24f, 0), head + Vec(0, 0.36f, 0), 0.008f, 0.003f, 3, Palette.MeadowDry);
            }
        }
    }

    private static void BuildLilies(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 6; i++)
        {
            var place = Vec(random.Spread(0.9f), 0.015f + i * 0.002f, random.Spread(0.9f));
            var radius = random.Between(0.16f, 0.3f);
            var turn = random.Next() * 6;
            var corners = 9;
            var colour = Mix(Palette.BushDark, Palette.BushLight, random.Between(0.25f, 0.7f));
            for (var k = 0; k < corners - 1; k++)
            {
                mesh.SoftTriangle(
                    place,
                    place + Vec(
                        MathF.Cos(turn + (k + 1) * 6.28f / corners) * radius, 0, MathF.Sin(turn + (k + 1) * 6.28f / corners) * radius),
                    place + Vec(MathF.Cos(turn + k * 6.28f / corners) * radius, 0, MathF.Sin(turn + k * 6.28f / corners) * radius),
                    colour, colour * 1.08f, colour * 1.08f, Vector3.UnitY);
            }

            if (i % 3 == 0)
            {
                mesh.Glow = 150;
                for (var k = 0; k < 7; k++)
                {
                    var angle = k * 0.9f;
                    mesh.Triangle(
                        place + Vec(0, 0.02f, 0), place + Vec(MathF.Cos(angle - 0.3f) * 0.06f, 0.08f, MathF.Sin(angle - 0.3f) * 0.06f),
                        place + Vec(MathF.Cos(angle) * 0.12f, 0.13f, MathF.Sin(angle) * 0.12f), Palette.Linen, place - Vec(0, 0.1f, 0));
                    mesh.Triangle(
                        place + Vec(0, 0.02f, 0), place + Vec(MathF.Cos(angle + 0.3f) * 0.06f, 0.08f, MathF.Sin(angle + 0.3f) * 0.06f),
                        place + Vec(MathF.Cos(angle) * 0.12f, 0.13f, MathF.Sin(angle) * 0.12f), Palette.Linen, place - Vec(0, 0.1f, 0));
                }
                mesh.Glow = 0;
            }
        }
    }
}
