using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CutScenesManager;

public enum CutSceneType
{
    FirstStart_Part1 = 0,
    FirstStart_Part2 = 1,
    Boss = 2,
}

/// <summary>Plays cut scenes, which have a camera of their own.</summary>
public interface ICutScenesManager : IBean
{
    /// <summary>
    /// Starts a cut scene, or returns true if one is playing. Call it until it returns false: the first call after a scene has ended does
    /// so, and starts nothing.
    /// </summary>
    bool PlayCutScene(CutSceneType type, Action? callBackAfterCutScene);

    /// <summary>Whether a cut scene is playing, or a quest has declared that one is.</summary>
    bool IsCutScenePlaying();

    /// <summary>Lets a quest declare that its scene counts as a cut scene.</summary>
    void ToggleQuestCutScene(bool value);
}
