namespace Drelan.Engine;

public enum LoadMode
{
    /// <summary>The new scene replaces all open scenes.</summary>
    Replace,

    /// <summary>The new scene is opened beside the open ones.</summary>
    Additive,
}

/// <summary>A requested load of a scene. A routine can wait for <see cref="IsDone"/> with <see cref="Wait.Until"/>.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(Scene scene, LoadMode mode) => (Scene, Mode) = (scene, mode);

    /// <summary>The scene that is loaded. Available from the request on, but empty until the load is carried out.</summary>
    public Scene Scene { get; }

    public LoadMode Mode { get; }

    public bool IsDone { get; private set; }

    /// <summary>Raised after <see cref="Scenes.Loaded"/> and before the first <see cref="Component.OnStart"/> of the scene.</summary>
    public event Action<SceneLoad>? Completed;

    internal void Complete(Log log)
    {
        IsDone = true;
        foreach (var listener in Completed?.GetInvocationList() ?? [])
            log.Guard(null, () => ((Action<SceneLoad>)listener)(this));
    }
}
