using System.Numerics;

namespace Drelan.Kesh.Tour;

/// <summary>One picture of the tour: a scene, what to do in it first, and where to look from.</summary>
/// <param name="Name">Also the file's name.</param>
/// <param name="Prepare">Runs once the scene is loaded, and may open screens or place the scene's own camera.</param>
/// <param name="Frames">How long the game runs on before the picture is taken, in frames of a thirtieth of a second.</param>
internal sealed record Stop(string Name, string Scene, Action<GameEngine>? Prepare = null, int Frames = 2)
{
    /// <summary>
    /// The stop from which this one sets out. Those with the same one follow each other in one running game, which is made ready once.
    /// </summary>
    public Stop? From { get; init; }

    /// <summary>Looks from one place to another with a camera of the tour's own. The scene's own cameras rest meanwhile.</summary>
    public static Stop View(string name, string scene, Vector3 eye, Vector3 target, Action<GameEngine>? prepare = null, float fieldOfView = 52) =>
        new(name, scene, engine =>
        {
            prepare?.Invoke(engine);
            var camera = new SceneObject("Tour's camera");
            camera.Transform.Position = eye;
            camera.Transform.LookAt(target);
            camera.Add<Camera>(made => made.FieldOfView = fieldOfView);
            engine.Scenes.Active.Add(camera);
        });
}
