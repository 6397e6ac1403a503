using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Mission.Mannequin;

/// <summary>
/// Turns the figure of a preview when the player drags its picture or moves a stick. After the stick is released, the figure slows down.
/// </summary>
public sealed class PreviewTurning : Component, IPotentialDrag, IDrag, ISubBean, IPostInject
{
    /// <summary>Speed at full stick, in degrees per second.</summary>
    private const float RotateSpeed = 120;

    private const float DegreesPerPixel = 0.5f;
    private const float InputFilter = 0.2f;

    [Inject] private readonly IInputManager inputManager = null!;

    private Action<float>? stick;
    private float lastInput;
    private double lastChange;
    private float sinceInput = float.MaxValue;

    /// <summary>The figure to turn.</summary>
    public IMannequin? Model { get; set; }

    public void PostInject() => stick = inputManager.SubscribeToInputEvent(InputType.HorizontalMannequin, SetHorizontalInput, false);

    public void OnPotentialDrag(Pointer pointer) => pointer.UseDragThreshold = false;

    public void OnDrag(Pointer pointer) => Model?.RotateMannequin(-pointer.Delta.X * DegreesPerPixel);

    protected override void OnUpdate()
    {
        if (Model is null)
            return;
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
