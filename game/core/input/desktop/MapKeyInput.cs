using System.Numerics;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>Moves the map with the keys for walking. The channels take the movement of the land in each frame.</summary>
public sealed class MapKeyInput : DesktopInput
{
    private Vector2 sent;

    /// <summary>
    /// Whether the keys have been free since the map was opened. A player who opens it while he walks still holds them, but wants to see
    /// where he is.
    /// </summary>
    private bool isReady;

    /// <summary>Speed of the map in heights of the screen per second.</summary>
    public float Speed { get; set; } = 0.8f;

    public override void ResetToDefaultState() => Send(default);

    protected override void OnEnabled() => isReady = false;

    protected override void OnUpdate()
    {
        var direction = IsListening ? KeyMoveInput.DirectionOf(Devices.Keys) : default;
        isReady |= direction == default;
        var screen = Engine.Module<Screen>().Size;
        // The land moves against the direction in which the player looks further.
        Send(isReady ? -direction * new Vector2(screen.Y / screen.X, 1) * Speed * Engine.Clock.UnscaledDelta : default);
    }

    private void Send(Vector2 value)
    {
        // Sends nothing while no key is held, as the pad for dragging writes to the same channels.
        if (sent == value)
            return;
        sent = value;
        RaiseInput(InputType.HorizontalScrollMap, value.X);
        RaiseInput(InputType.VerticalScrollMap, value.Y);
    }
}
