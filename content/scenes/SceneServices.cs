using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Content;

internal static class SceneServices
{
    /// <summary>Adds a service on an object of its own.</summary>
    public static SceneBuilder Service<T>(this SceneBuilder scene, Action<T>? configure = null) where T : Component, IBean, new() =>
        scene.Object(typeof(T).Name, o => o.With(configure));

    /// <summary>Adds a part of the scene that is written elsewhere.</summary>
    public static SceneBuilder With(this SceneBuilder scene, Func<SceneBuilder, SceneBuilder> part) => part(scene);
}
