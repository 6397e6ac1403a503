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

    /// <summary>What is seen until somebody wants to read the policy.</summary>
    public SceneObject Greeting { get; set; } = null!;

    /// <summary>Takes the place of the greeting.</summary>
    public SceneObject Letter { get; set; } = null!;

    public Label PolicyText { get; set; } = null!;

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

    /// <summary>Not everybody has a browser, and not every system tells when it has none: the words are here, too.</summary>
    public void ShowPrivatePolicyClicked()
    {
        Greeting.SetActive(false);
        Letter.SetActive(true);
        PolicyText.Text = PolicyPage.Read(PolicyLink);
        Browser.Open(PolicyLink);
    }

    public void CloseButtonClicked() => DrelanUtils.ApplicationQuit();

    public void LoadMainScene() => Engine.Scenes.Load(NextSceneToLoadName);
}
