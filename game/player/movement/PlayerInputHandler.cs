using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Turns what the player presses into steps, jumps, dashes and sprints of the local avatar.</summary>
/// <param name="player">The local avatar.</param>
/// <param name="groundLayerMask">The layers that can be stood on.</param>
public sealed class PlayerInputHandler(NetworkPlayer player, int groundLayerMask, PlayerMovementConstants constants) : IPostInject
{
    /// <summary>Metres a second, upwards.</summary>
    private const float JumpSpeed = 6;

    /// <summary>Seconds without ground, as over a step, that do not yet look like a fall.</summary>
    private const float ShortestFall = 0.15f;

    /// <summary>Metres a second, for each second after a leap.</summary>
    private const float LossOfMomentum = 8;

    /// <summary>Metres a second that one leap hands on to the next, at most.</summary>
    private const float RunningPace = 5;

    [Inject] private readonly IInputManager inputManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IGPUDrawer grass = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;

    private readonly GameClock clock = player.Engine.Clock;
    private readonly Physics physics = player.Engine.Physics;
    private readonly Body body = player.GetRigidbody();
    private readonly DashCharges dashes = new(constants);
    private readonly List<(InputType Type, Action<float> Callback)> subscriptions = [];

    /// <summary>Metres from the middle of the round feet to their side.</summary>
    private readonly float foot = player.SceneObject.Get<CapsuleCollider>()!.Radius;

    private TerrainPreloader preloader = null!;
    private float xInput;
    private float yInput;
    private float jumpInput;
    private float playerForwardAmount;
    private float playerForwardSpeed;
    private float additionalAirControlVelocityAmount;
    private float additionalAirControlSpeed;
    private bool isInJumping;
    private bool applyJumpVelocity;
    private bool isSprintHold;
    private bool isCanSprint;
    private bool isNeedDashing;
    private bool dashChanged;
    private bool isDashDue;
    private float lastJumpTime = float.MinValue;
    private float lastGroundTime;
    private float stickSpeed;
    private bool isComingDown;
    private float momentum;
    private Vector3? externalLookDirection;
    private Vector3 normal = Vector3.UnitY;

    /// <summary>A blow is being struck.</summary>
    public bool IsInAttack => constants.isAttacking;

    /// <summary>0 stands, 1 runs, 1.5 sprints.</summary>
    public float MovementSpeed => playerForwardAmount;

    public bool IsDashing => player.Animator.CurrentState(AvatarAnimation.BaseLayer).Tag == AvatarAnimation.DashTag;

    public bool OnGround { get; private set; }

    public bool HasInput => MathF.Abs(xInput) > 1e-4f || MathF.Abs(yInput) > 1e-4f;

    public void PostInject()
    {
        preloader = new(player, terrainManager, grass, loadingUIController, playerManager);
        constants.playerForwardDirection = player.Transform.Forward;
        Subscribe(InputType.HorizontalMove, value => xInput = value);
        Subscribe(InputType.VerticalMove, value => yInput = value);
        Subscribe(InputType.Jump, value => jumpInput = value);
        Subscribe(InputType.Sprint, OnSprint);
        Subscribe(InputType.SwitchWeapon, value =>
        {
            if (value > 0.5f)
                inventoryManager.SwitchWeaponTab();
        });
    }

    /// <summary>Lets go of the controls.</summary>
    public void Dispose()
    {
        foreach (var (type, callback) in subscriptions)
            inputManager.UnsubscribeFromInputEvent(type, callback);
        subscriptions.Clear();
    }

    /// <summary>A direction to face while the player does not walk, such as that of a tree he chops.</summary>
    public void SetExternalLookDirection(Vector3 direction)
    {
        direction = Maths.Normal(Maths.Flat(direction));
        if (direction != Vector3.Zero)
            externalLookDirection = direction;
    }

    public bool IsTerrainLoaded(Vector3 position) => preloader.IsTerrainLoaded(position);

    /// <summary>One physics step.</summary>
    public void PerformUpdate()
    {
        var velocity = player.CurrentAnimatorVelocity * playerStatsManager.GetStatValue(PlayerStatType.MovementSpeed) + player.StepUp;
        if (constants.isAttacking)
            EndRun();
        else if (!player.IsSleeping)
            ApplyMovementInput(ref velocity);
        if (IsTerrainLoaded(player.Transform.Position))
            CheckGround();
        if (applyJumpVelocity)
            body.Velocity = velocity;
        applyJumpVelocity = false;
        body.Velocity = OnGround ? Walk(velocity) : Fly();
        player.Animator.SetBool(AvatarAnimation.InAir, isInJumping || (!OnGround && clock.Time - lastGroundTime > ShortestFall));
    }

    /// <summary>One physics step of a dead body.</summary>
    public void FallOrLie()
    {
        isInJumping = false;
        CheckGround();
        body.Velocity = new(0, OnGround ? stickSpeed : Fly().Y, 0);
    }

    private void Subscribe(InputType type, Action<float> callback) => subscriptions.Add((type, inputManager.SubscribeToInputEvent(type, callback)));

    private void OnSprint(float value)
    {
        dashChanged = true;
        isSprintHold = value > 0.5f;
        // Who taps during a blow is out of the way as soon as it is struck.
        isDashDue |= isSprintHold && constants.isAttacking;
        isCanSprint &= isSprintHold;
    }

    /// <summary>Input waits for the end of a blow, but the legs don't run on until then.</summary>
    private void EndRun()
    {
        playerForwardAmount = Maths.SmoothDamp(
            playerForwardAmount, 0, ref playerForwardSpeed, constants.PlayerForwardAmountSmoothTime, clock.Delta);
        player.ApplyMoveInputs(playerForwardAmount, false);
    }

    private void ApplyMovementInput(ref Vector3 velocity)
    {
        var looksElsewhere = externalLookDirection is not null && !HasInput;
        var flat = looksElsewhere ? externalLookDirection!.Value : Maths.Normal(Maths.Flat(cameraManager.GetGameCameraForward()));
        var right = Vector3.Cross(Vector3.UnitY, flat);
        var moveDirection = Maths.Normal(flat * yInput + right * xInput);
        playerForwardAmount = Maths.SmoothDamp(
            playerForwardAmount, moveDirection.Length(), ref playerForwardSpeed, constants.PlayerForwardAmountSmoothTime, clock.Delta);
        TurnTowards(looksElsewhere ? flat : moveDirection);
        if (IsJumpAllowed())
            Jump(ref velocity);
        HandleDash();
        HandleSprint();
        if (constants.playerForwardDirection.LengthSquared() > 0.01f)
            player.Transform.Rotation = Maths.Look(constants.playerForwardDirection);
        if (HasInput)
            externalLookDirection = null;
        player.ApplyMoveInputs(playerForwardAmount, isNeedDashing);
    }

    private void TurnTowards(Vector3 direction)
    {
        if (direction == Vector3.Zero)
            return;
        var facing = constants.playerForwardDirection;
        var angle = Maths.SignedAngle(facing, direction, Vector3.UnitY);
        var most = constants.PlayerRotationSpeed * clock.Delta * Maths.ToDegrees;
        constants.playerForwardDirection = Vector3.Transform(facing, Maths.Yaw(Math.Clamp(angle, -most, most)));
    }

    private bool IsJumpAllowed() =>
        jumpInput > 0.5f && !isInJumping && OnGround && clock.Time - lastJumpTime > constants.JumpDelay
        && playerManager.IsEnoughStaminaForAction(StaminaAction.Jump) && !IsDashing;

    private void Jump(ref Vector3 velocity)
    {
        // Legs that have just landed have no pace of their own yet.
        var pace = Math.Min(momentum, RunningPace);
        if (pace > Maths.Flat(velocity).Length())
            velocity = constants.playerForwardDirection * pace;
        velocity.Y = JumpSpeed;
        lastJumpTime = clock.Time;
        (applyJumpVelocity, OnGround, isInJumping) = (true, false, true);
        playerManager.UseStaminaForAction(StaminaAction.Jump, 1);
    }

    private void HandleDash()
    {
        var isDashing = IsDashing;
        if (isNeedDashing && isDashing)
            // Who keeps the button down after a dash goes on sprinting.
            (isNeedDashing, isCanSprint) = (false, true);
        if (dashes.IsReady && !isDashing && dashChanged && !isNeedDashing && (isSprintHold || isDashDue) && OnGround
            && playerManager.IsEnoughStaminaForAction(StaminaAction.Dash))
        {
            playerManager.UseStaminaForAction(StaminaAction.Dash, 1);
            isNeedDashing = true;
            dashes.Use(clock.Time);
        }
        dashes.Recover(clock.Time);
        dashChanged = isDashDue = false;
    }

    private void HandleSprint()
    {
        // Who has run out of breath and keeps the button down sprints again when all of it is back.
        isCanSprint |= isSprintHold && player.PlayerStamina.GetStamina() >= player.PlayerStamina.GetMaxStamina();
        isCanSprint &= playerManager.IsEnoughStaminaForAction(StaminaAction.Sprint);
        if (!isCanSprint || !isSprintHold || !HasInput)
            return;
        playerManager.UseStaminaForAction(StaminaAction.Sprint, clock.Delta);
        playerForwardAmount = 1.5f;
    }

    private void CheckGround()
    {
        isComingDown |= !OnGround;
        (OnGround, normal) = (false, Vector3.UnitY);
        var feet = player.Transform.Position;
        var origin = feet + Vector3.UnitY * constants.OnGroundStickThreshold;
        stickSpeed = 0;
        if (!physics.Raycast(origin, -Vector3.UnitY, out var hit, constants.MaxCheckDistanceToGround, groundLayerMask))
            return;
        if (clock.Time - lastJumpTime > constants.JumpDelay)
            isInJumping = false;
        normal = hit.Normal;
        OnGround = hit.Distance - constants.OnGroundStickThreshold < constants.StickGroundOffsetY && !isInJumping;
        if (!isInJumping && Maths.Angle(normal, Vector3.UnitY) <= constants.BigSlopeDetectionAngle && hit.Distance < constants.MaxDistanceToStickToGround)
        {
            OnGround = true;
            // As a speed rather than a step of its own, or the body would be seen to jerk.
            // Round feet touch a slope beside their middle: pulled down onto it, they would slide.
            var rise = foot * (1 / normal.Y - 1);
            var gap = hit.Point.Y + rise + constants.StickGroundOffsetY - feet.Y;
            stickSpeed = gap * constants.StickToGroundPower;
            // Who falls goes on falling until his feet are down.
            if (isComingDown &= gap < -0.02f)
                stickSpeed = Math.Max(Math.Min(stickSpeed, body.Velocity.Y), gap / clock.Delta);
        }
        if (OnGround)
            lastGroundTime = clock.Time;
    }

    private Vector3 Walk(Vector3 velocity)
    {
        (additionalAirControlVelocityAmount, additionalAirControlSpeed) = (0, 0);
        if (isInJumping)
            return velocity;
        // The legs take a moment to run again after a leap; the body doesn't stop for that.
        momentum = HasInput ? momentum - LossOfMomentum * clock.Delta : 0;
        if (momentum > velocity.Length())
            velocity = constants.playerForwardDirection * momentum;
        return Maths.OnPlane(velocity, normal) + Vector3.UnitY * stickSpeed;
    }

    private Vector3 Fly()
    {
        momentum = Maths.Flat(body.Velocity).Length();
        var facing = constants.playerForwardDirection;
        if (!isInJumping && clock.Time - lastGroundTime > constants.PlayerAirControlAdditionalEnableTime)
            additionalAirControlVelocityAmount = Maths.SmoothDamp(
                additionalAirControlVelocityAmount, constants.PlayerAirControlSpeed * playerForwardAmount,
                ref additionalAirControlSpeed, constants.PlayerAirControlAdditionalSmoothTime, clock.Delta);
        var push = physics.Gravity * (isInJumping ? constants.Heaviness : 1) + facing * (constants.PlayerAirControlSpeed * playerForwardAmount);
        return Maths.Shorten(
            body.Velocity + push * clock.Delta + facing * additionalAirControlVelocityAmount, constants.PlayerMaxAirVelocity);
    }
}
