namespace Drelan.Engine;

/// <summary>
/// Loads the scene that a room plays in. Until all of that scene has started, nothing else from the room may be handed out:
/// it would reach the scene before, or nobody.
/// </summary>
internal sealed class SceneFollower(GameEngine engine)
{
    private string due = "";
    private SceneLoad? load;
    private long readySince;

    /// <summary>The scene is asked for, and not yet there with all its objects started.</summary>
    public bool IsLoading => load is not null;

    /// <summary>A scene is due or loading.</summary>
    public bool IsHolding => due.Length > 0 || IsLoading;

    /// <summary>The room plays in this scene now.</summary>
    public void Enter(string scene) => (due, load) = (scene, null);

    public void Forget() => (due, load) = ("", null);

    /// <summary>Once a frame, before messages are handed out.</summary>
    /// <param name="follow">A scene that is due may be loaded now.</param>
    public void Advance(bool follow)
    {
        if (due.Length > 0 && follow)
        {
            // Asked only now: the scene of a room left before may have been open until a moment ago.
            load = engine.Scenes.Find(due) is null ? engine.Scenes.Load(due) : null;
            due = "";
            readySince = long.MaxValue;
        }
        if (load is not { IsDone: true } || load.Scene.HoldsCallbacks)
            return;
        // Its start hooks run later in the frame in which its callbacks have run.
        readySince = Math.Min(readySince, engine.Clock.Frame);
        if (engine.Clock.Frame > readySince)
            load = null;
    }
}
