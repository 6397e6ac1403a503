using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The meshes of the ten kinds of grass. The first mesh of a kind takes the colour of the ground, the others have their own. The
/// last ones of a kind are rare.
/// </summary>
public static class GrassMeshes
{
    private static readonly Color shade = new(0.6f, 0.63f, 0.58f);
    private static readonly Color shine = new(1, 1, 0.84f);

    private static readonly Mesh lawn = Blades(95, 44, 0.3f, 0.62f);
    private static readonly Mesh ragged = Blades(96, 40, 0.42f, 0.62f);
    private static readonly Mesh tall = Blades(97, 38, 0.6f, 0.6f);
    private static readonly Mesh sparse = Blades(98, 24, 0.3f, 0.6f);

    private static readonly Mesh clover = Carpet(91, Color.Hex("E6D9E0"), Color.Hex("B56C94"));

    private static readonly Mesh ferns = new(mesh =>
    {
        ref var random = ref mesh.Random;
        (mesh.Flex, mesh.FlexHeight) = (0.3f, 0.7f);
        for (var i = 0; i < 8; i++)
        {
            var (angle, reach) = (i * 0.785f + random.Spread(0.2f), random.Between(0.5f, 0.75f));
            var color = mesh.Vary(Color.Hex("4C7636"));
            for (var k = 0; k < 7; k++)
            {
                var share = (k + 1) / 7f;
                var spine = FlowerMeshes.Around(angle, reach * share) + Vec(0, reach * (1.1f * share - 0.75f * share * share), 0);
                var wide = 0.17f * MathF.Sin(MathF.PI * (0.2f + share * 0.75f));
                foreach (var side in Sides)
                {
                    var tip = spine + FlowerMeshes.Around(angle + side * 1.35f, wide) - Vec(0, 0.02f, 0);
                    var next = spine + FlowerMeshes.Around(angle, 0.055f);
                    mesh.SoftTriangle(
                        spine - FlowerMeshes.Around(angle, 0.03f), next, tip, color * 0.8f, color, color * 1.2f, Vec(0, 1, 0));
                }
            }
        }
    }, 92) { TwoSided = true, Outline = 0.3f };

    private static readonly Mesh bilberry = Carpet(93, Color.Hex("3E4C86"), Color.Hex("27305C"));

    private static readonly Mesh sedge = new(mesh =>
    {
        ref var random = ref mesh.Random;
        (mesh.Flex, mesh.FlexHeight) = (0.6f, 0.9f);
        for (var i = 0; i < 16; i++)
        {
            var root = FlowerMeshes.Around(i * 2.4f, 0.16f);
            var top = FlowerMeshes.Around(i * 2.4f, random.Between(0.25f, 0.5f)) + Vec(0, random.Between(0.55f, 0.95f), 0);
            var side = FlowerMeshes.Around(i * 2.4f + 1.57f, 0.02f);
            mesh.SoftTriangle(
                root - side, root + side, top, new(0.55f, 0.6f, 0.5f), new(0.55f, 0.6f, 0.5f), new(1, 1, 0.82f), Vec(0, 1, 0));
        }
    }, 94) { TwoSided = true, Outline = 0 };

    /// <summary>Returns the meshes of a kind by its number, from 1.</summary>
    public static IReadOnlyList<Mesh> Of(int kind) => kind switch
    {
        1 => [lawn, Flowers.Daisies, MeadowMeshes.Tansy],
        2 => [ragged, Flowers.Cornflowers, clover, MeadowMeshes.Willowherb],
        3 => [tall, Flowers.Cornflowers, Flowers.Daisies, MeadowMeshes.Tansy, MeadowMeshes.YoungBirch],
        4 => [lawn, clover, MeadowMeshes.Willowherb],
        5 => [ragged, Flowers.Poppies, MeadowMeshes.Tansy],
        6 => [tall, Flowers.Daisies, MeadowMeshes.Willowherb, Spruce.Young],
        7 => [ragged, Flowers.Daisies, Flowers.Poppies, MeadowMeshes.Willowherb],
        8 => [sparse, ferns, bilberry, Spruce.Young],
        9 => [sedge, WaterPlants.Reeds],
        _ => [sparse, ferns, ferns, MeadowMeshes.YoungBirch, Spruce.Young],
    };

    /// <summary>Makes a circle of grass blades. They are nearly white, as each place adds the colour of its ground.</summary>
    private static Mesh Blades(uint seed, int count, float height, float radius) => new(
        (mesh, detail) =>
        {
            ref var random = ref mesh.Random;
            (mesh.Flex, mesh.FlexHeight) = (0.8f, 0.5f + height * 0.4f);
            // At a distance, fewer and wider blades are enough.
            var (left, wide) = detail switch { 0 => (count, 1), 1 => (count / 2, 1.9f), 2 => (count / 4, 3), _ => (count / 7, 4.2f) };
            for (var i = 0; i < left; i++)
            {
                var root = FlowerMeshes.Around(i * 2.4f + random.Spread(0.5f), radius * MathF.Sqrt((i + random.Next()) / left))
                    - Vec(0, 0.04f, 0);
                var up = height * random.Between(0.55f, 1.1f);
                var lean = FlowerMeshes.Around(random.Next() * MathF.Tau, up * random.Between(0.15f, 0.6f));
                var side = FlowerMeshes.Around(random.Next() * MathF.Tau, random.Between(0.018f, 0.028f) * wide);
                var light = 1 + random.Spread(0.09f);
                var (dark, half, bright) = (shade * light, Mix(shade, shine, 0.65f) * light, shine * light);
                var normal = Vector3.Normalize(Vec(lean.X * 0.4f, 1, lean.Z * 0.4f));
                var (middle, tip) = (root + lean * 0.35f + Vec(0, up * 0.6f, 0), root + lean + Vec(0, up, 0));
                if (detail > 0)
                {
                    // Distant blades stand alone. Dark feet would make them look like spikes, while feet in the colour of the ground make
                    // them part of it.
                    var foot = Mix(dark, bright, 0.42f);
                    mesh.SoftTriangle(root - side, root + side, tip, foot, foot, bright, normal);
                    continue;
                }
                mesh.SoftTriangle(root - side, root + side, middle, dark, dark, half, normal);
                mesh.SoftTriangle(middle - side * 0.7f, middle + side * 0.7f, tip, half, half, bright, normal);
                mesh.SoftTriangle(root - side, middle + side * 0.7f, middle - side * 0.7f, dark, half, half, normal);
            }
        },
        seed, 18, 37, 60) { TwoSided = true, Outline = 0 };

    /// <summary>Makes small leaves close to the ground, with dots of colour.</summary>
    private static Mesh Carpet(uint seed, Color light, Color dark) => new(
        mesh =>
        {
            ref var random = ref mesh.Random;
            for (var i = 0; i < 26; i++)
            {
                var place = FlowerMeshes.Around(i * 2.4f, 0.38f * MathF.Sqrt(i / 26f)) + Vec(0, random.Between(0.05f, 0.15f), 0);
                var color = mesh.Vary(Color.Hex("5B8F3E"));
                var (tip, side) = (FlowerMeshes.Around(i, 0.075f), FlowerMeshes.Around(i + 1.57f, 0.04f));
                mesh.SoftTriangle(place - side, place + side, place + tip, color * 0.8f, color, color * 1.15f, Vec(0, 1, 0));
                mesh.SoftTriangle(place - side, place + side, place - tip, color * 0.8f, color, color * 1.15f, Vec(0, 1, 0));
                if (i % 3 == 0)
                    mesh.Ball(place + Vec(0, 0.045f, 0), Vec(0.025f, 0.025f, 0.025f), 0, 0, up => Mix(dark, light, up.Y * 0.5f + 0.5f));
            }
        },
        seed) { TwoSided = true, Outline = 0.2f };
}
