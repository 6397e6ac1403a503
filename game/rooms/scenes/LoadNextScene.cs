namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Goes on to a fixed scene when its scene says so.</summary>
public sealed class LoadNextScene : Component
{
    /// <summary>None means the one registered after the active scene.</summary>
    public string NextSceneName { get; set; } = "";

    public void NextScene()
    {
        var name = NextSceneName.Length > 0
            ? NextSceneName
            : Engine.Scenes.Names.SkipWhile(name => name != Engine.Scenes.Active.Name).Skip(1).FirstOrDefault("");
        Engine.Scenes.Load(name);
    }
}
