using System.Numerics;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Story;

/// <summary>
/// The camps of the villagers in the forest: a roof of twigs, a fire, and what each of them makes all day. Their smoke can be
/// seen over the woods. Players come from -z.
/// </summary>
public static class NeighbourCamps
{
    private static readonly ParticleKind column = Fires.Smoke with
    {
        Rate = 7, Life = (15, 20), Size = (0.7f, 4.6f), Start = new(0.6f, 0.64f, 0.7f, 0.42f), End = new(0.7f, 0.74f, 0.8f, 0),
        Velocity = new(0.25f, 1.7f, 0.1f), Wander = 0.7f,
    };

    [Template("Story/WoodmanCamp")]
    public static SceneObject Woodman(TemplateBuilder t) => Around(t, Camps.Woodman(new("Work")), new(2.7f, 0, -1.4f))
        .Child("Ring", ring => ring.At(2.7f, 0, -1.4f).Turned(40).Piece(Campfire.Place))
        .Child("Trunks", trunks => Solid(trunks.At(4.8f, 0, 3.6f).Turned(24).Piece(CampMeshes.Trunks), new(4.7f, 1.1f, 1.2f)))
        .Child("Stump", stump => stump.At(-3.8f, 0, -2.8f).Piece(WoodmansPlace.Stump))
        .Child("Stump", stump => stump.At(-5.2f, -0.1f, 1.4f).Turned(80).Piece(WoodmansPlace.Stump));

    [Template("Story/CookCamp")]
    public static SceneObject Cook(TemplateBuilder t) => Around(t, Camps.Cook(new("Work")), new(0, 0, 1.05f))
        .Child("Larder", larder => larder.At(4.2f, 0, 2.2f).Turned(48).Piece(CampMeshes.Larder))
        .Child("Larder", larder => larder.At(-4.6f, 0, 2).Turned(-58).Piece(CampMeshes.Larder));

    [Template("Story/HunterCamp")]
    public static SceneObject Hunter(TemplateBuilder t) => Around(t, Camps.Hunter(new("Work")), new(2.2f, 0, -0.4f))
        .Child("Bench", bench => Solid(bench.At(4.4f, 0, 2.6f).Turned(50).Piece(HuntersPlace.Bench), new(1.5f, 0.9f, 0.7f)))
        .Child("Pelts", pelts => Solid(pelts.At(-3.8f, 0, 1.6f).Turned(-60).Piece(HuntersPlace.Pelts), new(2, 2, 0.2f)));

    private static ObjectBuilder Around(ObjectBuilder t, SceneObject work, Vector3 fire) => t
        .Child(work)
        .With<NeighbourFire>(out var burning)
        .Child("Flames", flames => flames.At(fire).Burning(0.7f).Warming().Kept(built => burning.Flames = built))
        .Child("Smoke", smoke => smoke.At(fire + Vector3.UnitY * 2.5f)
            .With<ParticleEmitter>(emitter => (emitter.Kind, emitter.PlaysAtOnce, burning.Smoke) = (column, false, emitter)))
        .Child("Shelter", shelter => shelter.At(-0.4f, 0, 5.4f).Firm().Piece(CampMeshes.Shelter)
            .With<ConvexCollider>(hull => hull.Points = CampMeshes.ShelterBody));

    private static ObjectBuilder Solid(ObjectBuilder thing, Vector3 size) => thing.Firm()
        .With<BoxCollider>(box => (box.Size, box.Offset) = (size, Vector3.UnitY * (size.Y / 2)));
}
