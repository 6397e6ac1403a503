using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The broken trunk of a spruce on which an owl sits. It shows players where to look for owls.</summary>
public static class Perch
{
    /// <summary>Height in metres. Low enough for players to reach the owl that sits on the perch.</summary>
    public const float Height = 0.85f;

    public static readonly Mesh Mesh = new(
        mesh =>
        {
            mesh.Log(Vec(0, -0.25f, 0), Vec(0, Height, 0), 0.2f, 0.13f, 9, Palette.SpruceBark, Palette.LogCut * 0.75f, 0, 0, 0.08f);
            for (var i = 0; i < 5; i++)
                mesh.Log(FlowerMeshes.Around(i * 1.26f, 0.42f) - Vec(0, 0.1f, 0), FlowerMeshes.Around(i * 1.26f, 0.1f) + Vec(0, 0.2f, 0),
                    0.03f, 0.08f, 5, Palette.SpruceBark * 0.9f);
            // Splinters on one side, and the stubs of two branches.
            for (var i = 0; i < 3; i++)
                mesh.Log(FlowerMeshes.Around(3 + i * 0.5f, 0.1f) + Vec(0, Height - 0.15f, 0),
                    FlowerMeshes.Around(3 + i * 0.5f, 0.13f) + Vec(0, Height + 0.1f + i % 2 * 0.12f, 0), 0.035f, 0.008f, 4, Palette.LogCut);
            mesh.Log(Vec(0.08f, 0.5f, 0), Vec(0.42f, 0.62f, 0.06f), 0.035f, 0.02f, 5, Palette.SpruceBark);
            mesh.Log(Vec(-0.06f, 0.34f, -0.05f), Vec(-0.3f, 0.4f, -0.2f), 0.03f, 0.018f, 5, Palette.SpruceBark);
        },
        83) { Outline = 0.6f };
}
