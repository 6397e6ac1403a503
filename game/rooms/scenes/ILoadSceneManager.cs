using System.Diagnostics.CodeAnalysis;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Loads the scenes of the game and tells what happens to them.</summary>
public interface ILoadSceneManager : IBean, IEventController<SceneEvent, SceneEventParametrs>
{
    /// <summary>Always false.</summary>
    bool IsSceneReady(string sceneName);

    /// <summary>True from the moment a mission scene is asked for until it has unloaded.</summary>
    bool IsAnyMissionSceneLoaded();

    bool IsAnyMissionSceneLoaded([NotNullWhen(true)] out string? missionSceneName);

    bool IsMissionSceneLoaded(string sceneName);

    /// <summary>
    /// Loads a scene of the table; any other name throws. A mission scene replaces the one before it and waits 1.5 s of real
    /// time; asking for the current one does nothing.
    /// </summary>
    void LoadScene(string sceneName, LoadMode loadMode = LoadMode.Replace, bool activateAfterLoad = true);

    void UnloadScene(string sceneName);
}
