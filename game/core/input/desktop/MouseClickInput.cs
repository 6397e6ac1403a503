namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// A mouse button that clicks a button on the screen. It works only while the mouse turns the camera and no cursor is shown.
/// </summary>
public sealed class MouseClickInput : DesktopInput
{
    public MouseButton Button { get; set; } = MouseButton.Left;

    /// <summary>Returns the button to click, when the mouse button is pressed. Null does nothing.</summary>
    public Func<Button?> Target { get; set; } = static () => null;

    protected override void OnUpdate()
    {
        if (Devices.MouseButtons.WentDown(Button) && IsListening && Engine.Module<Screen>().CursorCaptured)
            Target()?.Click();
    }
}
