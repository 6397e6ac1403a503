namespace Drelan.Kesh.Global.LoadScene;

public enum SceneContextType
{
    Global = 1,

    /// <summary>A mission scene. At most one of them is current.</summary>
    Local = 5,
}

/// <summary>A scene that the scene manager can load.</summary>
/// <param name="IsGameScene">Whether the game is played in this scene, which is not so in menus.</param>
public sealed record SceneInfo(string SceneName, SceneContextType ContextType, bool IsGameScene = false);
