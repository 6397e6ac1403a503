using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Lines up figures on a bare lawn.</summary>
internal static class Figures
{
    public const string Lawn = "Lawn";

    private static readonly Mesh ground = new(mesh => mesh.Box(new(0, -0.5f, 0), new(60, 0.5f, 60), Color.Hex("#7f9a4e")));

    [Scene(Lawn)]
    public static void Build(SceneBuilder scene) => scene.Object("Ground", o => o.With<MeshRenderer>(shown => shown.Mesh = ground));

    public static void People(GameEngine engine)
    {
        var player = Content.Puppets.People.Player;
        Place(engine, player, HumanGraph.All, new(-4.3f, 0, 0), 165, animator => Emote(animator, EmoteClips.Hi, 0.35f))
            .WearOnly("Face", "Hands", "Shirt", "Belt", "Trousers", "BastShoes", "BowlHair");
        Place(engine, player, HumanGraph.All, new(-3.1f, 0, 0.2f), 175)
            .WearOnly("Face", "LeatherGloves", "VolkolakArmor", "BoarPants", "TsytsohaShoes", "WolfHelmet", "ShaggyBeard");
        Place(engine, player, HumanGraph.All, new(-2, 0, 0), 190)
            .WearOnly("Face", "HareGloves", "FoxskinVest", "MoosePants", "BastShoes", "NorthmansPlait", "PlaitedBeard");
        Place(engine, Content.Puppets.People.Cook, HumanGraph.All, new(-0.6f, 0, 0), 170, animator => animator.Play("AtWork", 0, 0.2f));
        Place(engine, Content.Puppets.People.Hunter, HumanGraph.All, new(0.7f, 0, 0.1f), 195, animator =>
            animator.Clips = VillageClips.WithBow);
        Place(engine, Content.Puppets.People.Woodman, HumanGraph.All, new(2, 0, 0), 185, animator => animator.Play("InVillage", 0, 0.3f));
        Place(engine, Content.Puppets.People.Vendor, HumanGraph.All, new(3.3f, 0, 0), 200, animator =>
            Emote(animator, EmoteClips.Talk, 0.5f));
    }

    /// <summary>Shows figures from so near that their stitches can be seen.</summary>
    public static void Portrait(GameEngine engine)
    {
        Place(engine, Content.Puppets.People.Cook, HumanGraph.All, new(-0.72f, 0, 0.1f), 170);
        Place(engine, Content.Puppets.People.Player, HumanGraph.All, new(0, 0, 0), 185)
            .WearOnly("Face", "Hands", "Shirt", "Belt", "Trousers", "BastShoes", "BowlHair", "ShortBeard");
        Place(engine, Creatures.Wild(MobType.Volkolak), new(0.85f, 0, 0.5f), 205);
    }

    public static void Folklore(GameEngine engine)
    {
        Place(engine, Content.Puppets.People.Veles, HumanGraph.All, new(-4.4f, 0, 0.6f), 160, animator =>
            animator.Clips = VillageClips.WithStaff);
        Place(engine, Content.Puppets.People.Vizuv, VizuvClips.Graph, new(4.2f, 0, 1), 205);
        var x = -2.9f;
        foreach (var mob in (string[])[MobType.Utopec, MobType.ImpGreen, MobType.Volkolak, MobType.Baga, MobType.Tsytsoha,
            MobType.Pushchevik])
        {
            Place(engine, Creatures.Wild(mob), new(x, 0, 0.2f), 150 + x * -8);
            x += 1.1f;
        }
    }

    public static void Animals(GameEngine engine)
    {
        Place(engine, Creatures.Wild(MobType.Moose), new(-3, 0, 2.6f), 130);
        Place(engine, Creatures.Wild(MobType.Deer), new(0, 0, 2), 130);
        Place(engine, Creatures.Wild(MobType.Wolf), new(1.9f, 0, 1), 225);
        Place(engine, Creatures.Wild(MobType.Boar), new(3.9f, 0, 1.5f), 235);
        Place(engine, Creatures.Wild(MobType.Fox), new(-3.7f, 0, -0.4f), 140);
        Place(engine, Creatures.Wild(MobType.Hare), new(-2.6f, 0, -0.7f), 170);
        Place(engine, Creatures.Pet(PetType.Cat1), new(-1.7f, 0, -0.8f), 140);
        Place(engine, Creatures.Pet(PetType.Dog1), new(-0.6f, 0, -0.5f), 140);
        Place(engine, Creatures.Pet(PetType.Dog2), new(0.8f, 0, -0.6f), 200);
        Place(engine, Creatures.Pet(PetType.Cat2), new(1.8f, 0, -0.9f), 210);
        Place(engine, Creatures.Wild(MobType.Duck), new(2.6f, 0, -0.8f), 220);
        Place(engine, Creatures.Wild(MobType.Owl), new(3.4f, 0, -0.6f), 190);
    }

    private static void Place(GameEngine engine, Creature creature, Vector3 at, float yaw) =>
        Place(engine, creature.Kind, creature.Graph, at, yaw);

    /// <summary>Adds a figure at a place, frozen in one moment of its movement.</summary>
    public static Puppet Place(
        GameEngine engine, PuppetKind kind, AnimatorGraph graph, Vector3 at, float yaw, Action<Animator>? pose = null, string? held = null,
        string? shield = null)
    {
        SceneObject figure = new ObjectBuilder(new SceneObject(kind.Name)).Figure(kind, graph).At(at).Turned(yaw)
            .Hands(out var right, out var left);
        foreach (var (hand, item) in new[] { (right, held), (left, shield) })
            if (item is not null && HandItems.MeshOf(item) is { } mesh)
                hand.Add<MeshRenderer>(shown => shown.Mesh = mesh);
        engine.Scenes.Active.Add(figure);
        var animator = figure.Get<Animator>()!;
        pose?.Invoke(animator);
        animator.Update(0);
        animator.Speed = 0;
        return figure.Get<Puppet>()!;
    }

    private static void Emote(Animator animator, ClipSet emote, float time)
    {
        animator.Clips = emote;
        animator.Play("Emote", 0, time);
    }
}
