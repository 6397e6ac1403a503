using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Content.Items;

/// <summary>The fire and the workbench that stand on the start glade.</summary>
public static class Workplaces
{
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
        .Piece(Workbench.Mesh)
        .Child("Solid", solid => solid.At(0, 0.45f, 0).With<BoxCollider>(box => box.Size = new(1.8f, 0.9f, 0.8f)));

    /// <summary>Where one has to stand to use it.</summary>
    private static ObjectBuilder Reach(this ObjectBuilder place, Vector3 size) =>
        place.With<BoxCollider>(box => (box.Size, box.Offset, box.IsTrigger) = (size, new(0, size.Y / 2, 0), true));
}
