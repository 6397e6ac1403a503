namespace Drelan.Kesh.Global.LoadScene;

public enum SceneContextType
{
    Global = 1,

    /// <summary>A mission scene: at most one of them is current.</summary>
    Local = 5,
}

/// <summary>A scene that the scene loader knows.</summary>
/// <param name="IsGameScene">A game is played there.</param>
public sealed record SceneInfo(string SceneName, SceneContextType ContextType, bool IsGameScene = false);
