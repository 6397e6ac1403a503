using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>Turns a preview by the player's input, and lets it turn on for a while afterwards.</summary>
internal sealed class MannequinTurning : IDisposable
{
    private const float HorizontalInputFilter = 0.2f;

    private readonly IInputManager inputManager;
    private readonly GameClock clock;
    private readonly Curve speed;
    private readonly float rotateTime;
    private readonly float resetTime;
    private float lastInput;
    private double lastChange = float.MinValue;
    private float unchangedFor = float.MaxValue;
    private float resetTimer = float.MaxValue;
    private bool isPressed;

    public MannequinTurning(IMannequin mannequin, IInputManager inputManager, GameClock clock)
    {
        (this.inputManager, this.clock, speed) = (inputManager, clock, mannequin.HorizontalSpeedCurve);
        (rotateTime, resetTime) = (speed.Length, mannequin.ResetSpeedCurve.Length);
        inputManager.SubscribeToInputEvent(InputType.HorizontalMannequin, OnTurn);
        inputManager.SubscribeToInputEvent(InputType.TouchPadPress, OnPress);
    }

    /// <returns>How fast to turn in this frame, as a share of full speed.</returns>
    public float Advance()
    {
        var (now, delta) = (clock.UnscaledTime, clock.UnscaledDelta);
        if (isPressed)
            (resetTimer, unchangedFor, lastChange) = (0, 0, now);
        unchangedFor += delta;
        if (resetTimer > resetTime)
            return 0;
        if (unchangedFor <= rotateTime)
            return speed.At((float)(now - lastChange)) * lastInput;
        resetTimer += delta;
        return 0;
    }

    public void Dispose()
    {
        if (!inputManager.IsAlive())
            return;
        inputManager.UnsubscribeFromInputEvent(InputType.HorizontalMannequin, OnTurn);
        inputManager.UnsubscribeFromInputEvent(InputType.TouchPadPress, OnPress);
    }

    private void OnTurn(float value)
    {
        unchangedFor = 0;
        if (MathF.Abs(value) <= HorizontalInputFilter)
            return;
        (lastChange, lastInput, resetTimer) = (clock.UnscaledTime, value, 0);
    }

    private void OnPress(float value)
    {
        isPressed = value > 0;
        // A new press must not continue the previous drag.
        if (isPressed)
            lastInput = 0;
    }
}
