using Drelan.Kesh.Mission.MobManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Fights that the story asks for.</summary>
public static class Ambushes
{
    private const string BeforeTemple = "Events/ImpsBeforeTemple";

    public static IEnumerable<MobEventInfo> All => [new(MobEventName.MainQuestImp, BeforeTemple)];

    /// <summary>Who worships there: round the trodden place before the mouth, all eyes on the path that comes from the right.</summary>
    [Template(BeforeTemple)]
    public static SceneObject Build(TemplateBuilder t) => t.With<MobEventPlace>(layout => layout.MobPlaces =
    [
        Place(t, MobType.Imp, 3, -4.5f), Place(t, MobType.Imp, -1, -5.5f), Place(t, MobType.ImpGreen, -2.5f, 0),
        Place(t, MobType.Imp, -1, 5.5f), Place(t, MobType.Imp, 3, 4.5f),
    ]);

    private static MobEventSpawner Place(ObjectBuilder layout, string mob, float x, float z)
    {
        var place = new SceneObject(mob);
        layout.Child(place, built => built.At(x, 0, z).Turned(90));
        return new(mob, place);
    }
}
