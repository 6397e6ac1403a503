using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sky;

namespace Drelan.Kesh.Tour;

/// <summary>Puts live figures into the frames that mock-up screens leave for them.</summary>
internal static class Portraits
{
    /// <summary>Where the figures stand, far from each other and from everything else.</summary>
    private static readonly Vector3 studio = new(500, 0, 0);

    public static void Fill(GameEngine engine)
    {
        Renderer.Of(engine).Light = LightSets.Day;
        var root = engine.Scenes.Active.Find("Canvas")!;
        Show(root, "Whole figure", People.Player, studio, new(0, 1.02f, -4.6f), 0.92f, 27);
        Show(root, "Portrait", People.Player, studio * 2, new(0.12f, 1.64f, -1.25f), 1.6f, 26);
        Show(root, "Speaker's figure", People.Cook, studio * 3, new(0.3f, 1.45f, -2.6f), 1.2f, 32);
    }

    private static void Show(SceneObject root, string frame, PuppetKind kind, Vector3 place, Vector3 eye, float height, float fieldOfView)
    {
        if (root.FindBelow(frame)?.Get<TexturePicture>() is not { } picture)
            return;
        Figures.Place(root.Engine, kind, HumanGraph.All, place, 172);
        var size = picture.RectTransform.ScreenRect.Size;
        var camera = new SceneObject("Portrait camera");
        camera.Transform.Position = place + eye;
        camera.Transform.LookAt(place + new Vector3(0, height, 0));
        // The picture is twice as large as the frame, which makes its edges smooth.
        var target = new RenderTexture((int)size.X * 2, (int)size.Y * 2);
        camera.Add<Camera>(made => (made.FieldOfView, made.Clear, made.Background, made.Target, made.Far) =
            (fieldOfView, ClearMode.Colour, Color.Clear, target, 30));
        root.Engine.Scenes.Active.Add(camera);
        picture.Texture = target;
    }
}
