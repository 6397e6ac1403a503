/*
 * Asks the player a question with up to two buttons. Both opening methods open the view through
 * BaseView first and then paint the message, labels, sprites and actions onto the two ButtonStaff
 * objects, which hold the actions until a choice is made. A click or Enter ends in Choose, which
 * runs the stored action and closes the dialog, while the back button closes it without running
 * either action.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.YesNoView;

[Singleton]
public sealed class YesNoView : BaseView, IYesNoView, IBackButtonListener
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>
    /// Supplies the label keys and visible buttons of the standard dialog. Each standard call
    /// replaces the message and both actions, even with null, so no action of an earlier question
    /// survives.
    /// </summary>
    private YesNoViewConfig defaultConfig = new(new(true, "YES"), new(true, "NO"), null, "ARE YOU SURE?");

    public ButtonStaff FirstButtonStaff { get; set; } = null!;

    public ButtonStaff SecondButtonStaff { get; set; } = null!;

    public Label MessageText { get; set; } = null!;

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void OpenWithSpecificConfig(YesNoViewConfig viewConfig)
    {
        Open();
        Paint(viewConfig);
    }

    public void OpenWithStandardConfig(string message, Action? yesAction, Action? noAction)
    {
        Open();
        defaultConfig = defaultConfig with
        {
            MessageKey = message,
            FirstButtonConfig = defaultConfig.FirstButtonConfig with { ClickAction = yesAction },
            SecondButtonConfig = defaultConfig.SecondButtonConfig with { ClickAction = noAction },
        };
        Paint(defaultConfig);
    }

    public void FirstButtonClick() => Choose(FirstButtonStaff);

    public void SecondButtonClick() => Choose(SecondButtonStaff);

    public void ClosePanel() => Close();

    public void BackButtonClicked(bool isSceneContext) => ClosePanel();

    protected override void OnUpdate()
    {
        // HasKeys is tested first, so Enter is not taken while another view lies above. Paint
        // hides a button through the parent of its label, so an inactive first label means that
        // Enter has to choose the second button.
        if (HasKeys && Engine.Module<InputDevices>().Keys.Take(Key.Enter))
            Choose(FirstButtonStaff.ButtonText.IsActive ? FirstButtonStaff : SecondButtonStaff);
    }

    private void Choose(ButtonStaff button)
    {
        button.ButtonAction?.Invoke();
        Close();
    }

    private void Paint(YesNoViewConfig config)
    {
        Paint(FirstButtonStaff, config.FirstButtonConfig);
        Paint(SecondButtonStaff, config.SecondButtonConfig);
        MessageText.Text = localizationManager.Fill(config.MessageKey, config.Values ?? []);
    }

    private void Paint(ButtonStaff button, YesNoViewButtonConfig config)
    {
        button.ButtonText.Text = localizationManager.Translate(config.ButtonTextKey);
        button.ButtonAction = config.ClickAction;
        button.ButtonText.SceneObject.Parent?.SetActive(config.Show);
        if (button.ButtonImage is not null)
            button.ButtonImage.Sprite = config.ButtonSprite ?? button.DefaultButtonSprite;
    }
}
