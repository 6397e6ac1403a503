using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// The templates of all characters that players can speak to. Characters that all players of a room share are named by their
/// tags.
/// </summary>
public static class CharacterTemplates
{
    /// <summary>Distance in metres within which players can speak to a character.</summary>
    private const float Earshot = 2.4f;

    private static readonly NPCIdleVariant[] pauses = [new(VillageClips.Stretching), new(VillageClips.Peering)];

    [Template(SpecialistNPCType.Cook)]
    public static SceneObject Cook(TemplateBuilder t) => Shared(t, VillageWork.Cook, VillageWork.Cook);

    /// <summary>The woodman sits at work, and stays seated when somebody speaks to him.</summary>
    [Template(SpecialistNPCType.Woodman)]
    public static SceneObject Woodman(TemplateBuilder t) => Shared(t, VillageWork.Woodman, new("WoodmanSits")
    {
        ["AtWork"] = VillageWork.Sharpener.Find("AtWork")!, ["Listening"] = VillageClips.SeatedWithStaff.Find("Listening")!,
    }, bodyTurn: 0);

    /// <summary>The hunter puts his bow and quiver aside, as he needs neither for skins nor at his bench.</summary>
    [Template(SpecialistNPCType.Hunter)]
    public static SceneObject Hunter(TemplateBuilder t) => Shared(t, VillageWork.Hunter, VillageWork.Bench, without: ["Bow", "Quiver"]);

    [Template(NPCName.ImpGreen)]
    public static SceneObject GreenImp(TemplateBuilder t) => Shared(t, null, VillageClips.WithStaff);

    [Template("Characters/Trader")]
    public static SceneObject Trader(TemplateBuilder t) => t.Resident(NPCName.Vendor)
        .Child("Goods", goods => goods.At(1.1f, 0, -0.3f).Turned(20).Piece(CookThings.ClosedBarrel))
        .Child("Goods", goods => goods.At(-1, 0, -0.5f).Piece(CookThings.CabbageBarrel));

    /// <summary>Adds a character that is not shared through the room: every player has a copy of his own.</summary>
    public static T Resident<T>(this T place, string tag) where T : ObjectBuilder
    {
        var (layer, scale, clips, reach) = tag switch
        {
            NPCName.VelesTable => (NPCWorldLayer.YavOnly, VelesHill.AtTable.Scale, VelesHill.Pose, 5),
            NPCName.Veles => (NPCWorldLayer.NavOnly, VelesHill.OnThrone.Scale, VelesHill.Pose, 7),
            NPCName.VizuvChair => (NPCWorldLayer.YavOnly, 1.7f, VelesHill.Pose, 8),
            // In the world of the spirits, Vizuv is as small as he really is.
            NPCName.Vizuv => (NPCWorldLayer.NavOnly, 0.3f, null, 8),
            _ => (NPCWorldLayer.Everywhere, 1f, default(ClipSet), Earshot),
        };
        place.With<StaticNPC>(out var npc, made => (made.NpcName, made.WorldLayer) = (tag, layer))
            .With<Body>(body => body.IsKinematic = true)
            .Body(tag, reach, scale, figure =>
            {
                npc.Figure = figure;
                if (clips is not null)
                    (figure.Clips, figure.BodyTurn) = (clips, 0);
                else if (tag == NPCName.Vendor)
                    figure.IdleVariants = pauses;
                else if (tag == NPCName.Vizuv)
                    // Brightened, as players would not find such a small figure in the dark.
                    figure.SceneObject.Get<Puppet>()!.Figure.Tint = new(2.5f, 2.5f, 2.5f);
            });
        return place;
    }

    /// <summary>Builds a character that all players of a room share.</summary>
    /// <param name="camp">The clips of the character's work in his camp, until players invite him to the village. Null for the
    /// usual clips.</param>
    /// <param name="work">The clips of the character's work in the village. Null for the usual clips.</param>
    private static SceneObject Shared(TemplateBuilder t, ClipSet? camp, ClipSet? work, float bodyTurn = 180, params string[] without)
    {
        var tag = $"NPC/{t.Built.Name}";
        return t.With<NetworkObject>(shared => shared.IsOfHost = true)
            .With<NPCController>(out var npc, made =>
            {
                (made.NPCType, made.GoAwayTime, made.Lowest) = (tag, 15, LandShape.WaterLevel - 0.5f);
                (made.Appearance.CampClips, made.Appearance.WorkClips) = (camp, work);
                if (StoryPlaces.Camps.TryGetValue(tag, out var place))
                    made.Camp = (place, StoryPlaces.YawOfCamp(place));
            })
            .With<Body>(body => body.IsKinematic = true)
            .Body(tag, Earshot, 1, figure =>
            {
                (npc.Figure, figure.BodyTurn) = (figure, bodyTurn);
                if (tag == SpecialistNPCType.Woodman)
                    npc.Appearance.WaitingClips = VillageClips.WithStaff;
                // A character who sits at work must not jump up to wipe his brow or to wave.
                figure.IdleVariants = bodyTurn > 0 ? [.. pauses, new(VillageClips.Wiping)] : pauses;
                figure.Greeting = bodyTurn > 0 ? EmoteClips.Hi : null;
                foreach (var piece in without)
                    figure.SceneObject.Get<Puppet>()!.Wear(piece, worn: false);
            })
            .Signed(tag, People.Find(tag)!.Height + 1.1f)
            .Calls(People.Find(tag)!.Height + 0.25f, sign => npc.Appearance.AttentionSign = sign);
    }

    /// <summary>
    /// Adds a character's figure and sounds, the collider of his body, and the area within which players can speak to him.
    /// </summary>
    private static ObjectBuilder Body(this ObjectBuilder t, string tag, float reach, float scale, Action<NPCFigure> keep)
    {
        var kind = People.Find(tag)!;
        var height = kind.Height * scale;
        return t
            .With<CapsuleCollider>(body =>
                (body.Radius, body.Height, body.Offset) = (0.3f * scale, MathF.Max(height, 0.61f * scale), new(0, height / 2, 0)))
            .With<SphereCollider>(near => (near.Radius, near.IsTrigger, near.Offset) = (reach, true, Vector3.UnitY))
            .Child("Figure", body =>
                body.Scaled(scale).Figure(kind, HumanGraph.All).StandsOnSlopes().With<FigureSounds>().With<NPCFigure>(keep));
    }
}
