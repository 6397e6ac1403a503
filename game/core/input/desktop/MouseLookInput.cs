using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Turns the camera with the mouse and the arrow keys, and captures the cursor while the game is played. The channels take a speed
/// of turning and the camera smooths slow turns. This class compensates for both, so that the view follows the mouse exactly.
/// </summary>
public sealed class MouseLookInput : DesktopInput
{
    [Inject] private readonly ICameraManager cameraManager = null!;

    private Vector2 sent;

    /// <summary>
    /// Rotation that the camera still has to make, in radians. It builds up when the mouse moves faster than the camera can turn.
    /// </summary>
    private Vector2 ahead;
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

    /// <summary>Speed at which the camera turns at full input, in radians per second.</summary>
    public float FullSpeed { get; set; } = 8;

    /// <summary>The input, for each direction, from which on the camera turns at full speed.</summary>
    public Vector2 FullInput { get; set; } = new(0.5f, 1 / 2.15f);

    public override void ResetToDefaultState() => Send(default);

    protected override void OnUpdate()
    {
        var didHold = holdsCursor;
        Capture(IsListening && !Devices.Keys.IsDown(FreeKey) && IsCursorNeeded?.Invoke() != true);
        // In the frame that captures the cursor, the mouse movement still belongs to the free cursor: ignore it.
        if (!holdsCursor || !didHold)
        {
            ahead = default;
            Send(default);
            return;
        }
        // The camera multiplies its input by the sensitivity, but does not respond linearly. So the movement is multiplied here,
        // and the input below is divided by the same factor.
        var speed = cameraManager.GetCameraSensitivity();
        ahead -= (Devices.MouseDelta * RadiansPerPixel + Arrows() * RadiansPerSecond * Engine.Clock.UnscaledDelta) * speed;
        var seconds = Engine.Clock.UnscaledDelta;
        var most = new Vector2(FullSpeed * seconds);
        var turn = Vector2.Clamp(ahead, -most, most);
        ahead -= turn;
        Send(turn == default ? default : InputFor(turn / seconds) / speed);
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

    /// <summary>Returns the input at which the camera turns at the given speed, in radians per second.</summary>
    private Vector2 InputFor(Vector2 speed) => new(InputFor(speed.X, FullInput.X), InputFor(speed.Y, FullInput.Y));

    private float InputFor(float speed, float fullInput)
    {
        var share = Math.Min(1, MathF.Abs(speed) / FullSpeed);
        // The inverse of the camera's smoothing curve, 3x² - 2x³.
        var eased = 0.5f - MathF.Sin(MathF.Asin(1 - 2 * share) / 3);
        return MathF.CopySign(eased * fullInput, speed);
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
