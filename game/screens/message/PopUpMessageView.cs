using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.PopUpMessage;

[Singleton]
public sealed class PopUpMessageView : BaseView, IPopUpMessageView, IBackButtonListener
{
    /// <summary>Turning speed of the icon, in degrees a second.</summary>
    private const float TurnSpeed = 60;

    [Inject] private readonly IPopUpMessageUIController controller = null!;

    private bool isDestroying;
    private bool turns;

    public Label MessageTitleText { get; set; } = null!;

    public Label MessageText { get; set; } = null!;

    public Label ButtonText { get; set; } = null!;

    public Image MessageImage { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void Open(string message, string titleText, string buttonText, Sprite? icon, bool turns)
    {
        if (isDestroying || !this.IsAlive())
            return;
        Open();
        this.turns = turns;
        MessageImage.SceneObject.SetActive(icon is not null);
        MessageImage.Sprite = icon;
        MessageImage.Transform.LocalRotation = System.Numerics.Quaternion.Identity;
        (MessageTitleText.Text, MessageText.Text, ButtonText.Text) = (titleText, message, buttonText);
    }

    public void Init() => isDestroying = false;

    public void OkButtonClicked() => Close();

    public void BackButtonClicked(bool isSceneContext) => Close();

    protected override void OnUpdate()
    {
        // While the player has to wait, a key that was meant for the game must not close the message.
        if (HasKeys && !turns && Engine.Module<InputDevices>().Keys.Take(Key.Enter))
            Close();
        if (turns)
            MessageImage.Transform.LocalRotation *= Maths.Euler(0, 0, -TurnSpeed * Engine.Clock.UnscaledDelta);
    }

    protected override void OnDestroyed() => isDestroying = true;
}
