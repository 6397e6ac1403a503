namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A mouse button that holds a channel. It works only while the mouse turns the camera and no cursor is shown.</summary>
public sealed class MouseButtonInput : DesktopInput
{
    private bool sent;

    public InputType Type { get; set; } = InputType.Attack;

    public MouseButton Button { get; set; } = MouseButton.Left;

    public override void ResetToDefaultState() => Send(false);

    protected override void OnUpdate()
    {
        // A button that was pressed while the cursor was visible must not attack once the cursor is captured: only new presses count.
        if (!IsListening || !Engine.Module<Screen>().CursorCaptured)
            Send(false);
        else if (Devices.MouseButtons.WentDown(Button))
        {
            // During a slow frame, the button may have been released and pressed again: send the release as well.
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
