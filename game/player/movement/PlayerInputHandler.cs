using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Turns the player's input into walking, jumps, dashes and sprints of his avatar.</summary>
/// <param name="player">The local avatar.</param>
/// <param name="groundLayerMask">The layers on which a player can stand.</param>
public sealed class PlayerInputHandler(NetworkPlayer player, int groundLayerMask, PlayerMovementConstants constants) : IPostInject
{
    /// <summary>Upward speed at the start of a jump, in metres a second.</summary>
    private const float JumpSpeed = 6;

    /// <summary>Seconds without ground, as on a stair, that don't count as a fall yet.</summary>
    private const float ShortestFall = 0.15f;

    /// <summary>How fast the momentum of a jump fades after the landing, in metres a second per second.</summary>
    private const float LossOfMomentum = 8;

    /// <summary>The highest speed that a jump can take over from the one before, in metres a second.</summary>
    private const float RunningPace = 5;

    /// <summary>The highest step that a player climbs without a jump, in metres: a floor on ground that slopes a little.</summary>
    private const float HighestStep = 0.4f;

    /// <summary>How far before the feet a step is found, in metres.</summary>
    private const float StepSearch = 0.05f;

    /// <summary>The fastest fall in which feet that touch an edge stand on it, in metres a second. A faster body falls past.</summary>
    private const float FastestStand = 1;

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

    /// <summary>Radius of the avatar's round feet, in metres.</summary>
    private readonly float foot = player.SceneObject.Get<CapsuleCollider>()!.Radius;

    /// <summary>The layers of everything that can carry the player: the ground, and the default layer of stumps and boulders.</summary>
    private readonly int firmLayerMask = groundLayerMask | player.Engine.Layers.Mask(Layers.Default);

    /// <summary>What the feet touch. Kept, so that steps allocate nothing.</summary>
    private readonly List<Collider> touched = [];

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
    private double lastJumpTime = float.MinValue;
    private double lastGroundTime;
    private float stickSpeed;
    private bool isComingDown;
    private float momentum;
    private Vector3? externalLookDirection;
    private Vector3 normal = Vector3.UnitY;

    public bool IsInAttack => constants.isAttacking;

    /// <summary>The avatar's pace: 0 stands, 1 runs, 1.5 sprints.</summary>
    public float MovementSpeed => playerForwardAmount;

    public bool IsDashing => player.Animator.CurrentState(AvatarAnimation.BaseLayer).Tag == AvatarAnimation.DashTag;

    public bool OnGround { get; private set; }

    /// <inheritdoc cref="TerrainPreloader.KeepsLoading"/>
    public bool KeepsLoading
    {
        set => preloader.KeepsLoading = value;
    }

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

    /// <summary>Ends all subscriptions to input.</summary>
    public void Dispose()
    {
        foreach (var (type, callback) in subscriptions)
            inputManager.UnsubscribeFromInputEvent(type, callback);
        subscriptions.Clear();
    }

    /// <summary>Sets a direction to face while the player doesn't walk, such as that of a tree he chops.</summary>
    public void SetExternalLookDirection(Vector3 direction)
    {
        direction = Maths.Normal(Maths.Flat(direction));
        if (direction != Vector3.Zero)
            externalLookDirection = direction;
    }

    public bool IsTerrainLoaded(Vector3 position) => preloader.IsTerrainLoaded(position);

    /// <summary>Called in each physics step.</summary>
    public void PerformUpdate()
    {
        var velocity =
            player.CurrentAnimatorVelocity * playerStatsManager.GetStatValue(PlayerStatType.MovementSpeed) + player.ApproachVelocity;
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
        var isInAir = isInJumping || (!OnGround && clock.Time - lastGroundTime > ShortestFall);
        player.Animator.SetBool(AvatarAnimation.InAir, isInAir);
        if (!isInAir)
            return;
        // Otherwise, the figure would go on chopping in the air.
        player.InterruptCollectState();
        player.PetEndInteract();
    }

    /// <summary>Called in each physics step while the player is dead. The body falls, or lies on the ground.</summary>
    public void FallOrLie()
    {
        isInJumping = false;
        CheckGround();
        body.Velocity = new(0, OnGround ? stickSpeed : Fly().Y, 0);
    }

    private void Subscribe(InputType type, Action<float> callback) =>
        subscriptions.Add((type, inputManager.SubscribeToInputEvent(type, callback)));

    private void OnSprint(float value)
    {
        dashChanged = true;
        isSprintHold = value > 0.5f;
        // A press during an attack starts a dash as soon as the attack ends.
        isDashDue |= isSprintHold && constants.isAttacking;
        isCanSprint &= isSprintHold;
    }

    /// <summary>Lets the avatar come to a halt during an attack. Movement input is ignored until the attack ends.</summary>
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
        constants.TurnTowards(looksElsewhere ? flat : moveDirection, clock.Delta);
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

    private bool IsJumpAllowed() =>
        jumpInput > 0.5f && !isInJumping && OnGround && clock.Time - lastJumpTime > constants.JumpDelay
        && playerManager.IsEnoughStaminaForAction(StaminaAction.Jump) && !IsDashing;

    private void Jump(ref Vector3 velocity)
    {
        // Right after a landing, the animation has no speed yet: take over that of the last jump.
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
            // A player who keeps the button pressed after a dash goes on sprinting.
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
        // A player who ran out of stamina and keeps the button pressed sprints again once it is full.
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
        (OnGround, normal, stickSpeed) = (false, Vector3.UnitY, 0);
        var hasGround = FindGround(player.Transform.Position + Vector3.UnitY * constants.OnGroundStickThreshold, out var ground);
        if (!hasGround && !IsOnEdge())
            return;
        if (clock.Time - lastJumpTime > constants.JumpDelay)
            isInJumping = false;
        if (hasGround)
            StickTo(ground);
        else
            (OnGround, stickSpeed) = (!isInJumping, Math.Min(body.Velocity.Y, 0));
        if (OnGround)
            lastGroundTime = clock.Time;
    }

    /// <param name="ground">The ground below the middle of the body.</param>
    private void StickTo(in RayHit ground)
    {
        normal = ground.Normal;
        OnGround = ground.Distance - constants.OnGroundStickThreshold < constants.StickGroundOffsetY && !isInJumping;
        if (isInJumping || Maths.Angle(normal, Vector3.UnitY) > constants.BigSlopeDetectionAngle
            || ground.Distance >= constants.MaxDistanceToStickToGround)
            return;
        OnGround = true;
        // Round feet touch a slope beside their middle. If the middle were pulled down onto the slope, the body would slide.
        var height = ground.Point.Y + foot * (1 / normal.Y - 1);
        // Just below the upper end of stairs, the feet already touch the floor there.
        var above = ground.Point + Vector3.UnitY * ground.Distance;
        if (FindGround(above + (Vector3.UnitY - Maths.Flat(normal)) * foot, out var uphill)
            && uphill.Normal.Y > normal.Y && uphill.Point.Y < height)
            (height, normal) = (uphill.Point.Y, uphill.Normal);
        // The body is pulled to the ground by a speed, as it would visibly jerk if it were moved there at once.
        var gap = height + constants.StickGroundOffsetY - player.Transform.Position.Y;
        stickSpeed = gap * constants.StickToGroundPower;
        // After a fall, keep the falling speed until the feet are on the ground.
        if (isComingDown &= gap < -0.02f)
            stickSpeed = Math.Max(Math.Min(stickSpeed, body.Velocity.Y), gap / clock.Delta);
    }

    /// <summary>
    /// Whether the round feet stand on an edge, a stump or a boulder. Needed where a ray finds no ground below their middle.
    /// </summary>
    private bool IsOnEdge()
    {
        if (body.Velocity.Y < -FastestStand)
            return false;
        // The sphere is narrower than the feet, as they also touch walls.
        physics.OverlapSphere(player.Transform.Position + Vector3.UnitY * (foot / 2), foot * 0.8f, touched, firmLayerMask);
        foreach (var thing in touched)
            if (thing.SceneObject.Get<Body>() is null)
                return true;
        return false;
    }

    private bool FindGround(Vector3 origin, out RayHit hit) =>
        physics.Raycast(origin, -Vector3.UnitY, out hit, constants.MaxCheckDistanceToGround, groundLayerMask);

    private Vector3 Walk(Vector3 velocity)
    {
        (additionalAirControlVelocityAmount, additionalAirControlSpeed) = (0, 0);
        if (isInJumping)
            return velocity;
        // After a landing, the run animation needs a moment to start. Until then, the momentum of the jump moves the body.
        momentum = HasInput ? momentum - LossOfMomentum * clock.Delta : 0;
        if (momentum > velocity.Length())
            velocity = constants.playerForwardDirection * momentum;
        var step = StepBefore(velocity);
        return Maths.OnPlane(velocity, normal) + Vector3.UnitY * (step > 0 ? step * constants.StickToGroundPower : stickSpeed);
    }

    /// <summary>Returns the height of the step that the player walks against, in metres. 0 if there is none.</summary>
    private float StepBefore(Vector3 velocity)
    {
        var way = HasInput ? Maths.Normal(Maths.Flat(velocity)) : Vector3.Zero;
        if (way == Vector3.Zero)
            return 0;
        var (ahead, over) = (foot + StepSearch, player.Transform.Position + Vector3.UnitY * HighestStep);
        // Only floors and stairs are steps: nobody wants to walk into a campfire, or onto his bed.
        if (!physics.Raycast(over + way * ahead, -Vector3.UnitY, out var top, HighestStep, groundLayerMask) || top.Normal.Y < 0.99f
            || top.Collider.SceneObject.GetAbove<AnchoredBuilding>() is not ({ Plan.IsRealFloor: true } or { PartType: PartType.Stair })
            || physics.Raycast(over, way, out _, ahead, groundLayerMask))
            return 0;
        // At the end of a slope, the ground ahead is no higher than the slope would be there.
        var height = HighestStep - top.Distance;
        return height > -Vector3.Dot(way, normal) / normal.Y * ahead ? height : 0;
    }

    private Vector3 Fly()
    {
        momentum = Maths.Flat(body.Velocity).Length();
        var facing = constants.playerForwardDirection;
        if (!isInJumping && clock.Time - lastGroundTime > constants.PlayerAirControlAdditionalEnableTime)
            additionalAirControlVelocityAmount = Maths.SmoothDamp(
                additionalAirControlVelocityAmount, constants.PlayerAirControlSpeed * playerForwardAmount,
                ref additionalAirControlSpeed, constants.PlayerAirControlAdditionalSmoothTime, clock.Delta);
        var push = physics.Gravity * (isInJumping ? constants.Heaviness : 1)
            + facing * (constants.PlayerAirControlSpeed * playerForwardAmount);
        return Maths.Shorten(
            body.Velocity + push * clock.Delta + facing * additionalAirControlVelocityAmount, constants.PlayerMaxAirVelocity);
    }
}
