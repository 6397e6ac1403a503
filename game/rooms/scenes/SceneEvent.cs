using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Raised for the scenes that the scene manager knows, even if the room loads them. Other scenes raise nothing.</summary>
public abstract class SceneEvent : BaseEvent;

/// <summary>A scene was requested. It may be the current one already, which is not loaded again.</summary>
public abstract class BeforeLoadSceneEvent : SceneEvent;

/// <summary>The scene has loaded, and all its services have started.</summary>
public abstract class LoadSceneEvent : SceneEvent;

/// <summary>The scene is about to unload. Its objects still exist.</summary>
public abstract class BeforeUnloadSceneEvent : SceneEvent;

/// <summary>The scene has unloaded, and all its objects are destroyed.</summary>
public abstract class UnloadSceneEvent : SceneEvent;

/// <param name="Scene">Null in a <see cref="BeforeLoadSceneEvent"/>.</param>
public readonly record struct SceneEventParametrs(Scene? Scene, LoadMode LoadMode, SceneInfo Info);
