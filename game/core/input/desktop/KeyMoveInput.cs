using System.Numerics;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>The four keys for walking. A diagonal is as fast as a full push of the joystick in one direction.</summary>
public sealed class KeyMoveInput : DesktopInput
{
    private Vector2 sent;

    public InputType Horizontal { get; set; } = InputType.HorizontalMove;

    public InputType Vertical { get; set; } = InputType.VerticalMove;

    public override void ResetToDefaultState() => Send(default);

    protected override void OnUpdate() => Send(IsListening ? DirectionOf(Devices.Keys) : default);

    /// <summary>Returns the direction of the held keys, with a length of 1 at most.</summary>
    internal static Vector2 DirectionOf(Buttons<Key> keys)
    {
        float Held(Key key) => keys.IsDown(key) ? 1 : 0;

        var direction = new Vector2(Held(Key.D) - Held(Key.A), Held(Key.W) - Held(Key.S));
        return direction.LengthSquared() > 1 ? Vector2.Normalize(direction) : direction;
    }

    private void Send(Vector2 value)
    {
        if (sent == value)
            return;
        sent = value;
        RaiseInput(Horizontal, value.X);
        RaiseInput(Vertical, value.Y);
    }
}
