namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A mouse button that does what a click on a button does, while the mouse looks around and points at nothing.</summary>
public sealed class MouseClickInput : DesktopInput
{
    public MouseButton Button { get; set; } = MouseButton.Left;

    /// <summary>The button at the moment of the press; none does nothing.</summary>
    public Func<Button?> Target { get; set; } = static () => null;

    protected override void OnUpdate()
    {
        if (Devices.MouseButtons.WentDown(Button) && IsListening && Engine.Module<Screen>().CursorCaptured)
            Target()?.Click();
    }
}
