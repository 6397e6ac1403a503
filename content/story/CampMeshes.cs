using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Story;

/// <summary>Meshes for the camps of the villagers in the forest.</summary>
internal static class CampMeshes
{
    /// <summary>A roof of spruce twigs over a bed of hay, open to -z.</summary>
    public static readonly Mesh Shelter = new(BuildShelter, 351) { TwoSided = true };

    /// <summary>
    /// Corners of the space below the roof of <see cref="Shelter"/>. Players and the camera stay out of it, as the roof would hide
    /// everything from the camera.
    /// </summary>
    public static readonly Vector3[] ShelterBody =
    [
        .. from x in new[] { -1.75f, 1.75f }
           from side in new Vector2[] { new(-0.7f, 0), new(-0.7f, 2.05f), new(1.68f, 0) }
           select new Vector3(x, side.Y, side.X),
    ];

    /// <summary>Felled trunks, one of them half stripped of its bark.</summary>
    public static readonly Mesh Trunks = new(mesh =>
    {
        foreach (var (place, level, bark)
            in new[] { (-0.5f, 0.3f, Palette.SpruceBark), (0.14f, 0.3f, Palette.OakBark), (-0.18f, 0.84f, Palette.LogCut * 0.95f) })
            mesh.Log(
                Vec(-2.4f, level, place), Vec(2.3f, level + 0.02f, place + 0.05f), 0.32f, 0.27f, 10, bark, Palette.LogCut, 0, place, 0.04f);
        // An axe sticks in the topmost trunk.
        mesh.Log(Vec(1.2f, 1.1f, -0.1f), Vec(0.75f, 1.75f, -0.2f), 0.028f, 0.025f, 6, Palette.LogCut);
        mesh.Box(Vec(1.16f, 1.16f, -0.1f), Vec(0.14f, 0.05f, 0.03f), Palette.Stone);
    }, 352);

    /// <summary>Mushrooms and herbs hang to dry between two birches' trunks.</summary>
    public static readonly Mesh Larder = new(mesh =>
    {
        foreach (var side in Sides)
            mesh.Log(Vec(side * 1.5f, -0.1f, 0), Vec(side * 1.45f, 2, 0), 0.06f, 0.05f, 6, Palette.BirchBark, Palette.LogCut);
        for (var row = 0; row < 2; row++)
        {
            var level = 1.85f - row * 0.55f;
            mesh.Log(Vec(-1.55f, level, 0), Vec(1.55f, level, 0), 0.012f, 0.012f, 4, Palette.Thatch);
            for (var i = 0; i < 13; i++)
            {
                var hook = Vec(-1.3f + i * 0.215f, level, 0);
                var length = mesh.Random.Between(0.14f, 0.3f);
                if ((i + row) % 3 == 0)
                    mesh.Loft(
                        [new(hook - Vec(0, length + 0.12f, 0), 0.09f, Palette.BushDark),
                            new(hook - Vec(0, 0.1f, 0), 0.05f, Palette.BushLight), new(hook, 0.012f, Palette.Reed)], 6);
                else
                    for (var k = 0; k < 3; k++)
                        mesh.Ball(hook - Vec(0, 0.06f + k * 0.09f, 0), Vec(0.055f, 0.035f, 0.055f), 1, 0.05f,
                            _ => (i % 2 == 0 ? Palette.Ochre : Palette.Log) * (0.9f + k * 0.08f));
            }
        }
    }, 353);

    private static void BuildShelter(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        foreach (var side in Sides)
        {
            mesh.Log(Vec(side * 1.55f, -0.15f, -0.55f), Vec(side * 1.5f, 1.85f, -0.5f), 0.07f, 0.055f, 6, Palette.LogDark, Palette.LogCut);
            mesh.Log(Vec(side * 1.5f, 1.8f, -0.5f), Vec(side * 1.62f, 2.02f, -0.62f), 0.04f, 0.03f, 5, Palette.LogDark);
        }
        mesh.Log(Vec(-1.8f, 1.82f, -0.5f), Vec(1.8f, 1.86f, -0.5f), 0.06f, 0.05f, 6, Palette.Log, Palette.LogCut);
        for (var i = 0; i < 9; i++)
            mesh.Log(Vec(-1.6f + i * 0.4f, 2, -0.72f), Vec(-1.65f + i * 0.41f, -0.1f, 1.75f), 0.045f, 0.03f, 5, Palette.LogDark);
        // Bark below, and twigs over it in rows from the bottom up, as on any roof.
        mesh.Quad(Vec(-1.75f, 0, 1.68f), Vec(1.75f, 0, 1.68f), Vec(1.75f, 1.98f, -0.7f), Vec(-1.75f, 1.98f, -0.7f), Palette.ThatchDark,
            Vec(0, 0, 0));
        for (var row = 0; row < 8; row++)
            for (var i = 0; i < 15; i++)
            {
                var share = (row + 0.4f) / 8;
                var place = Vec(-1.75f + i * 0.25f + random.Spread(0.07f), 0.15f + share * 1.85f, 1.6f - share * 2.25f);
                var tip = place + Vec(random.Spread(0.14f), -0.36f, 0.4f);
                var across = Vec(random.Between(0.13f, 0.2f), random.Spread(0.03f), 0);
                var green = Mix(Palette.SpruceDark, Palette.SpruceLight, random.Next() * 0.8f);
                mesh.Triangle(place - across, place + across, tip + Vec(0, 0.02f, 0), green, place - Vec(0, 1, 0.6f));
                mesh.Triangle(place - across * 0.4f + Vec(0, 0.05f, 0.02f), place + across * 1.3f + Vec(0, 0.06f, 0.02f),
                    tip + Vec(0.1f, 0.08f, 0.04f), green * 1.15f, place - Vec(0, 1, 0.6f));
            }
        mesh.Loft(
            [new(Vec(0, 0, 0.35f), 1.45f, 0.75f, Palette.ThatchDark), new(Vec(0, 0.16f, 0.35f), 1.3f, 0.62f, Palette.Thatch)], 12, 0.1f);
        mesh.Box(Vec(-0.8f, 0.24f, 0.35f), Vec(0.3f, 0.08f, 0.4f), Palette.Linen * 0.85f);
        // A red blanket.
        mesh.Box(Vec(0.45f, 0.19f, 0.35f), Vec(0.75f, 0.04f, 0.55f), Palette.Red * 0.85f);
        mesh.Box(Vec(0.1f, 0.2f, 0.35f), Vec(0.06f, 0.045f, 0.56f), Palette.Linen);
    }
}
