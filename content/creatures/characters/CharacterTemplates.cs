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

/// <summary>The figures of all who can be spoken to. Those whom a room shares are named by their tags.</summary>
public static class CharacterTemplates
{
    /// <summary>Metres from which on one can speak with somebody.</summary>
    private const float Earshot = 2.4f;

    private static readonly NPCIdleVariant[] pauses = [new(VillageClips.Stretching), new(VillageClips.Peering)];

    [Template(SpecialistNPCType.Cook)]
    public static SceneObject Cook(TemplateBuilder t) => Shared(t, VillageWork.Cook, VillageWork.Cook);

    /// <summary>He sits at work, and stays seated when somebody speaks to him.</summary>
    [Template(SpecialistNPCType.Woodman)]
    public static SceneObject Woodman(TemplateBuilder t) => Shared(t, VillageWork.Woodman, new("WoodmanSits")
    {
        ["AtWork"] = VillageWork.Sharpener.Find("AtWork")!, ["Listening"] = VillageClips.SeatedWithStaff.Find("Listening")!,
    }, bodyTurn: 0);

    /// <summary>He lays aside what he doesn't need for skins and benches.</summary>
    [Template(SpecialistNPCType.Hunter)]
    public static SceneObject Hunter(TemplateBuilder t) => Shared(t, VillageWork.Hunter, VillageWork.Bench, without: ["Bow", "Quiver"]);

    [Template(NPCName.ImpGreen)]
    public static SceneObject GreenImp(TemplateBuilder t) => Shared(t, null, VillageClips.WithStaff);

    [Template("Characters/Trader")]
    public static SceneObject Trader(TemplateBuilder t) => t.Resident(NPCName.Vendor)
        .Child("Goods", goods => goods.At(1.1f, 0, -0.3f).Turned(20).Piece(CookThings.ClosedBarrel))
        .Child("Goods", goods => goods.At(-1, 0, -0.5f).Piece(CookThings.CabbageBarrel));

    /// <summary>Somebody lives there whom every player has for himself.</summary>
    public static T Resident<T>(this T place, string tag) where T : ObjectBuilder
    {
        var (layer, scale, clips, reach) = tag switch
        {
            NPCName.VelesTable => (NPCWorldLayer.YavOnly, VelesHill.AtTable.Scale, VelesHill.Pose, 5),
            NPCName.Veles => (NPCWorldLayer.NavOnly, VelesHill.OnThrone.Scale, VelesHill.Pose, 7),
            NPCName.VizuvChair => (NPCWorldLayer.YavOnly, 1.7f, VelesHill.Pose, 8),
            // Among the spirits everybody is only as big as he is.
            NPCName.Vizuv => (NPCWorldLayer.NavOnly, 0.3f, null, 8),
            _ => (NPCWorldLayer.Everywhere, 1f, default(ClipSet), Earshot),
        };
        place.With<StaticNPC>(out var npc, made => (made.NpcName, made.WorldLayer) = (tag, layer)).With<Body>(body => body.IsKinematic = true)
            .Body(tag, reach, scale, figure =>
            {
                npc.Figure = figure;
                if (clips is not null)
                    (figure.Clips, figure.BodyTurn) = (clips, 0);
                else if (tag == NPCName.Vendor)
                    figure.IdleVariants = pauses;
                else if (tag == NPCName.Vizuv)
                    // As small as that, nobody would find him in the dark.
                    figure.SceneObject.Get<Puppet>()!.Figure.Tint = new(2.5f, 2.5f, 2.5f);
            });
        return place;
    }

    /// <summary>One that all players of a room share.</summary>
    /// <param name="camp">What he does until he is found.</param>
    /// <param name="work">What he does in the village.</param>
    private static SceneObject Shared(TemplateBuilder t, ClipSet? camp, ClipSet? work, float bodyTurn = 180, params string[] without)
    {
        var tag = $"NPC/{t.Built.Name}";
        return t.With<NetworkObject>()
            .With<NPCController>(out var npc, made =>
            {
                (made.NPCType, made.GoAwayTime, made.Lowest) = (tag, 15, LandShape.WaterLevel - 0.5f);
                (made.Guise.CampClips, made.Guise.WorkClips) = (camp, work);
                if (StoryPlaces.Camps.TryGetValue(tag, out var place))
                    made.Camp = (place, StoryPlaces.YawOfCamp(place));
            })
            .With<Body>(body => body.IsKinematic = true)
            .Body(tag, Earshot, 1, figure =>
            {
                (npc.Figure, figure.BodyTurn) = (figure, bodyTurn);
                if (tag == SpecialistNPCType.Woodman)
                    npc.Guise.WaitingClips = VillageClips.WithStaff;
                // Who sits at work doesn't jump up to wipe his brow, nor to wave.
                figure.IdleVariants = bodyTurn > 0 ? [.. pauses, new(VillageClips.Wiping)] : pauses;
                figure.Greeting = bodyTurn > 0 ? EmoteClips.Hi : null;
                foreach (var piece in without)
                    figure.SceneObject.Get<Puppet>()!.Wear(piece, worn: false);
            })
            .Signed(tag, People.Find(tag)!.Height + 1.1f)
            .Calls(People.Find(tag)!.Height + 0.25f, sign => npc.Guise.AttentionSign = sign);
    }

    /// <summary>What is seen and heard of somebody, what one bumps into, and how near one has to come.</summary>
    private static ObjectBuilder Body(this ObjectBuilder t, string tag, float reach, float scale, Action<NPCFigure> keep)
    {
        var kind = People.Find(tag)!;
        var height = kind.Height * scale;
        return t
            .With<CapsuleCollider>(body => (body.Radius, body.Height, body.Offset) = (0.3f * scale, MathF.Max(height, 0.61f * scale), new(0, height / 2, 0)))
            .With<SphereCollider>(near => (near.Radius, near.IsTrigger, near.Offset) = (reach, true, Vector3.UnitY))
            .Child("Figure", body => body.Scaled(scale).Figure(kind, HumanGraph.All).StandsOnSlopes().With<FigureSounds>().With<NPCFigure>(keep));
    }
}
