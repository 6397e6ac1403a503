using System.Diagnostics.CodeAnalysis;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Loads the scenes of the game, and raises events about them.</summary>
public interface ILoadSceneManager : IBean, IEventController<SceneEvent, SceneEventParametrs>
{
    /// <summary>Always false.</summary>
    bool IsSceneReady(string sceneName);

    /// <summary>Whether there is a mission scene. True from the moment when it is requested until it has unloaded.</summary>
    bool IsAnyMissionSceneLoaded();

    bool IsAnyMissionSceneLoaded([NotNullWhen(true)] out string? missionSceneName);

    bool IsMissionSceneLoaded(string sceneName);

    /// <summary>
    /// Loads a scene that the manager knows; any other name throws. A mission scene replaces the previous one after 1.5 s of real time.
    /// Requesting the current mission scene does nothing.
    /// </summary>
    void LoadScene(string sceneName, LoadMode loadMode = LoadMode.Replace, bool activateAfterLoad = true);

    void UnloadScene(string sceneName);
}
