namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Zooms the map with the mouse wheel. Dragging the map needs no class of its own:
/// <see cref="AdditionalComponents.MapInputTouchPad"/> handles mouse and finger alike.
/// </summary>
public sealed class MapMouseInput : DesktopInput
{
    private float sent;

    public InputType Zoom { get; set; } = InputType.MapZoom;

    /// <summary>The value for one notch of the wheel. Turning the wheel away from the player zooms in.</summary>
    public float PerNotch { get; set; } = 0.5f;

    public override void ResetToDefaultState() => Send(0);

    protected override void OnUpdate() => Send(IsListening ? -Devices.Wheel * PerNotch : 0);

    private void Send(float value)
    {
        if (sent == value)
            return;
        sent = value;
        RaiseInput(Zoom, value);
    }
}
