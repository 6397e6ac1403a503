using System.Numerics;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>What the woodman works at: he stands a metre in front of its middle, on the side of -z, and faces it.</summary>
public static class WoodmansPlace
{
    public static readonly Mesh Stump = new(mesh => mesh.Log(
        Vec(0, -0.05f, 0), Vec(0, 0.5f, 0), 0.32f, 0.29f, 10, Palette.OakBark, Palette.LogCut,
        0, 0, 0.05f), 38);

    /// <summary>A chopping block among split firewood.</summary>
    public static readonly Mesh Block = new(BuildBlock, 32);

    private static void BuildBlock(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        mesh.Log(Vec(0, -0.05f, 0), Vec(0, 0.46f, 0), 0.38f, 0.34f, 11, Palette.OakBark, Palette.LogCut, 0, 0, 0.05f);
        mesh.Log(Vec(0.02f, 0.46f, 0.02f), Vec(0, 0.86f, 0.02f), 0.1f, 0.1f, 7, Palette.BirchBark, Palette.LogCut);
        for (var i = 0; i < 26; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            var place = Vec(sine, 0, cosine) * random.Between(0.6f, 1.35f);
            if (place.Z < -0.45f && MathF.Abs(place.X) < 0.45f)
                continue;
            var along = Vec(random.Spread(1), 0, random.Spread(1));
            along = Vector3.Normalize(along) * 0.2f;
            // Split billets lie on their flat side.
            mesh.Log(place + Vec(0, 0.05f, 0) - along, place + Vec(0, 0.05f, 0) + along, 0.085f, 0.085f, 3,
                i % 3 == 0 ? Palette.BirchBark : Palette.LogCut * 0.95f, Palette.LogCut, 0, random.Next());
        }
        for (var i = 0; i < 40; i++)
            mesh.Box(Vec(random.Spread(0.9f), 0.012f, random.Spread(0.8f)), Vec(0.04f, 0.008f, 0.02f), Palette.LogCut);
    }
}
