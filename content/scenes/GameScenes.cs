using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Content;

/// <summary>The scenes that the scene loader can load.</summary>
public static class GameScenes
{
    public static IReadOnlyList<SceneInfo> All { get; } =
    [
        new("GlobalContext", SceneContextType.Global),
        new("MenuScene", SceneContextType.Local),
        new("GameScene", SceneContextType.Local, IsGameScene: true),
        new("CutSceneGameStart_1", SceneContextType.Local),
    ];
}
