using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>Rocks that are broken with tools.</summary>
public static class RockMeshes
{
    /// <summary>The states of a stone, from whole to rubble.</summary>
    public static readonly Mesh[] Stone = [.. Enumerable.Range(0, 4).Select(i => new Mesh(mesh => Build(mesh, 1 - i / 3f), 81))];

    public static readonly Mesh Rock = new(mesh => Outcrop(mesh, null), 82);

    public static readonly Mesh Vein = new(mesh => Outcrop(mesh, Color.Hex("C98F4E")), 83);

    public static readonly Mesh Rubble = new(mesh => Build(mesh, 0), 84) { Outline = 0.5f };

    public static readonly Mesh MossyBoulder = Boulder(true);

    public static readonly Mesh BareBoulder = Boulder(false);

    /// <param name="left">Share of the stone that still stands, from 0 to 1.</param>
    private static void Build(MeshBuilder mesh, float left)
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.05f;
        var color = Mix(Palette.Stone, Palette.Scree, 0.35f);
        if (left > 0)
            for (var i = 0; i < 3; i++)
            {
                var size = (i == 0 ? 1.05f : 0.72f) * (0.62f + 0.38f * left);
                mesh.Ball(
                    FlowerMeshes.Around(i * 2.2f + 0.4f, i == 0 ? 0 : 0.72f) + Vec(0, size * 0.42f * left, 0),
                    Vec(size, size * (0.35f + 0.6f * left), size * 0.86f), 1, 0.13f,
                    up => up.Y > 0.8f && left == 1 ? Palette.Moss * 0.95f : color * (0.72f + 0.36f * up.Y));
            }
        for (var i = 0; i < 16 * (1 - left); i++)
        {
            var radius = random.Between(0.1f, 0.26f);
            mesh.Ball(FlowerMeshes.Around(i * 2.4f, 0.25f + i * 0.065f) + Vec(0, radius * 0.4f, 0),
                Vec(radius, radius * 0.7f, radius * 0.9f), 1, 0.16f, up => color * (0.85f + 0.3f * up.Y));
        }
    }

    /// <summary>Adds slabs that lean out of the ground.</summary>
    private static void Outcrop(MeshBuilder mesh, Color? ore)
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.06f;
        for (var i = 0; i < 6; i++)
        {
            var foot = FlowerMeshes.Around(i * 1.2f, i == 0 ? 0 : 0.62f) - Vec(0, 0.3f, 0);
            var height = (i == 0 ? 2.1f : random.Between(0.8f, 1.6f)) * (ore is null ? 0.75f : 1);
            var top = foot + FlowerMeshes.Around(i * 1.2f, 0.2f) + Vec(0.22f, height, 0.1f);
            mesh.Log(foot, top, 0.52f, 0.3f, 5, Mix(Palette.StoneDark, Palette.Scree, random.Next()), Palette.Stone * 1.1f, 0.16f,
                random.Next() * 3, 0.18f);
            if (ore is not { } shine)
                continue;
            mesh.Glow = 70;
            for (var k = 0; k < 4; k++)
                mesh.Ball(Vector3.Lerp(foot, top, 0.35f + k * 0.17f) + FlowerMeshes.Around(i * 1.2f + k, 0.36f), Vec(0.09f, 0.14f, 0.09f),
                    1, 0.25f, up => shine * (0.8f + 0.4f * up.Y));
            mesh.Glow = 0;
        }
    }

    private static Mesh Boulder(bool moss) => new(
        mesh =>
        {
            mesh.ColourSpread = 0.045f;
            for (var i = 0; i < 3; i++)
            {
                var radius = i == 0 ? 1 : 0.42f;
                mesh.Ball(
                    FlowerMeshes.Around(i * 2 + 0.5f, i == 0 ? 0 : 1.08f) + Vec(0, radius * 0.35f, 0),
                    Vec(radius, radius * 0.78f, radius * 0.88f), i == 0 ? 2 : 1, 0.08f,
                    up => moss && up.Y > 0.25f
                        ? Mix(Palette.Moss * 0.85f, Palette.BushLight, up.Y * 0.5f)
                        : Palette.StoneDark * (0.9f + 0.3f * up.Y));
            }
        },
        85);
}
