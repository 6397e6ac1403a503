namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>Zooms the map with the wheel. Dragging it is what its pad does for a finger and the mouse alike.</summary>
public sealed class MapMouseInput : DesktopInput
{
    private float sent;

    public InputType Zoom { get; set; } = InputType.MapZoom;

    /// <summary>The input for one notch; turning away from the player comes closer.</summary>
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
