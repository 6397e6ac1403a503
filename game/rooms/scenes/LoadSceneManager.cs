using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.LoadScene;

/// <summary>
/// Loads the game's scenes, and raises events when the engine loads or unloads one of them. When a scene unloads, nearly all event
/// controllers drop the listeners that belong to it.
/// </summary>
[Singleton]
public sealed class LoadSceneManager : Component, ILoadSceneManager, IPostResolved
{
    /// <summary>Seconds of real time before a mission scene starts to load, so that the loading screen can appear.</summary>
    private const float DelayBeforeMissionLoad = 1.5f;

    private EventController<SceneEvent, SceneEventParametrs> eventController = null!;
    private string currentLoadedMission = "";
    private Routine? missionLoad;

    /// <summary>The scenes that can be loaded here. Only these raise events.</summary>
    public IReadOnlyList<SceneInfo> SceneInfos { get; set; } = [];

    public void PostResolved()
    {
        SceneObject.SetActive(true);
        eventController = new(this, autoUnloadSceneEvents: false);
        eventController.SubscribeOnSceneUnload();
        Engine.Scenes.Loaded += OnSceneLoaded;
        Engine.Scenes.Unloaded += OnSceneUnloaded;
    }

    public bool IsSceneReady(string sceneName) => false;

    public bool IsAnyMissionSceneLoaded() => currentLoadedMission.Length > 0;

    public bool IsAnyMissionSceneLoaded([NotNullWhen(true)] out string? missionSceneName)
    {
        missionSceneName = currentLoadedMission;
        return IsAnyMissionSceneLoaded();
    }

    public bool IsMissionSceneLoaded(string sceneName) => currentLoadedMission == sceneName;

    public void LoadScene(string sceneName, LoadMode loadMode = LoadMode.Replace, bool activateAfterLoad = true)
    {
        var info = Find(sceneName) ?? throw new ArgumentException($"Not found scene with name: '{sceneName}' in database!");
        eventController.RaiseEvent<BeforeLoadSceneEvent>(new(null, loadMode, info));
        if (info.ContextType != SceneContextType.Local)
        {
            StartRoutine(Load(sceneName, loadMode, activateAfterLoad, delay: 0));
            return;
        }
        if (currentLoadedMission == sceneName)
            return;
        // The previous mission scene may still be waiting to be loaded.
        missionLoad?.Stop();
        if (currentLoadedMission.Length > 0)
            UnloadScene(currentLoadedMission);
        currentLoadedMission = sceneName;
        missionLoad = StartRoutine(Load(sceneName, loadMode, activateAfterLoad, DelayBeforeMissionLoad));
    }

    public void UnloadScene(string sceneName)
    {
        if (Find(sceneName) is not { } info || Engine.Scenes.Find(sceneName) is not { } scene)
            return;
        eventController.RaiseEvent<BeforeUnloadSceneEvent>(new(scene, LoadMode.Replace, info));
        Engine.Scenes.Unload(sceneName);
    }

    public void AddListener<TA>(Action<SceneEventParametrs> action, EventContextType eventContextType) where TA : SceneEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<SceneEventParametrs> action, EventContextType eventContextType) where TR : SceneEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    protected override void OnDestroyed()
    {
        Engine.Scenes.Loaded -= OnSceneLoaded;
        Engine.Scenes.Unloaded -= OnSceneUnloaded;
    }

    private IEnumerator Load(string sceneName, LoadMode loadMode, bool activateAfterLoad, float delay)
    {
        if (delay > 0)
            yield return Wait.RealSeconds(delay);
        if (Engine.Scenes.Load(sceneName, loadMode) is not { } load)
            yield break;
        while (!load.IsDone)
            yield return null;
        if (activateAfterLoad)
            Engine.Scenes.Activate(load.Scene);
    }

    private SceneInfo? Find(string sceneName) => SceneInfos.FirstOrDefault(info => info.SceneName == sceneName);

    private void OnSceneLoaded(Scene scene, LoadMode loadMode)
    {
        if (Find(scene.Name) is { } info)
            eventController.RaiseEvent<LoadSceneEvent>(new(scene, loadMode, info));
    }

    private void OnSceneUnloaded(Scene scene)
    {
        if (Find(scene.Name) is not { } info)
            return;
        if (info.ContextType == SceneContextType.Local && scene.Name == currentLoadedMission)
            currentLoadedMission = "";
        eventController.RaiseEvent<UnloadSceneEvent>(new(scene, LoadMode.Replace, info));
    }
}
