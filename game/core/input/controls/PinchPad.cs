using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>An area for zooming with two fingers. The value is positive while they move towards each other.</summary>
public class PinchPad : InputCaller, IPointerDown, IPointerUp
{
    private InputDevices devices = null!;
    private bool touching;
    private float sent;

    public InputType InputType { get; set; } = InputType.MapZoom;

    public void OnPointerDown(Pointer pointer) => touching = true;

    public void OnPointerUp(Pointer pointer) => touching = false;

    public override void ResetToDefaultState()
    {
        touching = false;
        Send(0);
    }

    protected override void OnCreated() => devices = Engine.Module<InputDevices>();

    protected override void OnUpdate() =>
        Send(touching && devices.Touches.Count == 2 ? Closing(devices.Touches[0], devices.Touches[1]) : 0);

    protected override void OnDisabled() => ResetToDefaultState();

    private void Send(float value)
    {
        // Sends changes only, as the mouse wheel writes to the same channel.
        if (sent == value)
            return;
        sent = value;
        RaiseInput(InputType, value);
    }

    /// <summary>Returns by how many pixels two fingers inside the area have come closer in this frame.</summary>
    private float Closing(Touch first, Touch second)
    {
        if (!IsInside(first.Position) || !IsInside(second.Position))
            return 0;
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        return before - Vector2.Distance(first.Position, second.Position);
    }

    private bool IsInside(Vector2 point)
    {
        var pad = this.Rect().ScreenRect;
        return Vector2.DistanceSquared(Vector2.Clamp(point, pad.Min, pad.Max), point) < 1e-10f;
    }
}
