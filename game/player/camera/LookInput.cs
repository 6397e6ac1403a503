using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>What turns the camera: the player's controls, or the game when it lets him face a point.</summary>
internal sealed class LookInput(Transform camera) : ISubBean, IPostInject, IDisposable
{
    /// <summary>Weight of vertical look input.</summary>
    public const float VerticalWeight = 2.15f;

    private const string SensitivityKey = "CameraSensitivity";
    private const string BowSensitivityKey = "BowShootingCameraSensitivity";

    [Inject] private readonly IInputManager inputManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly CameraTurn turn = new(camera);
    private float sensitivity = 1;
    private float bowSensitivity = 1;

    /// <summary>The player's latest look input, kept for the end of an automatic turn: controls only report changes.</summary>
    private Vector2 looked;

    /// <summary>Angles by which the camera has to turn in this frame, in radians. See <see cref="TurnBy"/>.</summary>
    private Vector2 dueAngles;

    /// <summary>The look input that turns the camera now. X turns it to the left, and Y down.</summary>
    public Vector2 Current { get; private set; }

    public float Sensitivity
    {
        get => sensitivity;
        set => preferenceManager.SaveValue(SensitivityKey, sensitivity = Limit(value));
    }

    /// <summary>The sensitivity for aiming with a bow. The camera does not use it.</summary>
    public float BowSensitivity
    {
        get => bowSensitivity;
        set => preferenceManager.SaveValue(BowSensitivityKey, bowSensitivity = Limit(value));
    }

    public void PostInject()
    {
        sensitivity = preferenceManager.LoadValue(SensitivityKey, 1f);
        bowSensitivity = preferenceManager.LoadValue(BowSensitivityKey, 1f);
        inputManager.SubscribeToInputEvent(InputType.Horizontal, OnHorizontal);
        inputManager.SubscribeToInputEvent(InputType.Vertical, OnVertical);
    }

    public void Dispose()
    {
        inputManager.UnsubscribeFromInputEvent(InputType.Horizontal, OnHorizontal);
        inputManager.UnsubscribeFromInputEvent(InputType.Vertical, OnVertical);
    }

    /// <inheritdoc cref="CameraTurn.Begin"/>
    public void TurnTo(Vector3 point, float rotationTime, bool lockCamera) => turn.Begin(point, rotationTime, lockCamera);

    /// <inheritdoc cref="ICameraManager.TurnBy"/>
    public void TurnBy(Vector2 angles)
    {
        if (!turn.IsLocked)
            dueAngles += angles;
    }

    /// <summary>Returns the angles by which the camera has to turn in this frame, and forgets them.</summary>
    public Vector2 TakeAngles()
    {
        var angles = dueAngles;
        dueAngles = default;
        return angles;
    }

    /// <summary>Called in each physics step.</summary>
    public void Advance(float seconds)
    {
        if (turn.Advance(seconds, sensitivity, out var turning))
            Current = turn.IsTurning ? turning : looked;
    }

    private static float Limit(float sensitivity) =>
        Math.Clamp(sensitivity, CameraManager.MinCameraSensitivityValue, CameraManager.MaxCameraSensitivityValue);

    private void OnHorizontal(float value)
    {
        looked.X = sensitivity * value;
        if (!turn.IsLocked)
            Current = Current with { X = looked.X };
    }

    private void OnVertical(float value)
    {
        looked.Y = sensitivity * value * VerticalWeight;
        if (!turn.IsLocked)
            Current = Current with { Y = looked.Y };
    }
}
