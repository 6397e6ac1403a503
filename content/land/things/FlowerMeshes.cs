using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>Flowers and herbs that players pick. Each has a shape of its own, so that players know it from afar.</summary>
public static class FlowerMeshes
{
    private static readonly Color stalk = Palette.MeadowLush;
    private static readonly Color leaf = Color.Hex("5E8C3E");

    public static readonly Mesh Dandelions = Flower(1, mesh =>
    {
        for (var i = 0; i < 5; i++)
        {
            var top = Stem(mesh, 0.16f, 0.2f, 0.32f);
            mesh.Glow = 90;
            mesh.Ball(top, Vec(0.055f, 0.03f, 0.055f), 1, 0.1f, up => Mix(Color.Hex("D99A1E"), Color.Hex("F6CB3F"), up.Y));
            mesh.Glow = 0;
        }
        Rosette(mesh, 9, 0.2f, 0.03f, leaf, 0.5f);
    });

    public static readonly Mesh Bells = Flower(2, mesh =>
    {
        for (var i = 0; i < 4; i++)
        {
            var top = Stem(mesh, 0.14f, 0.38f, 0.58f);
            for (var k = 0; k < 4; k++)
            {
                var side = Around(k * 2.4f + i, 0.055f);
                var bell = top + side - Vec(0, 0.03f + k * 0.065f, 0);
                mesh.Glow = 120;
                mesh.Loft([new(bell + Vec(0, 0.03f, 0), 0.012f, Color.Hex("5C4E9E")), new(bell, 0.024f, Color.Hex("7C6CC4")),
                    new(bell - Vec(0, 0.03f, 0), 0.038f, Color.Hex("9C8FDC"))],
                    6, 0, false, true);
                mesh.Glow = 0;
            }
        }
    });

    public static readonly Mesh Speedwell = Flower(3, mesh =>
    {
        for (var i = 0; i < 9; i++)
            Petals(mesh, Stem(mesh, 0.22f, 0.18f, 0.32f), 4, 0.06f, Color.Hex("3450C0"), Color.Hex("5A78E0"));
        Rosette(mesh, 12, 0.16f, 0.035f, leaf, 0.7f);
    });

    public static readonly Mesh ForgetMeNots = Flower(4, mesh =>
    {
        for (var i = 0; i < 16; i++)
            Petals(mesh, Stem(mesh, 0.24f, 0.2f, 0.38f), 5, 0.048f, Color.Hex("4C9CE4"), Color.Hex("86B8E8"));
        Rosette(mesh, 10, 0.22f, 0.04f, leaf, 0.8f);
    });

    public static readonly Mesh Loosestrife = Flower(5, mesh =>
    {
        for (var i = 0; i < 5; i++)
        {
            var top = Stem(mesh, 0.16f, 0.75f, 1.05f);
            mesh.Glow = 90;
            for (var k = 0; k < 16; k++)
                mesh.Ball(top + Around(k * 2.4f, 0.03f) - Vec(0, k * 0.023f, 0), Vec(0.022f, 0.018f, 0.022f) * (0.7f + k * 0.03f), 0, 0,
                    _ => Mix(Color.Hex("8E3C86"), Color.Hex("C76BB8"), k % 3 / 2f));
            mesh.Glow = 0;
        }
    });

    /// <summary>The dog's-tooth violet of the cold hills, with petals turned back.</summary>
    public static readonly Mesh Siberian = Flower(6, mesh =>
    {
        for (var i = 0; i < 4; i++)
        {
            var top = Stem(mesh, 0.16f, 0.24f, 0.36f);
            mesh.Glow = 120;
            for (var k = 0; k < 6; k++)
            {
                var (out1, out2) = (Around(k * 1.047f, 0.055f), Around(k * 1.047f, 0.085f));
                var side = Around(k * 1.047f + 1.57f, 0.02f);
                mesh.SoftTriangle(
                    top, top + out1 - side, top + out1 + side, Color.Hex("8C3F8F"), Color.Hex("B84FA8"), Color.Hex("B84FA8"), Vec(0, 1, 0));
                mesh.SoftTriangle(top + out1 - side, top + out2 + Vec(0, 0.065f, 0), top + out1 + side, Color.Hex("B84FA8"),
                    Color.Hex("DC7CC6"), Color.Hex("B84FA8"), Vec(0, 1, 0));
            }
            mesh.Glow = 0;
        }
        Rosette(mesh, 6, 0.2f, 0.06f, Color.Hex("6E7A48"), 0.5f);
    });

    /// <summary>Globe-flowers, as orange as embers.</summary>
    public static readonly Mesh Zharok = Flower(7, mesh =>
    {
        for (var i = 0; i < 5; i++)
        {
            var top = Stem(mesh, 0.17f, 0.36f, 0.55f);
            mesh.Glow = 150;
            mesh.Ball(top, Vec(0.05f, 0.045f, 0.05f), 1, 0.16f, up => Mix(Color.Hex("D2561C"), Color.Hex("F79A2E"), up.Y * 0.5f + 0.5f));
            mesh.Glow = 0;
        }
        Rosette(mesh, 8, 0.2f, 0.045f, leaf, 0.9f);
    });

    public static readonly Mesh Plantain = Flower(8, mesh =>
    {
        Rosette(mesh, 8, 0.26f, 0.085f, Color.Hex("6FA044"), 0.35f);
        for (var i = 0; i < 5; i++)
        {
            var top = Stem(mesh, 0.09f, 0.3f, 0.44f);
            mesh.Log(top - Vec(0, 0.15f, 0), top, 0.026f, 0.014f, 5, Color.Hex("8A5A34"));
        }
    });

    public static readonly Mesh WildOnion = Flower(9, mesh =>
    {
        for (var i = 0; i < 11; i++)
        {
            var top = Stem(mesh, 0.07f, 0.24f, 0.42f, 0.013f, Color.Hex("7FAF5A"));
            if (i % 4 != 0)
                continue;
            mesh.Glow = 70;
            mesh.Ball(top, Vec(0.052f, 0.05f, 0.052f), 1, 0.2f, up => Mix(Color.Hex("8A5CAC"), Color.Hex("C48EDA"), up.Y));
            mesh.Glow = 0;
        }
    });

    internal static Vector3 Around(float angle, float away) => Vec(MathF.Cos(angle) * away, 0, MathF.Sin(angle) * away);

    private static Mesh Flower(uint seed, Action<MeshBuilder> build) => new(
        mesh =>
        {
            (mesh.Flex, mesh.FlexHeight) = (0.45f, 0.6f);
            build(mesh);
        },
        seed) { TwoSided = true, Outline = 0.4f };

    private static Vector3 Stem(MeshBuilder mesh, float away, float least, float most, float thick = 0.008f, Color? color = null)
    {
        ref var random = ref mesh.Random;
        var root = Around(random.Next() * MathF.Tau, away * MathF.Sqrt(random.Next()));
        var top = root * 1.35f + Vec(random.Spread(0.04f), random.Between(least, most), random.Spread(0.04f));
        mesh.Log(root, top, thick, thick * 0.7f, 3, color ?? stalk);
        return top;
    }

    private static void Petals(MeshBuilder mesh, Vector3 top, int count, float size, Color petal, Color heart)
    {
        mesh.Glow = 130;
        for (var k = 0; k < count; k++)
        {
            var angle = k * MathF.Tau / count;
            mesh.SoftTriangle(
                top, top + Around(angle + 0.55f, size) + Vec(0, 0.008f, 0), top + Around(angle - 0.55f, size) + Vec(0, 0.008f, 0), heart,
                petal, petal, Vec(0, 1, 0));
        }
        mesh.Glow = 0;
    }

    /// <summary>Adds leaves that lie around the foot.</summary>
    private static void Rosette(MeshBuilder mesh, int count, float length, float width, Color color, float rise)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < count; i++)
        {
            var angle = i * MathF.Tau / count + random.Spread(0.3f);
            var reach = length * random.Between(0.75f, 1.15f);
            var (middle, tip) =
                (Around(angle, reach * 0.5f) + Vec(0, reach * rise * 0.5f, 0), Around(angle, reach) + Vec(0, reach * rise * 0.4f, 0));
            var side = Around(angle + 1.57f, width);
            var shade = mesh.Vary(color);
            mesh.SoftTriangle(Vector3.Zero, middle + side, middle - side, shade * 0.7f, shade, shade, Vec(0, 1, 0));
            mesh.SoftTriangle(middle - side, middle + side, tip, shade, shade, shade * 1.12f, Vec(0, 1, 0));
        }
    }
}
