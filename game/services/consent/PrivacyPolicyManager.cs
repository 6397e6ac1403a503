using Drelan.Kesh.Common;

namespace Drelan.Kesh.Global.Consent;

/// <summary>The game's own privacy screen. Who has accepted it once never sees it again.</summary>
public sealed class PrivacyPolicyManager : Component
{
    public const string NextSceneToLoadName = "GlobalContext";

    private const string Message = "Before playing our game first confirm you have read and accepted our privacy policy";

    /// <summary>The page or file to show in the player's browser.</summary>
    public string PolicyLink { get; set; } = "";

    /// <summary>What appears when there is something to accept.</summary>
    public SceneObject Panel { get; set; } = null!;

    public Label Text { get; set; } = null!;

    public void Init()
    {
        if (Engine.Module<SaveStore>().GetBool(PrivacyPolicyPrefs.PrivacyPolicyAcceptedKey))
        {
            LoadMainScene();
            return;
        }
        Text.Text = Message;
        Panel.SetActive(true);
    }

    public void AcceptButtonClicked()
    {
        Engine.Module<SaveStore>().SetBool(PrivacyPolicyPrefs.PrivacyPolicyAcceptedKey, true);
        LoadMainScene();
    }

    public void ShowPrivatePolicyClicked() => Browser.Open(PolicyLink);

    public void CloseButtonClicked() => DrelanUtils.ApplicationQuit();

    public void LoadMainScene() => Engine.Scenes.Load(NextSceneToLoadName);
}
