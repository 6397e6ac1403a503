namespace Drelan.Engine;

/// <summary>
/// Loads the scene that a room plays in. Other messages from the room must wait until all objects of that scene have started: earlier, they
/// would reach the previous scene or nobody.
/// </summary>
internal sealed class SceneFollower(GameEngine engine)
{
    private string sceneToLoad = "";
    private SceneLoad? load;
    private long readySince;

    /// <summary>Whether the scene is loading, or some of its objects have not started yet.</summary>
    public bool IsLoading => load is not null;

    /// <summary>Whether a scene waits to be loaded or is loading. Messages from the room must wait meanwhile.</summary>
    public bool IsHolding => sceneToLoad.Length > 0 || IsLoading;

    /// <summary>Sets the scene to load next, because the room plays in it now.</summary>
    public void Enter(string scene) => (sceneToLoad, load) = (scene, null);

    public void Forget() => (sceneToLoad, load) = ("", null);

    /// <summary>Starts loading and notices its end. Must be called once a frame, before messages are handled.</summary>
    /// <param name="follow">Whether a waiting scene may be loaded now.</param>
    public void Advance(bool follow)
    {
        if (sceneToLoad.Length > 0 && follow)
        {
            // Check only now whether the scene is open: until a moment ago, it may still have been there from the previous room.
            load = engine.Scenes.Find(sceneToLoad) is null ? engine.Scenes.Load(sceneToLoad) : null;
            sceneToLoad = "";
            readySince = long.MaxValue;
        }
        if (load is not { IsDone: true } || load.Scene.HoldsCallbacks)
            return;
        // The start hooks of the scene's objects run later in this frame, so loading ends with the next one.
        readySince = Math.Min(readySince, engine.Clock.Frame);
        if (engine.Clock.Frame > readySince)
            load = null;
    }
}
