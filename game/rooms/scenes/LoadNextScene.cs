namespace Drelan.Kesh.Global.LoadScene;

/// <summary>Loads a fixed scene when <see cref="NextScene"/> is called.</summary>
public sealed class LoadNextScene : Component
{
    /// <summary>Empty for the scene that was registered after the active one.</summary>
    public string NextSceneName { get; set; } = "";

    public void NextScene()
    {
        var name = NextSceneName.Length > 0
            ? NextSceneName
            : Engine.Scenes.Names.SkipWhile(name => name != Engine.Scenes.Active.Name).Skip(1).FirstOrDefault("");
        Engine.Scenes.Load(name);
    }
}
