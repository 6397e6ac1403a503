using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>Stones, wood, mushrooms and small animals that are picked up from the ground and out of the water.</summary>
public static class ForageMeshes
{
    public static readonly Mesh[] Pebbles =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh(mesh => Pebble(mesh, 1 + i), (uint)(21 + i)) { Outline = 0.4f })];

    public static readonly Mesh[] Flints =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh(mesh => Flint(mesh, 2 + i), (uint)(31 + i)) { Outline = 0.4f })];

    public static readonly Mesh[] Logs =
        [.. Enumerable.Range(0, 3).Select(i => new Mesh(mesh => Log(mesh, i), (uint)(41 + i)) { Outline = 0.5f })];

    public static readonly Mesh Branch = new(mesh =>
    {
        ref var random = ref mesh.Random;
        var bark = Mix(Palette.LogDark, Palette.Log, 0.75f);
        var (from, to) = (Vec(-0.55f, 0.05f, 0), Vec(0.55f, 0.11f, 0.06f));
        mesh.Log(from, to, 0.038f, 0.02f, 6, bark, Palette.LogCut, 0, 0, 0.12f);
        for (var i = 0; i < 4; i++)
        {
            var root = Vector3.Lerp(from, to, 0.25f + i * 0.18f);
            var twig =
                root + Vec(0.22f + random.Next() * 0.1f, 0.05f + random.Next() * 0.1f, (i % 2 * 2 - 1) * random.Between(0.14f, 0.26f));
            mesh.Log(root, twig, 0.016f, 0.006f, 4, bark);
        }
    }, 51) { Outline = 0.4f };

    public static readonly Mesh Cones = new(mesh =>
    {
        for (var i = 0; i < 3; i++)
        {
            var foot = FlowerMeshes.Around(i * 2.1f, 0.11f) + Vec(0, 0.05f, 0);
            for (var ring = 0; ring < 6; ring++)
                for (var k = 0; k < 6; k++)
                {
                    var size = MathF.Sin((ring + 1) / 7.5f * MathF.PI) * 0.055f + 0.01f;
                    var place = foot + FlowerMeshes.Around(k * 1.047f + ring * 0.5f, size) + Vec(0, ring * 0.026f, 0);
                    mesh.Ball(place, Vec(0.02f, 0.012f, 0.02f), 0, 0, up =>
                        Mix(Color.Hex("5A3B26"), Color.Hex("A87648"), up.Y * 0.5f + 0.5f));
                }
        }
    }, 52) { Outline = 0.4f };

    public static readonly Mesh Grasshopper = new(mesh =>
    {
        var (dark, light) = (Color.Hex("7A3A1E"), Color.Hex("D9A23A"));
        mesh.Placement = Matrix4x4.CreateScale(1.5f) * Matrix4x4.CreateTranslation(0, 0.22f, 0);
        mesh.Log(Vec(0, 0.03f, -0.1f), Vec(0, 0.05f, 0.06f), 0.014f, 0.026f, 6, light, dark);
        mesh.Ball(Vec(0, 0.055f, 0.08f), Vec(0.024f, 0.026f, 0.024f), 1, 0, up => Mix(dark, light, up.Y * 0.5f + 0.5f));
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 0.02f, 0.04f, 0), Vec(side * 0.055f, 0.11f, -0.07f), 0.012f, 0.006f, 4, light);
            mesh.Log(Vec(side * 0.055f, 0.11f, -0.07f), Vec(side * 0.06f, -0.02f, -0.12f), 0.005f, 0.004f, 3, dark);
            mesh.Log(Vec(side * 0.01f, 0.07f, 0.09f), Vec(side * 0.05f, 0.14f, 0.2f), 0.003f, 0.002f, 3, dark);
            mesh.Log(Vec(side * 0.015f, 0.03f, 0.04f), Vec(side * 0.05f, -0.02f, 0.07f), 0.005f, 0.003f, 3, dark);
        }
        // The blade of grass on which the grasshopper sits.
        mesh.Placement = Matrix4x4.Identity;
        (mesh.Flex, mesh.FlexHeight) = (0.3f, 0.5f);
        foreach (var side in Sides)
            mesh.SoftTriangle(Vec(-0.025f, 0, 0), Vec(0.025f, 0, 0), Vec(side * 0.1f, 0.34f, 0.1f), Palette.MeadowLush, Palette.MeadowLush,
                Palette.BushLight, Vec(0, 1, 0));
    }, 53) { TwoSided = true, Outline = 0.6f };

    public static readonly Mesh WhiteMushrooms = Mushrooms(54, 3, 0.19f, 1, Color.Hex("EDE2CB"), Color.Hex("8A5A33"), Color.Hex("B8824E"));

    public static readonly Mesh Boletus = Mushrooms(55, 5, 0.2f, 0.85f, Color.Hex("DCCFB4"), Color.Hex("A4532A"), Color.Hex("D07F42"));

    /// <summary>
    /// Champignons. Their gills are dark and their caps broad, to stand out from the daisies around them. No part is red, as the quest that
    /// asks for champignons warns of red mushrooms.
    /// </summary>
    public static readonly Mesh Champignons = Mushrooms(56, 6, 0.22f, 1.1f, Color.Hex("E9E2D4"), Color.Hex("6A625A"), Color.Hex("E6C79A"));

    /// <summary>Honey mushrooms: a crowd, as at the foot of a stump.</summary>
    public static readonly Mesh HoneyMushrooms = Mushrooms(
        57, 13, 0.2f, 0.65f, Color.Hex("E3CFA2"), Color.Hex("9C6A2C"), Color.Hex("D8A24E"));

    public static readonly Mesh Crayfish = new(mesh =>
    {
        var (dark, light) = (Color.Hex("333C42"), Color.Hex("74828A"));
        for (var i = 0; i < 6; i++)
            mesh.Ball(Vec(0, 0.045f, -0.03f - i * 0.042f), Vec(0.052f - i * 0.005f, 0.036f - i * 0.003f, 0.03f), 1, 0, up =>
                Mix(dark, light, up.Y * 0.5f + 0.5f));
        mesh.Ball(Vec(0, 0.055f, 0.06f), Vec(0.06f, 0.046f, 0.095f), 1, 0.04f, up => Mix(dark, light, up.Y * 0.5f + 0.5f));
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 0.05f, 0.04f, 0.1f), Vec(side * 0.12f, 0.04f, 0.2f), 0.014f, 0.018f, 5, dark);
            mesh.Ball(Vec(side * 0.115f, 0.045f, 0.26f), Vec(0.034f, 0.022f, 0.065f), 1, 0, up => Mix(dark, light, up.Y * 0.5f + 0.6f));
            mesh.Log(Vec(side * 0.02f, 0.07f, 0.14f), Vec(side * 0.09f, 0.12f, 0.34f), 0.004f, 0.002f, 3, light);
            for (var leg = 0; leg < 3; leg++)
                mesh.Log(Vec(side * 0.045f, 0.04f, 0.07f - leg * 0.045f), Vec(side * 0.14f, 0.005f, 0.09f - leg * 0.07f),
                    0.007f, 0.004f, 3, dark);
            mesh.SoftTriangle(
                Vec(0, 0.04f, -0.24f), Vec(side * 0.07f, 0.03f, -0.3f), Vec(side * 0.01f, 0.03f, -0.33f), light, dark, dark, Vec(0, 1, 0));
        }
    }, 58) { TwoSided = true, Outline = 0.5f };

    public static readonly Mesh Fish = new(mesh =>
    {
        var (back, belly) = (Color.Hex("4D6B5A"), Color.Hex("D8D6B8"));
        Color Scales(Vector3 up) => Mix(belly, back, Math.Clamp(up.Y + 0.4f, 0, 1));
        mesh.Ball(Vec(0, 0, 0.03f), Vec(0.042f, 0.075f, 0.2f), 2, 0, Scales);
        foreach (var side in Sides)
        {
            mesh.SoftTriangle(
                Vec(0, 0, -0.15f), Vec(0, side * 0.1f, -0.29f), Vec(0, 0, -0.24f), back, Palette.Red * 0.9f, back, Vec(side, 0.6f, 0));
            mesh.SoftTriangle(Vec(side * 0.035f, -0.02f, 0.08f), Vec(side * 0.11f, -0.05f, 0), Vec(side * 0.035f, -0.03f, 0.02f), back,
                Palette.Red * 0.9f, back, Vec(0, 1, 0));
            mesh.Ball(Vec(side * 0.034f, 0.018f, 0.16f), Vec(0.01f, 0.012f, 0.012f), 0, 0, _ => Palette.Char);
        }
        mesh.SoftTriangle(
            Vec(0, 0.06f, 0.1f), Vec(0, 0.13f, -0.03f), Vec(0, 0.06f, -0.07f), back, Palette.Red * 0.9f, back, Vec(1, 0.6f, 0));
    }, 59) { TwoSided = true, Outline = 0.6f };

    private static void Pebble(MeshBuilder mesh, int size)
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.04f;
        for (var i = 0; i < 4 - size; i++)
        {
            var radius = (0.07f + 0.045f * size) * (i == 0 ? 1 : 0.6f);
            var color = Mix(Palette.Stone, Palette.StoneDark, random.Next() * 0.5f) * 1.12f;
            mesh.Ball(
                FlowerMeshes.Around(i * 2.3f, i == 0 ? 0 : 0.2f) + Vec(0, radius * 0.4f, 0), Vec(radius, radius * 0.66f, radius * 0.85f),
                1, 0.1f, up => color * (0.8f + 0.3f * up.Y));
        }
    }

    private static void Flint(MeshBuilder mesh, int shards)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < shards; i++)
        {
            var foot = FlowerMeshes.Around(i * 2.2f, i == 0 ? 0 : 0.12f);
            var height = random.Between(0.1f, 0.15f) * (0.7f + shards * 0.16f);
            var lean = FlowerMeshes.Around(i * 2.2f + random.Spread(0.5f), height * 0.5f);
            // Darker flint would look like a black hole in the meadow.
            var stone = Mix(Color.Hex("6F7880"), Color.Hex("8D9298"), random.Next());
            mesh.Log(foot - Vec(0, 0.02f, 0), foot + lean + Vec(0, height, 0), 0.06f, 0.022f, 4, stone, Color.Hex("D8CFB8"), 0.03f,
                random.Next(), 0.2f);
        }
    }

    private static void Log(MeshBuilder mesh, int kind)
    {
        var bark = kind == 1 ? Palette.BirchBark * 0.8f : Mix(Palette.LogDark, Palette.OakBark, kind / 2f);
        var (length, radius) = (0.75f + kind * 0.12f, 0.13f + kind * 0.015f);
        mesh.Log(
            Vec(-length, radius * 0.8f, 0), Vec(length, radius * 0.8f, 0.05f), radius, radius * 0.9f, 9, bark, Palette.LogCut, 0, 0, 0.05f);
        mesh.Log(Vec(length * 0.3f, radius, 0), Vec(length * 0.45f, radius + 0.16f, 0.17f), 0.045f, 0.032f, 5, bark, Palette.LogCut);
        if (kind == 1)
            BirchMarks(mesh, length, radius);
        else
            mesh.Ball(Vec(-length * 0.3f, radius * 1.55f, 0), Vec(length * 0.4f, 0.045f, radius * 0.7f), 1, 0.2f, _ => Palette.Moss);
    }

    /// <summary>Adds dark strokes across the bark, in turn on its top and on its sides.</summary>
    private static void BirchMarks(MeshBuilder mesh, float length, float radius)
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 18; i++)
        {
            var along = length * (i / 9f - 0.95f + random.Spread(0.05f));
            var (wide, side) = (random.Between(0.008f, 0.022f), i % 3 - 1);
            var slim = radius * (0.95f - 0.05f * along / length);
            mesh.Box(
                Vec(along, radius * 0.8f + (side == 0 ? slim * 0.965f : radius * (0.15f + random.Spread(0.3f))),
                    side * slim * 0.95f + 0.025f * (along / length + 1)),
                side == 0
                    ? Vec(wide, 0.012f, radius * random.Between(0.2f, 0.4f))
                    : Vec(wide, radius * random.Between(0.15f, 0.3f), 0.012f),
                Palette.BirchMark);
        }
    }

    private static Mesh Mushrooms(uint seed, int count, float height, float wide, Color stem, Color rim, Color cap) => new(
        mesh =>
        {
            ref var random = ref mesh.Random;
            for (var i = 0; i < count; i++)
            {
                var size = i == 0 ? 1.15f : random.Between(0.55f, 1);
                var foot = FlowerMeshes.Around(i * 2.4f, i == 0 ? 0 : 0.05f * MathF.Sqrt(i) * (1 + wide));
                var top = foot + Vec(random.Spread(0.02f), height * size, random.Spread(0.02f));
                mesh.Log(foot - Vec(0, 0.03f, 0), top, height * 0.2f * size * wide, height * 0.14f * size * wide, 6, stem);
                var radius = height * 0.5f * size * wide;
                mesh.Glow = 60;
                mesh.Loft(
                    [new(top - Vec(0, radius * 0.1f, 0), radius, rim), new(top + Vec(0, radius * 0.34f, 0), radius * 0.82f, cap),
                        new(top + Vec(0, radius * 0.62f, 0), radius * 0.36f, cap * 1.08f)],
                    8, 0, true, true);
                mesh.Glow = 0;
            }
        },
        seed) { Outline = 0.5f };
}
