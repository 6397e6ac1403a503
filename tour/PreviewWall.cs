using System.Numerics;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Tour;

/// <summary>Small pictures of things, each drawn by a camera of its own, as bags and shops show them.</summary>
internal static class PreviewWall
{
    private const int Columns = 6;
    private const int Side = 190;

    private static readonly Mesh[] things =
    [
        LogHouse.Red.Mesh, Idol.Mesh, Well.Mesh, Campfire.Place, Mushrooms.Group, Stores.Woodpile,
        Birch.Kinds[0], Spruce.Kinds[0], Oak.Kinds[0], Bush.WithBerries, Flowers.Poppies, Fences.Wattle,
    ];

    public static void Build(GameEngine engine)
    {
        var canvas = InterfaceBuilding.Element("Canvas");
        new ObjectBuilder(canvas).With<Canvas>();
        for (var i = 0; i < things.Length; i++)
        {
            var target = new RenderTexture(Side, Side);
            engine.Scenes.Active.Add(Photographed(things[i], new(i * 100, 500, 0), target));
            var (column, row) = (i % Columns, i / Columns);
            new ObjectBuilder(canvas).Element($"Picture {i}", picture => picture
                .Pin(Anchor.BottomLeft, 40 + column * 300, 130 + row * 400, 280, 280)
                .With<TexturePicture>(shown => shown.Texture = target));
        }
        engine.Scenes.Active.Add(canvas);
    }

    private static SceneObject Photographed(Mesh mesh, Vector3 place, RenderTexture target)
    {
        var thing = new SceneObject("Thing");
        var away = mesh.Data.Radius * 2.9f;
        new ObjectBuilder(thing)
            .At(place)
            .Piece(mesh)
            .Child("Camera", camera => camera
                .At(mesh.Data.Centre + Vector3.Normalize(new(0.5f, 0.4f, -1)) * away)
                .With<Camera>(made => (made.FieldOfView, made.Target, made.Clear) = (42, target, ClearMode.Colour)));
        thing.Children[0].Transform.LookAt(place + mesh.Data.Centre);
        return thing;
    }
}
