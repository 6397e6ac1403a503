using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Story;

/// <summary>
/// Where the neighbours live before they move to a village: a fire, a roof of twigs, and what each does all day. Their smoke
/// stands over the woods. People come from -z.
/// </summary>
public static class Camps
{
    private static readonly ParticleKind column = Fires.Smoke with
    {
        Rate = 7, Life = (15, 20), Size = (0.7f, 4.6f), Start = new(0.6f, 0.64f, 0.7f, 0.42f), End = new(0.7f, 0.74f, 0.8f, 0), Velocity = new(0.25f, 1.7f, 0.1f), Wander = 0.7f,
    };

    [Template("Story/WoodmanCamp")]
    public static SceneObject Woodman(TemplateBuilder t) => Camp(t, SpecialistNPCType.Woodman, new(3.4f, 0, -1.2f), -70, 1)
        .Child("Block", block => Solid(block.At(3.4f, 0, -1.2f).Turned(-70).Piece(Workshops.Block), new(0.8f, 0.8f, 0.8f)))
        .Child("Trunks", trunks => Solid(trunks.At(4.2f, 0, 3.2f).Turned(24).Piece(CampMeshes.Trunks), new(4.7f, 1.1f, 1.2f)))
        .Child("Woodpile", pile => Solid(pile.At(-4.6f, 0, 0.4f).Turned(96).Piece(Stores.Woodpile), new(2.6f, 1.2f, 1)))
        .Child("Stump", stump => stump.At(-3.2f, 0, -3.6f).Piece(Workshops.Stump))
        .Child("Stump", stump => stump.At(5.6f, -0.1f, -4).Turned(80).Piece(Workshops.Stump));

    [Template("Story/CookCamp")]
    public static SceneObject Cook(TemplateBuilder t) => Camp(t, SpecialistNPCType.Cook, new(3, 0, -1), -60, 1.3f)
        .Child("Kettle", kettle => Solid(kettle.At(3, 0, -1).Turned(-60).Piece(Workshops.Kettle), new(0.7f, 1.2f, 0.7f), new(0, 0.6f, -0.42f)))
        .Child("Larder", larder => larder.At(4, 0, 2.6f).Turned(40).Piece(CampMeshes.Larder))
        .Child("Larder", larder => larder.At(-4.6f, 0, 0.6f).Turned(-72).Piece(CampMeshes.Larder))
        .Child("Stump", stump => stump.At(-3.4f, 0, -3).Piece(Workshops.Stump));

    [Template("Story/HunterCamp")]
    public static SceneObject Hunter(TemplateBuilder t) => Camp(t, SpecialistNPCType.Hunter, new(3.6f, 0, -0.6f), -80, 1)
        .Child("Skin", skin => Solid(skin.At(3.6f, 0, -0.6f).Turned(-80).Piece(HuntersPlace.SkinFrame), new(1.7f, 2, 0.2f)))
        .Child("Bench", bench => Solid(bench.At(4, 0, 2.4f).Turned(-50).Piece(HuntersPlace.Bench), new(1.5f, 0.9f, 0.7f)))
        .Child("Pelts", pelts => Solid(pelts.At(-4.4f, 0, 0.8f).Turned(76).Piece(HuntersPlace.Pelts), new(2, 2, 0.2f)));

    /// <param name="work">What he is busy with.</param>
    /// <param name="yaw">How it is turned.</param>
    /// <param name="away">Metres from its middle to him.</param>
    private static ObjectBuilder Camp(ObjectBuilder t, string trade, Vector3 work, float yaw, float away) => t
        .Child("Fire", fire => fire.At(0, 0, -0.6f).Piece(Campfire.Place).Child("Flames", flames => flames.Burning(0.7f)))
        .Child("Smoke", smoke => smoke.At(0, 2.5f, -0.6f).With<ParticleEmitter>(emitter => emitter.Kind = column))
        .Child("Shelter", shelter => Solid(shelter.At(-0.6f, 0, 4.6f).Piece(CampMeshes.Shelter), new(3.2f, 1, 1), new(0, 0.5f, 1)))
        .Child("Neighbour", neighbour => neighbour.At(work - Vector3.Transform(Vector3.UnitZ * away, Maths.Yaw(yaw))).Turned(yaw)
            .With<NPCSpawner>(spawner => (spawner.NPCType, spawner.SpawnAtStart) = (trade, true)));

    private static ObjectBuilder Solid(ObjectBuilder thing, Vector3 size, Vector3? middle = null) => thing.Firm()
        .With<BoxCollider>(box => (box.Size, box.Offset) = (size, middle ?? Vector3.UnitY * (size.Y / 2)));
}
