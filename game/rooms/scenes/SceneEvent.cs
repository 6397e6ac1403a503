using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Told about the scenes of the loader's table, also when the room loads them. Others raise nothing.</summary>
public abstract class SceneEvent : BaseEvent;

/// <summary>A load was asked for; the scene may already be the current one.</summary>
public abstract class BeforeLoadSceneEvent : SceneEvent;

/// <summary>All services of the scene have started.</summary>
public abstract class LoadSceneEvent : SceneEvent;

/// <summary>The loader was asked to unload the scene: its objects are still there.</summary>
public abstract class BeforeUnloadSceneEvent : SceneEvent;

/// <summary>All objects of the scene are destroyed.</summary>
public abstract class UnloadSceneEvent : SceneEvent;

/// <param name="Scene">None before a load.</param>
public readonly record struct SceneEventParametrs(Scene? Scene, LoadMode LoadMode, SceneInfo Info);
