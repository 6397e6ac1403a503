using System.Numerics;

namespace Drelan.Kesh.Tour;

/// <summary>One picture of the tour: a scene, and what to do in it before the picture is taken.</summary>
/// <param name="Name">Name of the stop, and of its file.</param>
/// <param name="Prepare">Runs once the scene is loaded, and may open screens or place the scene's own camera.</param>
/// <param name="Frames">How long the game runs on before the picture is taken, in frames of a thirtieth of a second.</param>
internal sealed record Stop(string Name, string Scene, Action<GameEngine>? Prepare = null, int Frames = 2)
{
    /// <summary>
    /// The stop from which this one sets out, or null. Stops with the same one follow each other in one running game, which is
    /// prepared only once.
    /// </summary>
    public Stop? From { get; init; }

    /// <summary>Returns a stop that looks from one place to another, with a camera of its own in place of the scene's.</summary>
    public static Stop View(
        string name, string scene, Vector3 eye, Vector3 target, Action<GameEngine>? prepare = null, float fieldOfView = 52) =>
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
