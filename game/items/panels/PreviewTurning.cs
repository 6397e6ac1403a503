using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Mission.Mannequin;

/// <summary>
/// Turns the figure of a preview when the player drags its picture or moves a stick. Once he lets go, the figure slows down.
/// </summary>
public sealed class PreviewTurning : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, ISubBean, IPostInject
{
    /// <summary>Speed at full stick, in degrees per second.</summary>
    private const float RotateSpeed = 120;

    private const float DegreesPerPixel = 0.5f;
    private const float InputFilter = 0.2f;

    /// <summary>The latest seconds of a drag that decide how fast the figure turns on.</summary>
    private const float SwingTime = 0.1f;

    /// <summary>Highest speed after a drag, as a share of that at full stick.</summary>
    private const float FastestSwing = 2;

    [Inject] private readonly IInputManager inputManager = null!;

    private Action<float>? stick;
    private float lastInput;
    private double lastChange;
    private float sinceInput = float.MaxValue;
    private bool isDragged;

    /// <summary>Degrees by which the player has turned the figure since the last frame.</summary>
    private float dragged;

    /// <summary>The figure to turn.</summary>
    public IMannequin? Model { get; set; }

    public void PostInject() => stick = inputManager.SubscribeToInputEvent(InputType.HorizontalMannequin, SetHorizontalInput, false);

    public void OnPotentialDrag(Pointer pointer) => pointer.DragThreshold = 0;

    public void OnBeginDrag(Pointer pointer) => (isDragged, lastInput) = (true, 0);

    public void OnDrag(Pointer pointer)
    {
        var turn = -pointer.Delta.X * DegreesPerPixel;
        dragged += turn;
        Model?.RotateMannequin(turn);
    }

    public void OnEndDrag(Pointer pointer) => isDragged = false;

    protected override void OnUpdate()
    {
        if (Model is null)
            return;
        if (isDragged && Engine.Clock.UnscaledDelta is > 0 and var seconds)
        {
            var speed = Math.Clamp(dragged / seconds / RotateSpeed, -FastestSwing, FastestSwing);
            (lastInput, lastChange, sinceInput, dragged) =
                (Maths.Lerp(lastInput, speed, Math.Min(1, seconds / SwingTime)), Engine.Clock.UnscaledTime, 0, 0);
            return;
        }
        sinceInput += Engine.Clock.UnscaledDelta;
        var runOut = Model.HorizontalSpeedCurve.Length;
        if (sinceInput <= runOut)
            Model.RotateMannequin(Engine.Clock.UnscaledDelta * RotateSpeed * lastInput
                * Model.HorizontalSpeedCurve.At((float)(Engine.Clock.UnscaledTime - lastChange)));
    }

    protected override void OnDestroyed()
    {
        if (stick is not null)
            inputManager.UnsubscribeFromInputEvent(InputType.HorizontalMannequin, stick);
    }

    private void SetHorizontalInput(float value)
    {
        sinceInput = 0;
        if (MathF.Abs(value) > InputFilter)
            (lastChange, lastInput) = (Engine.Clock.UnscaledTime, value);
    }
}
