using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Turns the camera with the mouse and the arrow keys, and captures the cursor while the game is played. The view makes each movement
/// of the mouse in the same frame, however fast it is.
/// </summary>
public sealed class MouseLookInput : DesktopInput
{
    [Inject] private readonly ICameraManager cameraManager = null!;

    private Vector2 sent;
    private bool holdsCursor;

    /// <summary>While this key is held, the cursor is free and can click buttons on the screen.</summary>
    public Key FreeKey { get; set; } = Key.LeftAlt;

    /// <summary>Whether the cursor has to be free even without <see cref="FreeKey"/>. Null means never.</summary>
    public Func<bool>? IsCursorNeeded { get; set; }

    public InputType Horizontal { get; set; } = InputType.Horizontal;

    public InputType Vertical { get; set; } = InputType.Vertical;

    /// <summary>Rotation for each pixel of mouse movement, in radians.</summary>
    public float RadiansPerPixel { get; set; } = 0.0022f;

    /// <summary>Rotation for each second that an arrow key is held, in radians.</summary>
    public float RadiansPerSecond { get; set; } = 2;

    public override void ResetToDefaultState() => Send(default);

    protected override void OnUpdate()
    {
        var didHold = holdsCursor;
        Capture(IsListening && !Devices.Keys.IsDown(FreeKey) && IsCursorNeeded?.Invoke() != true);
        // In the frame that captures the cursor, the mouse movement still belongs to the free cursor: ignore it.
        if (!holdsCursor || !didHold)
        {
            Send(default);
            return;
        }
        var moved = Devices.MouseDelta * RadiansPerPixel + Arrows() * RadiansPerSecond * Engine.Clock.UnscaledDelta;
        var angles = -moved * cameraManager.GetCameraSensitivity();
        cameraManager.TurnBy(angles);
        // The lesson about looking around listens to the channels.
        Send(angles);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Capture(false);
    }

    /// <summary>Returns the direction of the held arrow keys, with the signs of a mouse movement.</summary>
    private Vector2 Arrows()
    {
        float Held(Key key) => Devices.Keys.IsDown(key) ? 1 : 0;

        return new(Held(Key.Right) - Held(Key.Left), Held(Key.Up) - Held(Key.Down));
    }

    private void Capture(bool wanted)
    {
        // When a screen closes, its own mouse look releases the cursor, possibly after that of the next screen has captured it:
        // then capture it again.
        var screen = Engine.Module<Screen>();
        if (holdsCursor == wanted && (!wanted || screen.CursorCaptured))
            return;
        screen.CursorCaptured = holdsCursor = wanted;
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
