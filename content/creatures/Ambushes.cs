using System.Numerics;
using Drelan.Kesh.Mission.MobManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The groups of creatures that players fight in the main quest.</summary>
public static class Ambushes
{
    private const string BeforeTemple = "Events/ImpsBeforeTemple";

    public static IEnumerable<MobEventInfo> All => [new(MobEventName.MainQuestImp, BeforeTemple)];

    /// <summary>The temple's mouth, relative to the temple's place. The camera turns towards it when the fight begins.</summary>
    public static Vector3 Mouth { get; } = new(-9, 1, 0);

    /// <summary>
    /// Builds the places of the imps that attack at the temple. They come out of its mouth and from behind the loot beside it,
    /// and look towards +x, where the path comes from.
    /// </summary>
    [Template(BeforeTemple)]
    public static SceneObject Build(TemplateBuilder t) => t.With<MobEventPlace>(layout => layout.MobPlaces =
    [
        Place(t, MobType.Imp, -5.5f, -9), Place(t, MobType.Imp, -9, -3.2f), Place(t, MobType.ImpGreen, -8.5f, 0),
        Place(t, MobType.Imp, -9, 3.2f), Place(t, MobType.Imp, -5.5f, 9),
    ]);

    private static MobEventSpawner Place(ObjectBuilder layout, string mob, float x, float z)
    {
        var place = new SceneObject(mob);
        layout.Child(place, built => built.At(x, 0, z).Turned(90));
        return new(mob, place);
    }
}
