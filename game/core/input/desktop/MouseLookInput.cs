using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Turns the camera with the arrow keys and the mouse, whose cursor it captures while the game is played. The channels take how fast to turn,
/// not how far, and the camera eases slow turns; both are undone here, so that the view follows the hand exactly.
/// </summary>
public sealed class MouseLookInput : DesktopInput
{
    [Inject] private readonly ICameraManager cameraManager = null!;

    private Vector2 sent;

    /// <summary>Radians that the hand is ahead of the camera, which turns no faster than at full speed.</summary>
    private Vector2 ahead;
    private bool holdsCursor;

    /// <summary>Frees the cursor while it is held, for the buttons around the world.</summary>
    public Key FreeKey { get; set; } = Key.LeftAlt;

    /// <summary>Whether the cursor is needed without that key, too.</summary>
    public Func<bool>? IsCursorNeeded { get; set; }

    public InputType Horizontal { get; set; } = InputType.Horizontal;

    public InputType Vertical { get; set; } = InputType.Vertical;

    /// <summary>Radians of turn for a pixel of movement.</summary>
    public float RadiansPerPixel { get; set; } = 0.0022f;

    /// <summary>Radians of turn for a second on an arrow key.</summary>
    public float RadiansPerSecond { get; set; } = 2;

    /// <summary>Radians a second that the camera turns at full input.</summary>
    public float FullSpeed { get; set; } = 8;

    /// <summary>The input, for each direction, from which on the camera turns at full speed.</summary>
    public Vector2 FullInput { get; set; } = new(0.5f, 1 / 2.15f);

    public override void ResetToDefaultState() => Send(default);

    protected override void OnUpdate()
    {
        var didHold = holdsCursor;
        Capture(IsListening && !Devices.Keys.IsDown(FreeKey) && IsCursorNeeded?.Invoke() != true);
        // What the free cursor went in the frame that ends its freedom turns nothing.
        if (!holdsCursor || !didHold)
        {
            ahead = default;
            Send(default);
            return;
        }
        // The camera multiplies its input by this, which would have another effect at each pace of the hand.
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

    /// <summary>Where the arrow keys point, as the mouse counts its movement.</summary>
    private Vector2 Arrows()
    {
        float Held(Key key) => Devices.Keys.IsDown(key) ? 1 : 0;

        return new(Held(Key.Right) - Held(Key.Left), Held(Key.Down) - Held(Key.Up));
    }

    /// <summary>The input at which the camera turns that fast.</summary>
    private Vector2 InputFor(Vector2 speed) => new(InputFor(speed.X, FullInput.X), InputFor(speed.Y, FullInput.Y));

    private float InputFor(float speed, float fullInput)
    {
        var share = Math.Min(1, MathF.Abs(speed) / FullSpeed);
        // The inverse of the curve 3x² - 2x³.
        var eased = 0.5f - MathF.Sin(MathF.Asin(1 - 2 * share) / 3);
        return MathF.CopySign(eased * fullInput, speed);
    }

    private void Capture(bool wanted)
    {
        // The look of a screen that closes lets go of the cursor, maybe after that of the next screen has taken it.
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
