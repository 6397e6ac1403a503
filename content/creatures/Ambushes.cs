using System.Numerics;
using Drelan.Kesh.Mission.MobManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Fights that the story asks for.</summary>
public static class Ambushes
{
    private const string BeforeTemple = "Events/ImpsBeforeTemple";

    public static IEnumerable<MobEventInfo> All => [new(MobEventName.MainQuestImp, BeforeTemple)];

    /// <summary>Of the temple, seen from its place. Whoever has knocked stands before it.</summary>
    public static Vector3 Mouth { get; } = new(-9, 1, 0);

    /// <summary>Who worships there: out of the mouth and from behind the loot beside it, all eyes on the path that comes from the right.</summary>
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
