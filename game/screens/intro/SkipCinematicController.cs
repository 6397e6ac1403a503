using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;

namespace Drelan.Kesh.Global.CutScene;

/// <summary>Leaves a cut scene for the next scene, when it has ended or when the player skips it.</summary>
public sealed class SkipCinematicController : Component
{
    public SceneObject? SkipButton { get; set; }

    /// <summary>Skips the tutorial as well.</summary>
    public SceneObject? SkipAllButton { get; set; }

    public string NextLoadScene { get; set; } = "";

    public void SkipCinematic()
    {
        if (NextLoadScene.Length == 0)
            return;
        Engine.Log.Info($"nextLoadScene = {NextLoadScene}", this);
        Engine.Scenes.Load(NextLoadScene);
    }

    public void SkipAll()
    {
        var preferences = GlobalContext.Instance.GetBean<IPreferenceManager>();
        preferences.SaveValue(TutorialManager.PassedKey, true);
        preferences.SaveSoon();
        SkipCinematic();
    }

    public void ShowButtons(bool shown)
    {
        SkipButton?.SetActive(shown);
        SkipAllButton?.SetActive(shown);
    }

    protected override void OnCreated() => ShowButtons(false);
}
