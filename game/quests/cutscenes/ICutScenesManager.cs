using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CutScenesManager;

public enum CutSceneType
{
    FirstStart_Part1 = 0,
    FirstStart_Part2 = 1,
    Boss = 2,
}

/// <summary>Plays what the world shows by itself, while the game's camera rests.</summary>
public interface ICutScenesManager : IBean
{
    /// <summary>
    /// Made to be called until it says no: begins the scene, or says that one plays. The first call after its end says no and
    /// begins nothing.
    /// </summary>
    bool PlayCutScene(CutSceneType type, Action? callBackAfterCutScene);

    /// <summary>One plays, or a quest counts as one.</summary>
    bool IsCutScenePlaying();

    /// <summary>Lets what a quest shows count as a cut scene.</summary>
    void ToggleQuestCutScene(bool value);
}
