using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>The templates of chests, tombs and places to sleep.</summary>
public static class HomeTemplates
{
    private static readonly Template sleeper = new("Sleeper", t => t.Figure(out _));

    [Template(BuildingType.Chest)]
    public static SceneObject Chest(TemplateBuilder t)
    {
        var piece = PieceOf(BuildingType.Chest);
        return t.Stands(piece).Piece(piece.Mesh).With<ChestController>().Reach(new(2.8f, 2, 2.8f)).Signed(BuildingType.Chest, 1.3f)
            .Child("Lid", lid => lid
                .At(piece.Leaf!.Value.Hinge).Piece(piece.Leaf.Value.Mesh)
                .Voice(out var voice)
                .With<BoxLid>(made => (made.Voice, made.Opens, made.Closes) =
                    (voice, BuildingSounds.ChestOpens, BuildingSounds.ChestCloses)));
    }

    [Template(BuildingType.Tomb)]
    public static SceneObject Tomb(TemplateBuilder t)
    {
        var piece = PieceOf(BuildingType.Tomb);
        // A tomb has no tag, so that players can build in its place: only its owner can take it away, and he may never come back.
        return t.Stands(piece).Tagged("").Looks(piece).With<TombController>().Reach(new(3, 2, 3.6f));
    }

    /// <summary>Lets players sleep on the object.</summary>
    /// <param name="height">Height of the blanket above the floor, in metres.</param>
    internal static ObjectBuilder SleepingPlace(this ObjectBuilder bed, float height, bool needsHouse = true, bool isT2 = false)
    {
        // On his back, a sleeper has his head at -z. On his side, he has it at x, so he is turned with his head to the pillow.
        var place = new ObjectBuilder(new SceneObject("Sleeper")).At(0, height, 0).Turned(isT2 ? 90 : 0).With<SleepingDouble>(body =>
            (body.Figure, body.Clips) = (sleeper, isT2 ? HumanClips.SleepOnSide : HumanClips.SleepOnBack));
        return bed.Reach(new(4, 2, 4.8f))
            .Child(place.Built)
            .Child("Nickname", label => label.At(0, height + 0.9f, 0).With<WorldText>(text => (text.Height, text.Enabled) = (0.3f, false)))
            .Voice(out var voice)
            .With<BedController>(made =>
            {
                (made.NeedHouse, made.IsT2, made.Pivot) = (needsHouse, isT2, place.Built);
                (made.Voice, voice.Sound) = (voice, BuildingSounds.Bed);
                made.Double = place.Built.Get<SleepingDouble>();
                made.NicknameLabel = bed.Built.Find("Nickname")!.Get<WorldText>();
            });
    }

    private static BuildingPiece PieceOf(string tag) => BuildingPieces.All.First(piece => piece.Tag == tag);

    private static ObjectBuilder Voice(this ObjectBuilder thing, out AudioSource voice) => thing.With(out voice, source =>
        (source.Group, source.SpatialBlend, source.NearDistance, source.FarDistance) = (SoundManager.EffectGroup, 1, 1.5f, 16));
}
