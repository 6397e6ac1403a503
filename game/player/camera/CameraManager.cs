/*
 * Moves the game's camera behind a followed target and answers questions about what it sees and
 * points at. PostResolved collects the camera behaviours below this object as modes by name, and
 * one of them is current at a time. OnStart then starts a routine that, on each pass, takes the
 * look input, lets the current behaviour compute a posture and applies it to the camera in Move,
 * with bounds, effects and near plane. Physics steps refresh the crosshair's focus and the look
 * input. Unloading the scene or destroying the object ends it all through ShutDown.
 */
using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Performance;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.GameCamera;

[Singleton]
[PostResolveDependency(typeof(IInputManager), typeof(IQualityManager), typeof(ILoadSceneManager), typeof(IPreferenceManager))]
public sealed class CameraManager : Component, ICameraManager, IPostResolved
{
    /// <summary>
    /// The range is for callers to keep to: SetCameraSensitivity passes its value on unchanged.
    /// </summary>
    public const float MinCameraSensitivityValue = 0.5f, MaxCameraSensitivityValue = 10;

    /// <summary>The longest time by which the camera moves at once, in seconds, so that it does not jump after a long frame.</summary>
    private const float MinDeltaTime = 0.04f;

    /// <summary>Height of the followed player's head above his feet, in metres.</summary>
    private const float Head = 1.8f;

    /// <summary>
    /// The near plane lies at a tenth of the distance to the player, between Nearest and the mode's
    /// own value: 0.05 m up to a distance of 0.5 m, 0.1 m at 1 m, and 0.3 m from 3 m on if the mode
    /// allows that much.
    /// </summary>
    private const float NearShare = 0.1f;
    private const float Nearest = 0.05f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ICameraDummy cameraDummy = null!;
    [Inject] private readonly ICameraBoundsManager cameraBoundsManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IQualityManager qualityManager = null!;

    private readonly Dictionary<string, ICameraBehaviour> initiatedMods = [];
    private readonly TransparencyHandler transparencyHandler = new();
    private CameraEffectHandler cameraEffectHandler = null!;
    private LookInput look = null!;
    private ICameraBehaviour? currentBehaviour;
    /// <summary>
    /// The posture without the shaking of effects. Each move starts from it, so a shake never
    /// builds up in the camera's path.
    /// </summary>
    private CameraPosture currentPosture = new(default, Quaternion.Identity);
    /// <summary>
    /// What the crosshair pointed at in the latest physics step. GetCameraFocus returns it when no
    /// distance is asked for.
    /// </summary>
    private CameraRayResult lastFocus;
    private Routine? cameraRoutine;
    private Vector2 crosshairPosition = new(0.5f);
    /// <summary>
    /// So far in the past that the hit effect counts as over until DoHitEffect is first called.
    /// </summary>
    private double hitEffectStartTime = float.MinValue;

    /// <summary>Distance of the near clip plane, in metres. The plane moves closer while the camera is pushed against the player.</summary>
    private float near = 0.3f;
    /// <summary>
    /// True between PostResolved and ShutDown. The look input and the effect handler don't exist
    /// before that.
    /// </summary>
    private bool isPostResolved;

    /// <summary>
    /// Must be set before PostResolved, which throws without a living camera. Nearly all other
    /// methods use it unchecked through Lens.
    /// </summary>
    public Camera? SceneCamera { get; set; }

    public Transform? FollowTarget { get; private set; }

    /// <summary>
    /// Handed to the transparency handler once, in PostResolved. An object assigned later doesn't
    /// reach it.
    /// </summary>
    public TransparencyProcessInfo TransparancyProcessInfo { get; set; } = new(1.1f) { FadeCurve = Curve.Linear((0, 1), (0.45f, 0)) };

    /// <summary>Layers of the objects that the crosshair can point at.</summary>
    public int FocusLayerMask { get; set; } = Physics.AllLayers;

    /// <summary>How far the crosshair reaches, in metres. With 0 or less, it reaches as far as the camera sees.</summary>
    public float MaxFocusDistance { get; set; } = -1;

    public float DefaultFov { get; set; } = 60;

    public float HitEffectFov { get; set; } = 57;

    public float HitEffectFovDuration { get; set; } = 0.18f;

    public Curve HitEffectFovCurve { get; set; } = Curve.Linear((0, 0), (0.3f, 1), (1, 0));

    private Camera Lens => SceneCamera!;

    public void PostResolved()
    {
        loadSceneManager.AddListener<BeforeUnloadSceneEvent>(OnBeforeUnload, EventContextType.Scene);
        if (!SceneCamera.IsAlive())
            throw new InvalidOperationException("Setup CameraManager cameras");
        cameraEffectHandler = new(Engine.Clock);
        look = context.InjectDependenciesTo(new LookInput(Lens.Transform));
        qualityManager.AddListener<QualityManager.QualityChangeEvent>(OnQuality, EventContextType.Scene);
        Lens.Far = qualityManager.GetMaxFarClipPlane();
        SetUpDummy();
        currentPosture = new(Lens.Transform.Position, Lens.Transform.Rotation);
        cameraDummy.SetPosture(currentPosture);
        // Inactive behaviours count too. Names must be unique, as adding a second one under the
        // same name throws.
        foreach (var behaviour in SceneObject.AllBelow<ICameraBehaviour>(inactiveToo: true))
            initiatedMods.Add(behaviour.GetName(), context.InjectDependenciesTo(behaviour));
        isPostResolved = true;
        transparencyHandler.Init(TransparancyProcessInfo);
        // Without a current mode, the camera wouldn't move. A dictionary promises no order, so
        // call SetMode if it matters which mode comes first.
        if (initiatedMods.Count > 0)
            SetMode(initiatedMods.First().Key);
    }

    /// <summary>
    /// Returns the previous target, so that a caller can put it back later. The materials to fade
    /// are cleared here, so set those of the new target after this call, not before.
    /// </summary>
    public Transform? SetFollowTarget(Transform? targetTransform, bool isInterpolateCameraPosition)
    {
        var before = FollowTarget;
        // Makes the old target opaque while its materials are still known. After they are cleared,
        // nothing here could undo a fade.
        transparencyHandler.SetAlpha(1);
        transparencyHandler.ClearMaterials();
        FollowTarget = targetTransform;
        // Move does nothing without a target, so the old subject would otherwise stay set.
        if (targetTransform is null && SceneCamera.IsAlive())
            SceneCamera.Subject = null;
        currentBehaviour?.SetNewTarget(targetTransform);
        if (isInterpolateCameraPosition)
            currentBehaviour?.StartInterpolation(1);
        return before;
    }

    public void SetFollowTargetBounds(Vector3 center, Vector3 bounds) => currentBehaviour?.SetTargetBounds(center, bounds);

    public void SetMode(string modeName)
    {
        SetMode(modeName, "");
        // The routine may be waiting in the old mode's rhythm, frames or physics steps. A restart
        // makes it wait in that of the new mode. One that isn't running is left alone.
        if (cameraRoutine is { IsRunning: true })
            RunRoutine();
    }

    /// <summary>
    /// An empty name or that of the current mode only changes the configuration. Any other name
    /// must belong to a behaviour found in PostResolved, or the lookup throws. The old behaviour is
    /// deactivated before the new one is activated with the current target, and the new one gets
    /// its configuration last.
    /// </summary>
    public void SetMode(string modeName, string configName)
    {
        if (modeName.Length == 0 || modeName == currentBehaviour?.GetName())
        {
            currentBehaviour?.SetConfig(configName, false);
            return;
        }
        currentBehaviour?.OnDeactivate();
        // Sets the upper limit for the near plane, which Move may then pull closer. Modes other
        // than these two keep the limit of the mode before.
        if (modeName == CameraBehaviourNames.ThirdPersonCameraName)
            Lens.Near = near = 0.3f;
        else if (modeName == CameraBehaviourNames.ThirdPersonCarCameraName)
            Lens.Near = near = 0.1f;
        currentBehaviour = initiatedMods[modeName];
        currentBehaviour.OnActivate(FollowTarget);
        currentBehaviour.SetConfig(configName, true);
    }

    public void SetTargetRotation(Vector3 target, float rotationTime, bool lockCamera) => look.TurnTo(target, rotationTime, lockCamera);

    public void TurnBy(Vector2 angles) => look.TurnBy(angles);

    public float GetMaxRenderDistance() => Lens.Far;

    public void SetConfig(string configName) => currentBehaviour?.SetConfig(configName, false);

    /// <summary>
    /// Only switches the camera component. The routine goes on moving it as long as its scene
    /// object is active.
    /// </summary>
    public void SetCameraState(bool state) => Lens.Enabled = state;

    public Transform? GetFollowTarget() => FollowTarget;

    public ICameraBehaviour? GetCurrentMode() => currentBehaviour;

    public void SetCrosshairPosition(Vector2 normalizedPosition) =>
        crosshairPosition = Vector2.Clamp(normalizedPosition, Vector2.Zero, Vector2.One);

    public Ray GetShootRay() => Lens.ViewportToRay(crosshairPosition);

    public Ray GetRayFromScreenCenter() => Lens.ViewportToRay(new(0.5f));

    public Vector3 GetGameCameraPosition() => Lens.Transform.Position;

    public Vector3 GetGameCameraForward() => Lens.Transform.Forward;

    public Quaternion GetGameCameraRotation() => Lens.Transform.Rotation;

    public Transform GetGameCameraTransform() => Lens.Transform;

    /// <summary>
    /// Uses the mode's limit and not the camera's current near plane, so the size used to look for
    /// obstacles doesn't shrink as the camera gets close. With 0.3 m, a field of view of 60 degrees
    /// and a 16:9 picture, the halves are about 0.17 m high and 0.31 m wide. A picture with no
    /// height counts as one pixel high, to avoid a division by zero.
    /// </summary>
    public void GetNearClipPlaneSize(out float halfWidth, out float halfHeight)
    {
        halfHeight = near * MathF.Tan(Lens.FieldOfView / 2 * Maths.ToRadians);
        halfWidth = halfHeight * Lens.PixelSize.X / Math.Max(1, Lens.PixelSize.Y);
    }

    public Camera CurrentNearCamera() => Lens;

    /// <summary>Returns 0.02 times the height of the camera's sensor, which counts as 24 mm high.</summary>
    public float GetCameraHeight() => 24 * 0.02f;

    public void StartCameraEffect(CameraEffectType effectType, float effectPowerPercent) =>
        cameraEffectHandler.StartCameraEffect(effectType, effectPowerPercent);

    public void StopCameraEffect(CameraEffectType effectType) => cameraEffectHandler.StopCameraEffect(effectType);

    public void SetTransparencyAffectedMaterials(IEnumerable<Material> materials) => transparencyHandler.SetMaterials(materials);

    public void SetClearView(bool isClear) => transparencyHandler.IsViewClear = isClear;

    public Vector3 WorldToViewportPoint(Vector3 point) => Lens.WorldToViewport(point);

    public Vector3 ViewportToScreenPoint(Vector3 point) => Lens.ViewportToScreen(point);

    public Vector3 WorldToScreenPoint(Vector3 point) => Lens.WorldToScreen(point);

    public void SetCameraSensitivity(float value) => look.Sensitivity = value;

    public void SetBowShootingCameraSensitivity(float value) => look.BowSensitivity = value;

    /// <summary>
    /// With 0 or less, this costs no ray but may be as old as the last physics step. A positive
    /// distance casts a new ray at once.
    /// </summary>
    public CameraRayResult GetCameraFocus(float rayDistance) => rayDistance <= 0 ? lastFocus : CastFocus(GetShootRay(), rayDistance);

    public CameraRayResult CastCameraRayByScreenPoint(Vector3 screenPoint) =>
        CastFocus(Lens.ScreenToRay(new(screenPoint.X, screenPoint.Y)), 0);

    public float GetSpeedMultiplier() => currentBehaviour?.GetSpeedMultiplier() ?? 1;

    public bool IsCurrentModeForPlayer() => currentBehaviour?.IsModeForPlayer() ?? false;

    /// <summary>
    /// Z above 0 means in front of the camera. Points on the very edge count as outside, and
    /// neither obstacles nor the far plane are considered.
    /// </summary>
    public bool IsInCameraFrustrum(Vector3 point) => Lens.WorldToViewport(point) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };

    public void ResetCameraToDefaultPosition()
    {
        currentBehaviour?.ResetCameraToDefaultPosition();
        // Applies the behaviour's default posture now instead of on the routine's next pass. The
        // step of 0 lets no time go by.
        Move(0, Vector2.Zero, Quaternion.Identity);
    }

    public float GetCameraSensitivity() => look.Sensitivity;

    public float GetBowAimingCameraSensitivity() => look.BowSensitivity;

    public void DoHitEffect() => hitEffectStartTime = Engine.Clock.Time;

    protected override void OnStart()
    {
        // PostResolved must have run by now, as nothing else starts the first routine.
        if (isPostResolved)
            RunRoutine();
    }

    protected override void OnPhysicsStep()
    {
        if (!isPostResolved)
            return;
        lastFocus = CastFocus(GetShootRay(), 0);
        look.Advance(Engine.Clock.Delta);
    }

    protected override void OnDestroyed()
    {
        // The manager is null if the object is destroyed before its dependencies were injected.
        qualityManager?.RemoveListener<QualityManager.QualityChangeEvent>(OnQuality, EventContextType.Scene);
        ShutDown();
        FollowTarget = null;
    }

    private void RunRoutine()
    {
        // Two routines at once would move the camera twice per pass.
        cameraRoutine?.Stop();
        cameraRoutine = StartRoutine(MoveForEver());
    }

    private IEnumerator MoveForEver()
    {
        while (true)
        {
            // Asked anew on each pass, since the mode can change meanwhile. A behaviour that works
            // in the physics loop must move with the physics steps and count their length, not
            // that of a frame.
            var inPhysics = currentBehaviour?.GetLoop() == UpdateLoop.PhysicsLoop;
            yield return inPhysics ? Wait.PhysicsStep : null;
            var seconds = inPhysics ? GameClock.PhysicsStep * Engine.Clock.Scale : Engine.Clock.Delta;
            // Taken even if the pass is skipped below, so angles that arrive during a pause are
            // dropped.
            var angles = look.TakeAngles();
            // Seconds are 0 while the game's time stands still.
            if (seconds <= 0 || currentBehaviour is null || FollowTarget is null || !Lens.SceneObject.Active)
                continue;
            cameraEffectHandler.GetCameraParameters(out var additionalRotation, out _);
            var step = Math.Min(MinDeltaTime, seconds);
            // Angles from the look input go before the stick. They become a speed that gives the
            // same angles again when multiplied by the step and the mode's multiplier: 2 degrees
            // in 0.02 s are 100 degrees per second. Dividing by the limited step, not by the real
            // time, keeps the whole turn after a long frame.
            if (angles == default)
                Move(step, look.Current, additionalRotation);
            else
                Move(step, angles / (step * GetSpeedMultiplier()), additionalRotation, isRawInput: true);
        }
    }

    /// <param name="isRawInput">Whether the input is a speed of turning. Otherwise, it is the push of a stick.</param>
    private void Move(float step, Vector2 turning, Quaternion additionalRotation, bool isRawInput = false)
    {
        if (FollowTarget is null)
            return;
        // The field of view, window size or near plane may have changed since the last move, and
        // the behaviour needs the dummy to match them when it looks for obstacles.
        SetUpDummy();
        if (currentBehaviour?.ProceedCameraPosture(FollowTarget, currentPosture, turning, step, isRawInput) is not { } posture)
            return;
        currentPosture = posture;
        // Keeps the corrected position, so the next move starts within the bounds.
        if (cameraBoundsManager.BorderPosition(posture.position, out var nearest))
            currentPosture.position = nearest;
        Lens.Transform.SetPose(currentPosture.position, currentPosture.rotation * additionalRotation);
        Lens.Subject = FollowTarget.Position + Vector3.UnitY;
        // Share of the hit effect that has passed, which stays at 1 once it is over. With the
        // default values, the view narrows from 60 to 57 degrees within 0.054 s, is back at 58.5
        // after 0.117 s and at 60 after 0.18 s.
        var effect = Math.Clamp((float)(Engine.Clock.Time - hitEffectStartTime) / HitEffectFovDuration, 0, 1);
        Lens.FieldOfView = Maths.Lerp(DefaultFov, HitEffectFov, HitEffectFovCurve.At(effect));
        // Picks the point nearest to the camera on the line from the target's feet to his head.
        // From 3 m up and 2 m aside, that is the head at 1.8 m, about 2.3 m away. The distance to
        // the feet alone would be too long for a camera close to the head.
        var above = Math.Clamp(Lens.Transform.Position.Y - FollowTarget.Position.Y, 0, Head);
        var away = Vector3.Distance(Lens.Transform.Position, FollowTarget.Position + Vector3.UnitY * above);
        // In a corner, the camera is pushed against the player's head. A closer near plane keeps it from seeing through the wall.
        Lens.Near = Math.Clamp(away * NearShare, Nearest, near);
        transparencyHandler.Process(away, step);
    }

    private void SetUpDummy()
    {
        GetNearClipPlaneSize(out var halfWidth, out var halfHeight);
        cameraDummy.ChangeNearPlaneOffset(near);
        cameraDummy.ChangeSize(halfWidth, halfHeight);
    }

    private CameraRayResult CastFocus(Ray ray, float distance)
    {
        // Falls back to MaxFocusDistance, or to the far plane if that isn't positive either.
        if (distance <= 0)
            distance = MaxFocusDistance > 0 ? MaxFocusDistance : Lens.Far;
        return Engine.Physics.Raycast(ray.Origin, ray.Direction, out var hit, distance, FocusLayerMask)
            ? new(true, Engine.Clock.SinceSceneLoaded, hit.Collider, hit, HittedLayer: hit.Collider.SceneObject.Layer)
            : new(false, Engine.Clock.SinceSceneLoaded, null, default);
    }

    private void OnQuality(QualityManager.QualityChangeEventParameters parameters) => Lens.Far = qualityManager.GetMaxFarClipPlane();

    private void OnBeforeUnload(SceneEventParametrs parameters) => ShutDown();

    private void ShutDown()
    {
        // Both the unloading of the scene and the destruction of this object lead here, so the
        // second call must do nothing.
        if (!isPostResolved)
            return;
        isPostResolved = false;
        look.Dispose();
        loadSceneManager.RemoveListener<BeforeUnloadSceneEvent>(OnBeforeUnload, EventContextType.Scene);
        cameraRoutine?.Stop();
        currentBehaviour?.OnDeactivate();
        currentBehaviour = null;
    }
}
