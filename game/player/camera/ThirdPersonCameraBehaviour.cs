/*
 * Works out the third-person camera's posture once a frame, in ProceedCameraPosture. That eases
 * the distances, takes the rotation from look input or from the swing behind the target, and then
 * places the camera: CalcCameraPoints gives the ideal point, SpringArm draws it nearer at
 * obstacles, and RiseAboveLand lifts and tilts it. Between frames, the rotation is kept without
 * that tilt, or the tilt would add up. PostInject has to run first, as it creates the arm and the
 * input parameters.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Keeps the camera behind the player, looking over his right shoulder, and never lets a wall come between them.</summary>
public sealed class ThirdPersonCameraBehaviour : Component, ICameraBehaviour
{
    private const float InputThreshold = 0.0001f;

    /// <summary>Nobody walks so many metres in a frame.</summary>
    private const float Teleport = 2;

    /// <summary>About how long the camera takes to move sideways to a new offset, in seconds.</summary>
    private const float SideStep = 0.25f;

    /// <summary>About how long the camera takes to rise above the grass or to sink again, in seconds.</summary>
    private const float Rise = 0.15f;

    /// <summary>How far above its lowest height over the land the camera already begins to rise, in metres.</summary>
    private const float Foresight = 0.4f;

    /// <summary>Acceleration with which the camera begins and stops to swing behind the player, in degrees per second squared.</summary>
    private const float SwingAcceleration = 60;

    private static readonly ThirdPersonCameraConfig defaultConfig = new();

    [Inject] private readonly ICameraDummy cameraDummy = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly SimpleCameraInterpolation interpolation = new();
    private ThirdPersonCameraConfig config = defaultConfig;
    private RotationByInputParams inputParameters = null!;
    private SpringArm arm = null!;
    private CameraPosture postureToCheck = new(default, Quaternion.Identity);
    private DummyStats dummyStats;
    private Transform? targetTransform;
    private Vector3 prevTargetPosition;
    private Quaternion oldRotation = Quaternion.Identity;
    private float halfWidth;
    private float currentAdditionalDistance;
    private float smoothChangeDistanceTimer;
    private float rightOffset = defaultConfig.RightOffset;
    private float sideSpeed;
    private float lift;
    private float liftSpeed;
    private float rotationTimeOutTimer;
    private float swingSpeed;
    private bool change;
    /// <summary>
    /// Forces a full placement even if nothing moves. Only Follow clears it, so it outlasts frames
    /// with look input.
    /// </summary>
    private bool targetUpdated;

    public IReadOnlyList<ThirdPersonCameraConfig> Configs { get; set; } = [];

    private float Distance => config.Distance + currentAdditionalDistance;

    public void PostInject()
    {
        inputParameters = new(config.XSpeed, config.YSpeed, config.SpeedMultiplier, config.YLimitMax, config.YLimitMin);
        postureToCheck = cameraDummy.GetPosture();
        arm = new(cameraDummy);
    }

    public void StartInterpolation(float interpolationDuration) => interpolation.ResetInterpolation(interpolationDuration);

    public string GetName() => CameraBehaviourNames.ThirdPersonCameraName;

    public string GetCurrentConfig() => config.ConfigType;

    public UpdateLoop GetLoop() => UpdateLoop.FrameLoop;

    public bool IsNeedAimAssist() => true;

    public bool IsModeForPlayer() => true;

    public float GetSpeedMultiplier() => inputParameters.SpeedMult;

    public Vector3 GetTargetCenter() => Vector3.Zero;

    public Vector3 GetTargetBounds() => Vector3.Zero;

    public bool NeedResetTargetBounds() => false;

    public void SetTargetBounds(Vector3 center, Vector3 bounds) { }

    public void OnDeactivate() { }

    /// <summary>
    /// Goes on from the rotation that the game camera has now. The size of the near clip plane is
    /// read only here.
    /// </summary>
    public void OnActivate(Transform? target)
    {
        postureToCheck = cameraDummy.GetPosture();
        dummyStats = CameraUtils.GetDummyStatusFromPosture(postureToCheck);
        targetTransform = target;
        oldRotation = cameraManager.GetGameCameraRotation();
        cameraManager.GetNearClipPlaneSize(out halfWidth, out _);
    }

    /// <summary>
    /// Takes the new target's position as the previous one, so that the way between the two targets
    /// counts neither as walking nor as a teleport.
    /// </summary>
    public void SetNewTarget(Transform? target)
    {
        targetTransform = target;
        targetUpdated = true;
        if (target is not null)
            prevTargetPosition = ShownPosition(target);
    }

    /// <summary>
    /// An unknown name selects the default configuration. Without onActivate, EaseInto moves to the
    /// new offsets over the next frames.
    /// </summary>
    public void SetConfig(string configName, bool onActivate)
    {
        if (config.ConfigType == configName)
            return;
        config = Configs.FirstOrDefault(row => row.ConfigType == configName) ?? defaultConfig;
        smoothChangeDistanceTimer = 0;
        if (onActivate)
            (currentAdditionalDistance, rightOffset) = (config.AdditionalDistance, config.RightOffset);
    }

    public CameraPosture? ProceedCameraPosture(
        Transform target, CameraPosture currentPosture, Vector2 input, float deltaTime, bool useRawInput)
    {
        if (targetTransform is null)
            return null;
        var isInPlace = !EaseInto(deltaTime);
        postureToCheck = new(dummyStats.ReqPosition, dummyStats.ReqRotation);
        var position = ShownPosition(targetTransform);
        var moved = position != prevTargetPosition;
        var isTeleport = Vector3.Distance(position, prevTargetPosition) > Teleport;
        prevTargetPosition = position;
        var hasInput = MathF.Abs(input.X) > InputThreshold || MathF.Abs(input.Y) > InputThreshold;
        // Never with a mouse: its user turns the camera himself and wants to keep his view while he walks sideways.
        var swings = config.EnableAutoRotation && moved && !hasInput && !Engine.Module<Screen>().CursorCaptured
            && rotationTimeOutTimer >= config.RotateToTargetTimeOut;
        // The speed falls with the angle that is left: at a RotationSpeed of 2.5, 40 degrees ask
        // for 100 degrees per second, and 10 degrees for 25. In a frame of 1/60 s, the speed
        // changes by 1 degree per second at most, but look input stops the swing at once.
        var wanted = swings ? Maths.Angle(oldRotation, DefaultRotation()) * config.RotationSpeed : 0;
        swingSpeed = hasInput ? 0 : Maths.MoveTowards(swingSpeed, wanted, SwingAcceleration * deltaTime);
        // Skips the placement while the target, the view and the smoothing are at rest. The lift
        // has to be 0, as the posture taken from dummyStats lacks the tilt that goes with it.
        if (isInPlace && !hasInput && !moved && swingSpeed == 0 && !targetUpdated && arm.IsReleased && lift == 0
            && interpolation.IsInterpolationFinish())
            return postureToCheck;
        var rotation = hasInput ? RotateByInput(input, deltaTime, useRawInput) : Follow(deltaTime);
        // After a teleport, the camera is in its new place at once.
        Place(position, rotation, isTeleport ? 1 : deltaTime);
        oldRotation = rotation;
        // Standing still only pauses this timer, while look input sets it back to 0.
        if (moved)
            rotationTimeOutTimer += deltaTime;
        dummyStats.ReqPosition = postureToCheck.position;
        return interpolation.Interpolate(currentPosture, postureToCheck, deltaTime);
    }

    /// <summary>
    /// Puts the camera behind the target without asking the arm or the land. As targetUpdated is
    /// set, the next frame places it fully.
    /// </summary>
    public void ResetCameraToDefaultPosition()
    {
        if (targetTransform is null)
            return;
        interpolation.Reset();
        oldRotation = DefaultRotation();
        postureToCheck = new(CalcCameraPoints(ShownPosition(targetTransform), oldRotation).Camera, oldRotation);
        dummyStats = CameraUtils.GetDummyStatusFromPosture(postureToCheck);
        targetUpdated = true;
    }

    /// <summary>
    /// Returns the position at which the target is drawn. It lies between those of two physics steps: if the camera followed the steps,
    /// the target would seem to shake.
    /// </summary>
    private static Vector3 ShownPosition(Transform target) => target.SceneObject.Get<Body>()?.ShownPosition ?? target.Position;

    /// <summary>Moves the camera's distances gradually to those of the current configuration.</summary>
    /// <returns>Whether the distances still had to change.</returns>
    private bool EaseInto(float deltaTime)
    {
        if (currentAdditionalDistance == config.AdditionalDistance && rightOffset == config.RightOffset)
            return false;
        // The factor reaches 1 after 0.5 s. In frames of 0.1 s, it is 0, 0.2, 0.4, 0.6, 0.8 and 1,
        // each applied to the distance that is left.
        currentAdditionalDistance = Maths.Lerp(currentAdditionalDistance, config.AdditionalDistance, smoothChangeDistanceTimer * 2);
        smoothChangeDistanceTimer += deltaTime;
        rightOffset = Maths.SmoothDamp(rightOffset, config.RightOffset, ref sideSpeed, SideStep, deltaTime);
        // SmoothDamp only creeps towards its goal. Without this jump over the last millimetre, the
        // easing would hardly end.
        if (MathF.Abs(rightOffset - config.RightOffset) < 0.001f)
            (rightOffset, sideSpeed) = (config.RightOffset, 0);
        return true;
    }

    /// <summary>
    /// On the first input after Follow, dummyStats is rebuilt from the present posture, as Follow
    /// updates nothing in it but ReqRotation. Input also restarts the wait for the next swing.
    /// </summary>
    private Quaternion RotateByInput(Vector2 input, float deltaTime, bool useRawInput)
    {
        if (change)
            dummyStats = CameraUtils.GetDummyStatusFromPosture(postureToCheck);
        (change, rotationTimeOutTimer) = (false, 0);
        return CameraUtils.CalculateCameraRotationByInput(input, inputParameters, useRawInput, deltaTime, ref dummyStats);
    }

    /// <summary>
    /// Turns the view as long as any swing speed is left, so a swing that is no longer wanted slows
    /// down instead of stopping dead.
    /// </summary>
    private Quaternion Follow(float deltaTime)
    {
        (change, targetUpdated) = (true, false);
        return dummyStats.ReqRotation = swingSpeed > 0 ? SwingBehind(oldRotation, deltaTime) : oldRotation;
    }

    /// <summary>
    /// Turns by 0.6 degrees at most at 30 degrees per second in 0.02 s. Only the direction of view
    /// is kept, which drops any roll from the turn.
    /// </summary>
    private Quaternion SwingBehind(Quaternion current, float deltaTime)
    {
        var turned = Maths.RotateTowards(current, DefaultRotation(), swingSpeed * deltaTime);
        return Maths.Look(Vector3.Transform(Vector3.UnitZ, turned));
    }

    private Quaternion DefaultRotation() => config.DefaultLookDir == Vector3.Zero
        ? Maths.Look(targetTransform!.Forward, targetTransform.Up)
        : Maths.Look(targetTransform!.ToWorldDirection(config.DefaultLookDir), targetTransform.Up);

    /// <summary>
    /// Begins with a fresh posture, so the last frame's lift and tilt are gone. The land comes
    /// last, as the lift is measured from the height that the arm and config.Lowest leave.
    /// </summary>
    private void Place(Vector3 target, Quaternion rotation, float deltaTime)
    {
        var (follow, camera) = CalcCameraPoints(target, rotation);
        postureToCheck = new(camera, rotation);
        postureToCheck.position = arm.Place(targetTransform!, follow, postureToCheck, halfWidth, deltaTime);
        postureToCheck.position.Y = Math.Max(postureToCheck.position.Y, config.Lowest);
        RiseAboveLand(follow, deltaTime);
    }

    private void RiseAboveLand(Vector3 follow, float deltaTime)
    {
        ref var camera = ref postureToCheck.position;
        var wanted = 0f;
        if (config.AboveLand > 0 && cameraDummy.IsOverOpenLand(camera, config.AboveLand + Foresight, out var land))
        {
            var missing = land + config.AboveLand - camera.Y;
            // A parabola leads smoothly into the straight line. With land at 10 m and AboveLand 1,
            // a camera at 11.4 m gets no lift, one at 11 m gets 0.16 / 1.6 = 0.1 m, and one at
            // 10.6 m gets 0.64 / 1.6 = 0.4 m, which is just what is missing.
            wanted = missing > Foresight ? missing : MathF.Pow(Math.Max(0, missing + Foresight), 2) / (4 * Foresight);
        }
        lift = Maths.SmoothDamp(lift, wanted, ref liftSpeed, Rise, deltaTime);
        // Ends at exactly 0, which ProceedCameraPosture needs before it can skip the placement.
        if (wanted == 0 && lift < 0.0001f)
            lift = liftSpeed = 0;
        // Tilts the raised camera down, to keep the player at the same height in the picture.
        var (away, above) = (Maths.Flat(follow - camera).Length(), camera.Y - follow.Y);
        // The angle with the lift, less the angle without the lift and without the arm's push up a
        // slope. At equal heights 3 m apart and with no push, a lift of 0.3 m gives atan(0.1),
        // about 5.7 degrees.
        var tilt = MathF.Atan2(above + lift, away) - MathF.Atan2(above - arm.Raised, away);
        postureToCheck.rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitX, tilt);
        camera.Y += lift;
    }

    /// <summary>
    /// The head offset turns with the heading only, so looking up or down does not move the point
    /// looked at. For a target at the origin and no rotation, the defaults give (0, 1.7, 0) and
    /// (0.5, 1.7, -3): subtracting the negative RightOffset moves the camera to the right.
    /// </summary>
    private (Vector3 Follow, Vector3 Camera) CalcCameraPoints(Vector3 target, Quaternion rotation)
    {
        var forward = Maths.Normal(Maths.Flat(Vector3.Transform(Vector3.UnitZ, rotation)));
        var right = Vector3.Cross(Vector3.UnitY, forward);
        var head = config.HeadOffset + config.AdditionalOffset;
        var follow = target + forward * head.Z + right * head.X + Vector3.UnitY * head.Y;
        return (follow, follow - Vector3.Transform(Vector3.UnitZ, rotation) * Distance - right * rightOffset);
    }
}
