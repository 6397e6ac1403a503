using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>The player's name in the menu, which can be written over.</summary>
public sealed class PlayerMenuNicknameHelper : Component, ISubBean
{
    [Inject] private readonly IGameStartView gameStartView = null!;

    private string offered = "";

    public Label PlayerNameText { get; set; } = null!;

    public InputField PlayerNameInputField { get; set; } = null!;

    public Button ChangeNameButton { get; set; } = null!;

    /// <summary>Empty while nothing else was written than the name that was there.</summary>
    public string GetInputText => PlayerNameInputField.Text == offered ? "" : PlayerNameInputField.Text;

    public void ToggleInputField(bool open)
    {
        PlayerNameInputField.SceneObject.SetActive(open);
        PlayerNameText.SceneObject.SetActive(!open);
        ChangeNameButton.SceneObject.SetActive(!open);
    }

    public void SetPlayerName(string playerName)
    {
        PlayerNameText.Text = playerName;
        PlayerNameInputField.Text = "";
    }

    public void SetMaxSymbols(int limit) => PlayerNameInputField.MaxLength = limit;

    /// <summary>Lets the player write, beginning with the name he has.</summary>
    public void Edit()
    {
        ToggleInputField(true);
        // The name that a player gets at first is longer than one that he may write.
        PlayerNameInputField.Text = PlayerNameText.Text;
        offered = PlayerNameInputField.Text;
        PlayerNameInputField.Activate();
        PlayerNameInputField.Select(0, PlayerNameInputField.Text.Length);
    }

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        PlayerNameInputField.Accepts = Nicknames.Accepts;
        PlayerNameInputField.Ended = _ => gameStartView.AcceptNameButtonClicked();
    }
}
