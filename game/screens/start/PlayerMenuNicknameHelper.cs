using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>The player's name in the menu, which he can change.</summary>
public sealed class PlayerMenuNicknameHelper : Component, ISubBean
{
    [Inject] private readonly IGameStartView gameStartView = null!;

    private string offered = "";

    public Label PlayerNameText { get; set; } = null!;

    public InputField PlayerNameInputField { get; set; } = null!;

    public Button ChangeNameButton { get; set; } = null!;

    /// <summary>The name that the player has written. Empty if he hasn't changed the old one.</summary>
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

    /// <summary>Lets the player change his name, starting with the current one.</summary>
    public void Edit()
    {
        ToggleInputField(true);
        // Names that earlier versions have generated are too long for the input field, which cuts them. Compare with what is left.
        PlayerNameInputField.Text = PlayerNameText.Text;
        offered = PlayerNameInputField.Text;
        PlayerNameInputField.Activate();
        PlayerNameInputField.Select(0, PlayerNameInputField.Text.Length);
    }

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        PlayerNameInputField.Ended = _ => gameStartView.AcceptNameButtonClicked();
    }
}
