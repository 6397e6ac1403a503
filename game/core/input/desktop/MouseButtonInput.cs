namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A mouse button that holds a channel, while the mouse looks around and points at nothing.</summary>
public sealed class MouseButtonInput : DesktopInput
{
    private bool sent;

    public InputType Type { get; set; } = InputType.Attack;

    public MouseButton Button { get; set; } = MouseButton.Left;

    public override void ResetToDefaultState() => Send(false);

    protected override void OnUpdate()
    {
        // A press that began on a screen is no attack when that screen closes.
        if (!IsListening || !Engine.Module<Screen>().CursorCaptured)
            Send(false);
        else if (Devices.MouseButtons.WentDown(Button))
        {
            // In slow frames it may have been let go and pressed again since the last one.
            Send(false);
            Send(true);
        }
        else if (!Devices.MouseButtons.IsDown(Button))
            Send(false);
    }

    private void Send(bool isPressed)
    {
        if (sent == isPressed)
            return;
        sent = isPressed;
        RaiseInput(Type, isPressed);
    }
}
