using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>The high grass that players harvest. <see cref="GrassMeshes"/> has the grass that only decorates the land.</summary>
public static class HighGrassMeshes
{
    /// <summary>
    /// A tuft nearly as high as the player, with large pale plumes. Nothing else in the meadows has this shape, so players know it from
    /// afar, even at dusk.
    /// </summary>
    public static readonly Mesh Tuft = new(
        (mesh, detail) =>
        {
            // At a distance, fewer and wider blades and plumes are enough.
            var (blades, plumes, wide) = detail switch { 0 => (50, 22, 1), 1 => (24, 16, 1.4f), _ => (14, 13, 2.1f) };
            (mesh.Flex, mesh.FlexHeight) = (0.7f, 1.6f);
            for (var i = 0; i < blades; i++)
                Blade(mesh, i, blades, wide);
            for (var i = 0; i < plumes; i++)
                Plume(mesh, i, plumes, wide);
        },
        64, 14, 34) { TwoSided = true, Outline = 0.3f, NeverSimplified = true };

    /// <summary>What is left of a tuft after the harvest.</summary>
    public static readonly Mesh Stubble = new(
        mesh =>
        {
            ref var random = ref mesh.Random;
            for (var i = 0; i < 30; i++)
            {
                var root = FlowerMeshes.Around(i * 2.4f, 0.3f * MathF.Sqrt(i / 30f));
                var top = root * 1.3f + Vec(0, random.Between(0.14f, 0.26f), 0);
                var side = FlowerMeshes.Around(random.Next() * MathF.Tau, 0.016f);
                var (dark, light) = (mesh.Vary(Palette.MeadowDry * 0.8f), mesh.Vary(Palette.Thatch));
                mesh.SoftTriangle(root - side, root + side, top + side, dark, dark, light, Vec(0, 1, 0));
                mesh.SoftTriangle(root - side, top + side, top - side, dark, light, light, Vec(0, 1, 0));
            }
        },
        64) { TwoSided = true, Outline = 0.3f };

    /// <summary>Adds a blade which bends outwards.</summary>
    private static void Blade(MeshBuilder mesh, int number, int count, float wide)
    {
        ref var random = ref mesh.Random;
        var away = MathF.Sqrt((number + 0.5f) / count);
        var root = FlowerMeshes.Around(number * 2.4f, 0.4f * away);
        var middle = root * 1.4f + Vec(0, random.Between(0.55f, 0.75f), 0);
        var tip = root * random.Between(1.7f, 2.4f) + Vec(0, random.Between(0.95f, 1.2f) - 0.45f * away, 0);
        var side = FlowerMeshes.Around(number * 2.4f + 1.57f + random.Spread(0.6f), 0.025f * wide);
        var (dark, light) = (mesh.Vary(Palette.MeadowLush * 0.9f), mesh.Vary(Palette.Thatch * 0.85f));
        var half = Mix(dark, light, 0.45f);
        mesh.SoftTriangle(root - side, root + side, middle + side, dark, dark, half, Vec(0, 1, 0.2f));
        mesh.SoftTriangle(root - side, middle + side, middle - side, dark, half, half, Vec(0, 1, 0.2f));
        mesh.SoftTriangle(middle - side, middle + side, tip, half, half, light, Vec(0, 1, 0.2f));
    }

    /// <summary>Adds a stalk with its plume, the tip of which hangs over.</summary>
    private static void Plume(MeshBuilder mesh, int number, int count, float wide)
    {
        ref var random = ref mesh.Random;
        var away = 0.08f + 0.5f * MathF.Sqrt((number + 0.5f) / count);
        var lean = FlowerMeshes.Around(number * 2.4f, 1);
        var foot = lean * away + Vec(0, random.Between(0.92f, 1.22f) - away * 0.4f, 0);
        mesh.Stalk(lean * away * 0.6f, foot + Vec(0, 0.1f, 0), 0.012f * wide, Palette.MeadowDry);
        var (dark, light) = (mesh.Vary(Palette.ThatchDark), mesh.Vary(Mix(Palette.Thatch, Palette.Linen, 0.6f) * 0.95f));
        var half = Mix(dark, light, 0.6f);
        var (belly, neck, tip) =
            (foot + lean * 0.03f + Vec(0, 0.14f, 0), foot + lean * 0.11f + Vec(0, 0.32f, 0), foot + lean * 0.27f + Vec(0, 0.41f, 0));
        for (var turn = 0; turn < 2; turn++)
        {
            var side = FlowerMeshes.Around(number * 2.4f + 0.8f + turn * 1.57f, 0.046f * wide);
            mesh.SoftTriangle(foot, belly + side, belly - side, dark, half, half, Vec(0, 1, 0));
            mesh.SoftTriangle(belly - side, belly + side, neck + side * 0.6f, half, half, light, Vec(0, 1, 0));
            mesh.SoftTriangle(belly - side, neck + side * 0.6f, neck - side * 0.6f, half, light, light, Vec(0, 1, 0));
            mesh.SoftTriangle(neck - side * 0.6f, neck + side * 0.6f, tip, light, light, light, Vec(0, 1, 0));
        }
    }
}
