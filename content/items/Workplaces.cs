using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.Craft;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Items;

/// <summary>The fire and the workbench that stand on the start glade.</summary>
public static class Workplaces
{
    private static readonly Mesh bench = new(BuildBench, 12);

    [Template("Buildings/Bonfire")]
    public static SceneObject Bonfire(TemplateBuilder t) => t
        .Reach(new(4, 2, 4))
        .With<CookingPlaceController>()
        .With<BonfireTrigger>()
        .Child("Place", place => place.Piece(Campfire.Place))
        .Child("Fire", fire => fire.Burning());

    [Template("Buildings/StrawWorkbench")]
    public static SceneObject StrawWorkbench(TemplateBuilder t) => t
        .Reach(new(3.6f, 2, 3))
        .With<WorkbenchController>()
        .Piece(bench)
        .Child("Solid", solid => solid.At(0, 0.45f, 0).With<BoxCollider>(box => box.Size = new(1.8f, 0.9f, 0.8f)));

    /// <summary>Where one has to stand to use it.</summary>
    private static ObjectBuilder Reach(this ObjectBuilder place, Vector3 size) =>
        place.With<BoxCollider>(box => (box.Size, box.Offset, box.IsTrigger) = (size, new(0, size.Y / 2, 0), true));

    /// <summary>Split logs on trestles, with a vice, a mallet and shavings below.</summary>
    private static void BuildBench(MeshBuilder mesh)
    {
        ref var random = ref mesh.Random;
        foreach (var side in Sides)
        {
            foreach (var foot in Sides)
                mesh.Log(Vec(side * 0.78f, 0, foot * 0.34f), Vec(side * 0.7f, 0.82f, foot * 0.2f), 0.055f, 0.05f, 6, Palette.LogDark,
                    Palette.LogCut);
            mesh.Log(Vec(side * 0.75f, 0.3f, -0.3f), Vec(side * 0.75f, 0.3f, 0.3f), 0.035f, 0.035f, 6, Palette.Log);
        }
        mesh.Log(Vec(-0.75f, 0.3f, 0), Vec(0.75f, 0.3f, 0), 0.035f, 0.035f, 6, Palette.Log);
        for (var i = 0; i < 4; i++)
            mesh.Box(Vec(random.Spread(0.03f), 0.86f + random.Spread(0.008f), -0.3f + i * 0.2f), Vec(0.95f, 0.045f, 0.096f),
                i % 2 == 0 ? Palette.Plank : Palette.Log);
        mesh.Log(Vec(0.5f, 0.93f, 0.1f), Vec(0.2f, 0.95f, 0.22f), 0.018f, 0.016f, 6, Palette.LogCut);
        mesh.Box(Vec(0.52f, 0.96f, 0.09f), Vec(0.09f, 0.05f, 0.05f), Palette.LogDark);
        mesh.Box(Vec(-0.97f, 0.8f, 0.1f), Vec(0.035f, 0.13f, 0.16f), Palette.LogDark);
        mesh.Log(Vec(-1.12f, 0.78f, 0.1f), Vec(-0.9f, 0.78f, 0.1f), 0.025f, 0.025f, 6, Palette.LogCut, Palette.LogCut);
        mesh.Log(Vec(-0.5f, 0.96f, -0.15f), Vec(0.05f, 0.96f, -0.2f), 0.055f, 0.05f, 7, Palette.BirchBark, Palette.LogCut);
        for (var i = 0; i < 26; i++)
        {
            var place = Vec(random.Spread(0.8f), 0.01f, random.Spread(0.5f));
            mesh.Box(place, Vec(0.05f, 0.006f, 0.015f), Palette.Thatch);
        }
    }
}
