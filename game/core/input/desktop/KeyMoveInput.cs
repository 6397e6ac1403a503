using System.Numerics;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>Four keys for walking; two of them together count as one full push of the stick.</summary>
public sealed class KeyMoveInput : DesktopInput
{
    private Vector2 sent;

    public InputType Horizontal { get; set; } = InputType.HorizontalMove;

    public InputType Vertical { get; set; } = InputType.VerticalMove;

    public override void ResetToDefaultState() => Send(default);

    protected override void OnUpdate() => Send(IsListening ? Direction() : default);

    private Vector2 Direction()
    {
        float Held(Key key, Key other) => Devices.Keys.IsDown(key) || Devices.Keys.IsDown(other) ? 1 : 0;

        var direction = new Vector2(Held(Key.D, Key.Right) - Held(Key.A, Key.Left), Held(Key.W, Key.Up) - Held(Key.S, Key.Down));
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
