using Drelan.Kesh.Common;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sky;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>People and animals from as near as players come to them, and from the distances at which players first meet them.</summary>
internal static class Closeups
{
    private static readonly PuppetKind[] people = [People.Player, People.Cook, People.Hunter, People.Woodman];

    private static readonly string[] beasts = [MobType.Wolf, MobType.Fox, MobType.Deer, MobType.Boar, MobType.Hare];

    private static readonly Mesh slope = new(mesh => mesh.Box(new(0, -0.5f, 0), new(15, 0.5f, 15), Color.Hex("#7f9a4e")));

    public static IEnumerable<Stop> Stops =>
    [
        Near("close-faces", 1.9f, 1.5f, 0.75f, 175, [.. people.Select(kind => (kind, HumanGraph.All))]),
        Near("close-faces-side", 1.9f, 1.5f, 0.75f, 110, [.. people.Select(kind => (kind, HumanGraph.All))]),
        Near("close-people", 4.4f, 0.9f, 1.2f, 160, [.. people.Select(kind => (kind, HumanGraph.All))]),
        Near("close-backs", 4.4f, 0.9f, 1.2f, 10, [.. people.Select(kind => (kind, HumanGraph.All))]),
        Stop.View("close-hats", Figures.Lawn, new(0, 1.7f, -2.6f), new(0, 1.45f, 0), Hats, 40),
        Near("close-hunters", 3.6f, 0.5f, 1.5f, 140, Wild(MobType.Wolf, MobType.Fox)),
        Near("close-game", 5.6f, 1.1f, 2.6f, 140, Wild(MobType.Deer, MobType.Moose)),
        Near("close-boar", 3.2f, 0.5f, 1.3f, 140, Wild(MobType.Boar, MobType.Hare)),
        Near("close-birds", 2, 0.3f, 0.8f, 140, Wild(MobType.Duck, MobType.Owl)),
        Near("close-pets", 2.8f, 0.4f, 0.9f, 140,
            [.. ((string[])[PetType.Dog1, PetType.Cat1, PetType.Dog3]).Select(Creatures.Pet).Select(Figure)]),
        Near("close-monsters", 5, 1, 1.3f, 165, Wild(MobType.Utopec, MobType.Baga, MobType.Tsytsoha, MobType.Pushchevik)),
        Stop.View("close-slope", Figures.Lawn, new(0, 3.6f, -6.4f), new(0, 1.8f, 2), OnSlope, 40) with { Frames = 40 },
        Stop.View("away-things", Figures.Lawn, new(0, 2.2f, 0), new(0, 0.2f, 9), Things, 40),
        Stop.View("away-trees", Figures.Lawn, new(0, 2.2f, 0), new(0, 3.5f, 12), Trees, 62),
        Away("away-people", [.. people.Select(kind => (kind, HumanGraph.All))]),
        Away("away-beasts", Wild(beasts)),
    ];

    private static (PuppetKind Kind, AnimatorGraph Graph)[] Wild(params string[] mobs) => [.. mobs.Select(Creatures.Wild).Select(Figure)];

    private static (PuppetKind Kind, AnimatorGraph Graph) Figure(Creature creature) => (creature.Kind, creature.Graph);

    /// <summary>Places things to gather in rows, each further away than the one before.</summary>
    private static void Things(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        string[] things =
        [
            "Trash/Branch", "Trash/PebbleBig", "Trash/PebbleSmall", "Trash/FlintBig", "Trash/FlintSmall", "Trash/Log2",
            TerrainTreeType.CedarCone, "Trash/MushroomWhite", "Trash/Bell", "Trash/WildOnion", "Trash/Speedwell", "Trash/FlowerZharok",
            "Trash/FlowerLoosestrife", "Trash/Dandelions",
        ];
        var away = 5f;
        for (var row = 0; row < 5; row++, away *= 1.5f)
            for (var i = 0; i < things.Length; i++)
            {
                var look = GrowthLook.Of(things[i], 1);
                var field = new SceneObject(things[i]).Add<InstanceField>(made => (made.Mesh, made.CastsShadow) = (look.Full[0], false));
                field.Add(new(new((i - 6.5f) * away * 0.085f, 0, away), look.Scale, 40));
                engine.Scenes.Active.Add(field.SceneObject);
            }
    }

    /// <summary>Places trees of each kind in a row, each further away than the one before.</summary>
    private static void Trees(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        Mesh[] trees = [Birch.Kinds[0], Oak.Kinds[0], Spruce.Kinds[0]];
        for (var kind = 0; kind < trees.Length; kind++)
        {
            var field = new SceneObject("Trees").Add<InstanceField>(made => made.Mesh = trees[kind]);
            var away = 5f;
            for (var i = 0; i < 6; i++, away *= 1.5f)
                field.Add(new(new((kind - 1) * away * 0.55f + (i - 2) * away * 0.08f, 0, away)));
            engine.Scenes.Active.Add(field.SceneObject);
        }
    }

    /// <summary>Places figures on a slope: uphill, downhill and across it.</summary>
    private static void OnSlope(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        const float Steepness = 22;
        var hill = new ObjectBuilder(new SceneObject("Hill")).OnLayer(GameLayers.Terrain)
            .With<BoxCollider>(box => (box.Size, box.Offset) = (new(30, 1, 30), new(0, -0.5f, 0)))
            .With<MeshRenderer>(shown => shown.Mesh = slope);
        SceneObject made = hill;
        made.Transform.Rotation = Maths.Euler(-Steepness, 0, 0);
        engine.Scenes.Active.Add(made);
        (PuppetKind, AnimatorGraph)[] figures = [
            .. Wild(MobType.Wolf, MobType.Moose, MobType.Boar, MobType.Fox), (People.Cook, HumanGraph.All), (People.Hunter, HumanGraph.All),
        ];
        for (var i = 0; i < figures.Length; i++)
            for (var row = 0; row < 2; row++)
            {
                var z = row * 3.2f + 1;
                var figure = Figures.Place(engine, figures[i].Item1, figures[i].Item2,
                    new((i - 2.5f) * 1.6f, z * MathF.Tan(Steepness * Maths.ToRadians), z), i * 65 + row * 90);
                new ObjectBuilder(figure.SceneObject).StandsOnSlopes();
            }
    }

    /// <summary>Shows each hat from the side and from behind, over much hair.</summary>
    private static void Hats(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        string[] hats = ["FurHat", "FeltHat", "DeerHelmet", "WolfHelmet"];
        for (var i = 0; i < hats.Length * 2; i++)
            Figures.Place(engine, People.Player, HumanGraph.All, new((i - 3.5f) * 0.46f, 0, i % 2 * 0.4f), i % 2 == 0 ? 100 : 15)
                .WearOnly("Face", "Hands", "Shirt", "Trousers", "BastShoes", i < 4 ? "BowlHair" : "LongHair", hats[i / 2]);
    }

    /// <param name="away">Distance from the camera in metres.</param>
    private static Stop Near(
        string name, float away, float height, float apart, float yaw, (PuppetKind Kind, AnimatorGraph Graph)[] figures) =>
        Stop.View(name, Figures.Lawn, new(0, height + 0.15f, -away), new(0, height, 0), engine =>
        {
            Renderer.Of(engine).Light = LightSets.Day;
            for (var i = 0; i < figures.Length; i++)
                Figures.Place(engine, figures[i].Kind, figures[i].Graph, new((i - (figures.Length - 1) / 2f) * apart, 0, 0), yaw);
        }, fieldOfView: 40);

    /// <summary>Shows figures in rows. Each row is half as far away again as the one before.</summary>
    private static Stop Away(string name, (PuppetKind Kind, AnimatorGraph Graph)[] figures) =>
        Stop.View(name, Figures.Lawn, new(0, 3.2f, 0), new(0, 1.6f, 10), engine =>
        {
            Renderer.Of(engine).Light = LightSets.Day;
            var away = 7f;
            for (var row = 0; row < 5; row++, away *= 1.5f)
                for (var i = 0; i < figures.Length; i++)
                    Figures.Place(engine, figures[i].Kind, figures[i].Graph, new((i - 2 + row * 0.22f) * away * 0.28f, 0, away), 120);
        });
}
