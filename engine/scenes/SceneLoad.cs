namespace Drelan.Engine;

public enum LoadMode
{
    /// <summary>In place of all open scenes.</summary>
    Replace,

    /// <summary>Beside them.</summary>
    Additive,
}

/// <summary>A load or unload that was asked for. A routine can wait for it with <see cref="Wait.Until"/>.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(Scene scene, LoadMode mode) => (Scene, Mode) = (scene, mode);

    /// <summary>Valid from the moment of the request.</summary>
    public Scene Scene { get; }

    public LoadMode Mode { get; }

    public bool IsDone { get; private set; }

    /// <summary>Told after the announcement of the scene, before its first <see cref="Component.OnStart"/>.</summary>
    public event Action<SceneLoad>? Completed;

    internal void Complete(Log log)
    {
        IsDone = true;
        foreach (var listener in Completed?.GetInvocationList() ?? [])
            log.Guard(null, () => ((Action<SceneLoad>)listener)(this));
    }
}
