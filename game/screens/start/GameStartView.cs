/*
 * Shows the main menu and turns its clicks into calls to the controller. OpenPanel is the one
 * place that switches between the three panels, and it works only while the view is open. Clicks
 * that start a game or lead to the rooms pass through AfterFirstCustomization, so that a player
 * without a look chooses one first. The controller makes the buttons for earlier rooms and keeps
 * them; this view just places them. A new name is shown here and then passed to the controller,
 * which saves it.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Menu.PopUpMessage;

namespace Drelan.Kesh.Menu.GameStartUI;

[Singleton]
public sealed class GameStartView : BaseView, IGameStartView, IBackButtonListener
{
    /// <summary>The most characters that a nickname can have.</summary>
    public const int MaxNameSymbols = 12;

    private const string GameIdIsEmptyKey = "GameIdIsEmpty";

    [Inject] private readonly IGameStartUIController controller = null!;
    [Inject] private readonly IPopUpMessageUIController popUpMessage = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IOptionsView optionsView = null!;
    [Inject] private readonly IFirstCustomizationView firstCustomizationView = null!;

    public SceneObject MainPanel { get; set; } = null!;

    public SceneObject StartOnlinePanel { get; set; } = null!;

    public SceneObject ConnectClientPanel { get; set; } = null!;

    public SceneObject ContinueButton { get; set; } = null!;

    /// <summary>A button for playing with others that appears only after the tutorial. Null if all players can do so.</summary>
    public SceneObject? OnlineModeButton { get; set; }

    /// <inheritdoc cref="OnlineModeButton"/>
    public SceneObject? StartModeButton { get; set; }

    /// <summary>Parent of the buttons for the rooms that the player has joined before.</summary>
    public SceneObject ConnectClientLastGamesPlace { get; set; } = null!;

    /// <summary>Shown while the player hasn't joined any room yet.</summary>
    public SceneObject? NoLastGames { get; set; }

    /// <summary>The input for the code of a game.</summary>
    public InputField LastGameInput { get; set; } = null!;

    public PlayerMenuNicknameHelper Nickname { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        // Has to follow base.Open, since OpenPanel does nothing while the view is closed. Each
        // opening therefore begins on the main panel.
        OpenPanel(GameStartPanel.Menu);
    }

    public override void Close()
    {
        // When the game shuts down or the scene changes, the helper may be destroyed before the
        // view closes.
        if (Nickname.IsAlive())
            Nickname.SceneObject.SetActive(false);
        base.Close();
    }

    public void OpenPanel(GameStartPanel panel)
    {
        if (!IsOpened)
            return;
        Nickname.SetMaxSymbols(MaxNameSymbols);
        MainPanel.SetActive(panel == GameStartPanel.Menu);
        StartOnlinePanel.SetActive(panel == GameStartPanel.StartOnline);
        ConnectClientPanel.SetActive(panel == GameStartPanel.StartClient);
        // Read from the local player each time, so a rejected or half-typed name gives way to the
        // current one.
        if (panel == GameStartPanel.Menu)
            Nickname.SetPlayerName(Engine.Rooms.LocalPlayer.Nickname);
        Nickname.SceneObject.SetActive(panel == GameStartPanel.Menu);
        // Ends any editing of the name when the panel changes.
        Nickname.ToggleInputField(false);
        // Comes last, as the field for the code can take the keyboard only once its panel is
        // visible.
        if (panel == GameStartPanel.StartClient)
            EditCode();
    }

    /// <summary>Lets the player correct the code after a message about it. Other panels hide the field, and nothing happens.</summary>
    public override void OnFocus()
    {
        base.OnFocus();
        EditCode();
    }

    public void SetLastGamesList(IReadOnlyList<LastGamesItem> items)
    {
        // A button from the pool may still have the scale and place of its last use. The scale is
        // reset, and moving each one to the end in turn gives them the order of the list.
        foreach (var item in items)
        {
            item.SceneObject.SetParent(ConnectClientLastGamesPlace, keepWorldPose: false);
            item.Transform.LocalScale = Vector3.One;
            item.SceneObject.SetLast();
        }
        // An empty list shows the hint, and the first room hides it.
        NoLastGames?.SetActive(items.Count == 0);
    }

    public void SetContinueButtonEnabled(bool state) => ContinueButton.SetActive(state);

    public void SetTutorialStatus(bool isTutorialPassed)
    {
        OnlineModeButton?.SetActive(isTutorialPassed);
        StartModeButton?.SetActive(isTutorialPassed);
    }

    public void AcceptNameButtonClicked()
    {
        // Read before the input field is closed. A name of spaces only closes the field and keeps
        // the old name.
        var name = Nickname.GetInputText.Trim();
        Nickname.ToggleInputField(false);
        if (name.Length == 0)
            return;
        Nickname.SetPlayerName(name);
        controller.PlayerNicknameChanged(name);
    }

    public void StartOfflineButtonClicked()
    {
        // The menu makes way for the game or for the choice of a look. If the start fails, the
        // controller opens it again.
        Close();
        AfterFirstCustomization(controller.OfflineButtonPressed);
    }

    public void StartOnlineButtonClicked() => controller.ConnectButtonPressed();

    public void StartMasterButtonClicked()
    {
        // Closed first, as for an offline game; the controller brings the menu back after a failed
        // start.
        Close();
        AfterFirstCustomization(controller.StartMasterButtonPressed);
    }

    public void StartClientButtonClicked()
    {
        // With a look, the menu has to stay open, because the controller only switches to another
        // panel, which OpenPanel refuses in a closed view. Without one, it makes way for the
        // choice.
        if (!controller.HasFirstCustomization())
            Close();
        AfterFirstCustomization(controller.StartClientButtonPressed);
    }

    /// <summary>
    /// Unlike the offline button, this neither closes the menu nor asks for a look.
    /// </summary>
    public void ContinueButtonPressed() => controller.ContinueButtonPressed();

    public void ConnectClientButtonClicked()
    {
        // All codes are in lower case.
        var code = LastGameInput.Text.Trim().ToLowerInvariant();
        // Spaces were removed before, so a field with nothing but spaces counts as empty. Any
        // other code goes to the controller unchecked: " AbC1 " arrives there as "abc1".
        if (code.Length == 0)
            popUpMessage.Open(localizationManager.Translate(GameIdIsEmptyKey), PopUpType.Error);
        else
            controller.ConnectClientButtonPressed(code);
    }

    public void OpenMainPanel() => OpenPanel(GameStartPanel.Menu);

    /// <summary>
    /// Replaces what was typed. The letters keep their case here and are lowered only when the
    /// player connects.
    /// </summary>
    public void InsertCodeButtonClicked() => LastGameInput.Text = Engine.Module<InputDevices>().Clipboard.Trim();

    public void OpenOptionsButtonClick()
    {
        Close();
        // The options get this view before they open, as the menu is closed by then.
        optionsView.SetMainMenuView(this);
        optionsView.Open();
    }

    public void ChangeNameButtonClicked() => Nickname.Edit();

    public void QuitButtonClicked() => Engine.Quit();

    /// <summary>
    /// Leads back to the main panel from the other two, and doesn't close the menu or quit the
    /// game.
    /// </summary>
    public void BackButtonClicked(bool isSceneContext) => OpenMainPanel();

    /// <summary>Gives the keyboard to the field for the code. The second click of a double click on a button doesn't take it away.</summary>
    private void EditCode()
    {
        Engine.Module<UserInterface>().NoteOpening();
        LastGameInput.Activate();
    }

    /// <summary>
    /// With a look, the start runs at once. Otherwise it is handed to the choice of a look, which
    /// has to call it, so nothing starts before then.
    /// </summary>
    private void AfterFirstCustomization(Action start)
    {
        if (controller.HasFirstCustomization())
            start();
        else
            firstCustomizationView.Open(start, viewClose: false);
    }
}
