using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>
/// The pad that turns the camera. Movements are divided by the longer side of the screen, so that both directions are equally fast.
/// </summary>
public class InputTouchPad : DragPad
{
    /// <summary>The frame length for which <see cref="IsSpeed"/> changes no value, in seconds.</summary>
    private const float UsualFrame = 1 / 60f;

    private float maxScreenSide;

    /// <summary>
    /// Whether the values are the finger's speed and not its movement in each frame, which is longer in slow frames. The camera needs the
    /// speed to turn equally far at any frame rate.
    /// </summary>
    public bool IsSpeed { get; set; }

    public InputType VecrticalType { get; set; } = InputType.Vertical;

    protected override InputType VerticalChannel => VecrticalType;

    protected override void OnCreated()
    {
        var size = Engine.Module<Screen>().Size;
        maxScreenSide = Math.Max(size.X, size.Y);
    }

    protected override Vector2 ValueOf(Vector2 movement) =>
        -movement / maxScreenSide * (IsSpeed ? UsualFrame / Math.Max(Engine.Clock.UnscaledDelta, 0.001f) : 1);
}
