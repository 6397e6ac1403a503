using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>The things from which players gather, other than whole trees, and what is left of each.</summary>
public static class SourceMeshes
{
    public static readonly Mesh RedBerries = BerryBush(61, Color.Hex("C4302A"), Color.Hex("E8563E"));

    public static readonly Mesh BlueBerries = BerryBush(62, Color.Hex("33427E"), Color.Hex("6C83C4"));

    public static readonly Mesh NoBerries = BerryBush(62, null, null);

    /// <summary>A bush whose twigs have been broken off.</summary>
    public static readonly Mesh Twigs = new(mesh =>
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 11; i++)
        {
            var top = FlowerMeshes.Around(i * 2.4f, random.Between(0.15f, 0.42f)) + Vec(0, random.Between(0.2f, 0.5f), 0);
            mesh.Log(FlowerMeshes.Around(i * 2.4f, 0.07f) - Vec(0, 0.05f, 0), top, 0.02f, 0.01f, 4, Palette.LogDark, Palette.LogCut);
            if (i % 3 == 0)
                mesh.Leaves(top, Vec(0.1f, 0.08f, 0.1f), 7, 0.14f, Palette.BushDark, Palette.BushLight, Vec(0, 0.1f, 0), 0.2f, -1);
        }
    }, 63) { TwoSided = true, Outline = 0.4f };

    public static readonly Mesh Strawberries = Strawberry(true);

    public static readonly Mesh StrawberryLeaves = Strawberry(false);

    /// <summary>A wild hive: a hollow log tied to the trunk of a tree, with its bees.</summary>
    public static readonly Mesh Hive = new(mesh =>
    {
        var foot = Vec(0, 2.05f, -0.62f);
        mesh.Log(foot, foot + Vec(0, 0.85f, 0), 0.26f, 0.23f, 9, Palette.Log, Palette.LogDark, 0, 0, 0.04f);
        mesh.Log(foot + Vec(0, 0.85f, 0), foot + Vec(0, 0.93f, 0), 0.33f, 0.3f, 9, Palette.Thatch, Palette.Thatch);
        mesh.Ball(foot + Vec(0, 0.42f, -0.24f), Vec(0.055f, 0.07f, 0.03f), 1, 0, _ => Palette.Char);
        foreach (var level in new[] { 0.15f, 0.68f })
            mesh.Log(foot + Vec(0, level, 0), foot + Vec(0, level + 0.045f, 0), 0.275f, 0.275f, 9, Palette.Ochre);
        mesh.Glow = 160;
        for (var i = 0; i < 3; i++)
            mesh.Ball(foot + Vec(0.04f - i * 0.035f, 0.3f - i * 0.11f, -0.25f), Vec(0.035f, 0.09f, 0.02f), 1, 0, _ => Color.Hex("F2B53A"));
    }, 65) { Outline = 0.6f };

    /// <summary>Drops of resin on the bark of an old spruce.</summary>
    public static readonly Mesh Amber = new(mesh =>
    {
        ref var random = ref mesh.Random;
        for (var i = 0; i < 13; i++)
        {
            var place = FlowerMeshes.Around(i * 2.4f, 0.225f) + Vec(0, 0.35f + i * 0.11f, 0);
            mesh.Glow = 190;
            mesh.Ball(place, Vec(0.06f, 0.11f, 0.06f) * random.Between(0.7f, 1.3f), 1, 0.1f, up =>
                Mix(Color.Hex("B8641A"), Color.Hex("FFC04A"), up.Y * 0.5f + 0.5f));
            mesh.Glow = 0;
        }
    }, 66) { Outline = 0.7f };

    public static readonly Mesh FallenLog = Fallen(false);

    public static readonly Mesh FallenLogWithMold = Fallen(true);

    public static readonly Mesh StumpWithMoss = OldStump(true);

    public static readonly Mesh StumpWithoutMoss = OldStump(false);

    /// <summary>The stumps of felled spruces, birches and oaks, by the variant of the tree.</summary>
    public static readonly Mesh[] Stumps =
    [
        Stump(71, 0.24f, Palette.SpruceBark), Stump(72, 0.18f, Palette.BirchBark), Stump(73, 0.46f, Palette.OakBark),
    ];

    private static Mesh BerryBush(uint seed, Color? dark, Color? light) => new(
        mesh =>
        {
            ref var random = ref mesh.Random;
            mesh.Flex = 0.2f;
            for (var i = 0; i < 3; i++)
            {
                var centre = FlowerMeshes.Around(i * 2.1f, 0.3f) + Vec(0, 0.42f, 0);
                mesh.Leaves(centre, Vec(0.42f, 0.4f, 0.42f), 90, 0.17f, Palette.BushDark * 1.1f, Palette.BushLight * 1.1f,
                    Vec(0, 0.2f, 0), 0.35f, 1);
                for (var k = 0; dark is not null && k < 20; k++)
                {
                    var direction = random.Direction();
                    direction.Y = MathF.Abs(direction.Y) - 0.2f;
                    mesh.Glow = 80;
                    mesh.Ball(centre + Vector3.Normalize(direction) * 0.43f, Vec(0.036f, 0.045f, 0.036f), 0, 0, up =>
                        Mix(dark.Value, light!.Value, up.Y * 0.5f + 0.5f));
                    mesh.Glow = 0;
                }
            }
        },
        seed) { TwoSided = true, Outline = 0.5f };

    private static Mesh Strawberry(bool berries) => new(
        mesh =>
        {
            ref var random = ref mesh.Random;
            (mesh.Flex, mesh.FlexHeight) = (0.2f, 0.3f);
            for (var i = 0; i < 22; i++)
            {
                var top = FlowerMeshes.Around(i * 2.4f, 0.4f * MathF.Sqrt(i / 22f)) + Vec(0, random.Between(0.1f, 0.2f), 0);
                var color = mesh.Vary(Color.Hex("4E8636"));
                for (var k = 0; k < 3; k++)
                {
                    var (tip, side) = (FlowerMeshes.Around(i + k * 2.1f, 0.11f), FlowerMeshes.Around(i + k * 2.1f + 1.57f, 0.045f));
                    mesh.SoftTriangle(top, top + tip * 0.6f + side, top + tip, color * 0.8f, color, color * 1.15f, Vec(0, 1, 0));
                    mesh.SoftTriangle(top, top + tip, top + tip * 0.6f - side, color * 0.8f, color * 1.15f, color, Vec(0, 1, 0));
                }
                if (!berries || i % 2 == 0)
                    continue;
                mesh.Glow = 90;
                mesh.Log(
                    top + Vec(0.05f, 0.05f, 0), top + Vec(0.055f, -0.04f, 0), 0.048f, 0.014f, 6, Color.Hex("D0322A"), Color.Hex("E8543C"));
                mesh.Glow = 0;
            }
        },
        67) { TwoSided = true, Outline = 0.4f };

    private static Mesh Fallen(bool mold) => new(
        mesh =>
        {
            mesh.Log(Vec(-2.1f, 0.26f, 0), Vec(1.9f, 0.3f, 0.2f), 0.33f, 0.24f, 10, Mix(Palette.OakBark, Palette.Moss, 0.18f),
                Palette.LogCut * 0.8f, 0, 0, 0.08f);
            mesh.Log(Vec(0.7f, 0.4f, 0), Vec(1.2f, 0.95f, 0.5f), 0.09f, 0.04f, 6, Palette.OakBark, Palette.LogCut);
            for (var i = 0; i < 5; i++)
                mesh.Ball(Vec(-1.7f + i * 0.8f, 0.54f, 0.05f), Vec(0.42f, 0.06f, 0.2f), 1, 0.25f, _ => Palette.Moss * 0.9f);
            for (var i = 0; mold && i < 15; i++)
            {
                var place = Vec(-1.6f + i * 0.23f, 0.22f + i % 3 * 0.1f, i % 2 == 0 ? -0.31f : 0.36f);
                mesh.Glow = 130;
                mesh.Ball(place, Vec(0.13f, 0.035f, 0.1f), 1, 0.12f, up => up.Y > 0 ? Color.Hex("DCE3A8") : Color.Hex("9BB58A"));
                mesh.Glow = 0;
            }
        },
        68) { Outline = 0.6f };

    private static Mesh OldStump(bool moss) => new(
        mesh =>
        {
            mesh.Log(Vec(0, -0.15f, 0), Vec(0.04f, 0.62f, 0), 0.5f, 0.36f, 10, Palette.OakBark * 0.85f, Palette.LogCut * 0.7f, 0, 0, 0.12f);
            for (var i = 0; i < 6; i++)
                mesh.Log(FlowerMeshes.Around(i * 1.05f, 0.85f) - Vec(0, 0.12f, 0), FlowerMeshes.Around(i * 1.05f, 0.25f) + Vec(0, 0.3f, 0),
                    0.07f, 0.17f, 5, Palette.OakBark * 0.8f);
            for (var i = 0; moss && i < 9; i++)
                mesh.Ball(FlowerMeshes.Around(i * 2.4f, 0.12f + i * 0.045f) + Vec(0, 0.64f - i * 0.045f, 0), Vec(0.24f, 0.09f, 0.22f),
                    1, 0.2f, up => Mix(Palette.Moss * 0.7f, Palette.BushLight, up.Y * 0.7f));
        },
        69) { Outline = 0.6f };

    private static Mesh Stump(uint seed, float radius, Color bark) => new(
        mesh =>
        {
            var height = 0.28f + radius * 0.4f;
            mesh.Log(Vec(0, -0.2f, 0), Vec(0, height, 0), radius * 1.35f, radius, 10, bark, Palette.LogCut, 0, 0, 0.06f);
            mesh.Log(Vec(0, height, 0), Vec(0, height + 0.006f, 0), radius * 0.55f, radius * 0.55f, 10, Palette.LogCut * 0.8f,
                Palette.LogCut * 0.85f);
            for (var i = 0; i < 5; i++)
                mesh.Log(FlowerMeshes.Around(i * 1.26f, radius * 2) - Vec(0, 0.1f, 0),
                    FlowerMeshes.Around(i * 1.26f, radius * 0.6f) + Vec(0, 0.14f, 0), radius * 0.16f, radius * 0.35f, 5, bark * 0.9f);
            // Chips from the felling.
            for (var i = 0; i < 6; i++)
                mesh.Ball(FlowerMeshes.Around(i * 2.4f, radius * 2 + 0.12f) + Vec(0, 0.02f, 0), Vec(0.055f, 0.016f, 0.035f), 0, 0.2f,
                    _ => Palette.LogCut);
        },
        seed) { Outline = 0.5f };
}
