using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// The part of each camp where its villager works, before he has a village. He stands in the middle and looks along +z, and players
/// come from behind him. Each part fits into a circle of 3.5 m.
/// </summary>
public static class Camps
{
    public static SceneObject Cook(TemplateBuilder t) => t.HomeOf(SpecialistNPCType.Cook)
        .Child("Fire", fire => fire.At(0, 0, 1.05f).Piece(Campfire.Place).Solid(0.45f, 0.95f))
        .Child("Barrel", barrel => barrel.At(-2, 0, -0.4f).Turned(30).Piece(CookThings.ClosedBarrel).Solid(0.35f, 0.9f))
        .Child("Cabbage", barrel => barrel.At(-2.5f, 0, 0.5f).Piece(CookThings.CabbageBarrel).Solid(0.35f, 0.9f));

    public static SceneObject Woodman(TemplateBuilder t) => t.HomeOf(SpecialistNPCType.Woodman)
        .Child("Block", block => block.At(0, 0, 1).Piece(WoodmansPlace.Block).Solid(0.4f, 0.46f))
        .Child("Pile", pile => pile.At(-2.2f, 0, 1.4f).Turned(60).Piece(WoodmanThings.Pile).Solid(0.6f, 1.25f));

    public static SceneObject Hunter(TemplateBuilder t) => t.HomeOf(SpecialistNPCType.Hunter)
        .Child("Skin", frame => frame.At(0, 0, 1).Piece(HuntersPlace.SkinFrame))
        .Child("Fire", fire => fire.At(2.2f, 0, -0.4f).Turned(-70).Piece(Campfire.Place).Solid(0.45f, 0.95f));

    private static ObjectBuilder HomeOf(this ObjectBuilder t, string villager) =>
        t.With<NPCSpawner>(place => (place.NPCType, place.SpawnAtStart) = (villager, true));

    private static void Solid(this ObjectBuilder part, float radius, float height) => part.Firm().With<CapsuleCollider>(
        body => (body.Radius, body.Height, body.Offset) = (radius, Math.Max(height, 2.01f * radius), new(0, height / 2, 0)));
}
