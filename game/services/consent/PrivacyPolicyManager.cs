namespace Drelan.Kesh.Global.Consent;

/// <summary>The privacy screen of the game. A player who has accepted the policy never sees it again.</summary>
public sealed class PrivacyPolicyManager : Component
{
    public const string NextSceneToLoadName = "GlobalContext";

    private const string Message = "Before playing our game first confirm you have read and accepted our privacy policy";

    /// <summary>The page or file to open in the web browser.</summary>
    public string PolicyLink { get; set; } = "";

    /// <summary>The screen, which appears only if the player has not accepted the policy yet.</summary>
    public SceneObject Panel { get; set; } = null!;

    public Label Text { get; set; } = null!;

    /// <summary>The part that is visible until the player asks for the policy.</summary>
    public SceneObject Greeting { get; set; } = null!;

    /// <summary>The part with the text of the policy, which replaces <see cref="Greeting"/>.</summary>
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

    /// <summary>
    /// Shows the policy on the screen as well as in the web browser. There may be no browser, and not every system reports that.
    /// </summary>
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
