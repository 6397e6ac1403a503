using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>The player's name in the menu, which can be written over.</summary>
public sealed class PlayerMenuNicknameHelper : Component, ISubBean
{
    [Inject] private readonly IGameStartView gameStartView = null!;

    public Label PlayerNameText { get; set; } = null!;

    public InputField PlayerNameInputField { get; set; } = null!;

    public Button ChangeNameButton { get; set; } = null!;

    public string GetInputText => PlayerNameInputField.Text;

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
        PlayerNameInputField.Text = PlayerNameText.Text;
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
