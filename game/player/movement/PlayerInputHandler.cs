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

/// <summary>Turns the player's input into walking, jumps, dashes and sprints of his avatar.</summary>
/// <param name="player">The local avatar.</param>
/// <param name="groundLayerMask">The layers on which a player can stand.</param>
public sealed class PlayerInputHandler(NetworkPlayer player, int groundLayerMask, PlayerMovementConstants constants) : IPostInject
{
    /// <summary>Upward speed at the start of a jump, in metres a second.</summary>
    private const float JumpSpeed = 6;

    /// <summary>How fast the momentum of a jump fades after the landing, in metres a second per second.</summary>
    private const float LossOfMomentum = 8;

    /// <summary>The highest speed that a jump can take over from the one before, in metres a second.</summary>
    private const float RunningPace = 5;

    /// <summary>The avatar's pace while he sprints, where 1 runs.</summary>
    private const float SprintingPace = 1.5f;

    [Inject] private readonly IInputManager inputManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IGPUDrawer grass = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;

    private readonly GameClock clock = player.Engine.Clock;
    private readonly Body body = player.GetRigidbody();
    private readonly PlayerFeet feet = new(player, groundLayerMask, constants);
    private Sprinting sprinting = null!;
    private TerrainPreloader preloader = null!;
    private float xInput;
    private float yInput;
    private float jumpInput;
    private float playerForwardSpeed;
    private float additionalAirControlVelocityAmount;
    private float additionalAirControlSpeed;

    /// <summary>Horizontal speed of the last jump or fall in metres a second, which fades after the landing.</summary>
    private float momentum;

    private Vector3? externalLookDirection;

    public bool IsInAttack => constants.isAttacking;

    /// <summary>The avatar's pace: 0 stands, 1 runs, 1.5 sprints.</summary>
    public float MovementSpeed { get; private set; }

    public bool IsDashing => sprinting.IsDashing;

    public bool OnGround => feet.OnGround;

    /// <inheritdoc cref="TerrainPreloader.KeepsLoading"/>
    public bool KeepsLoading
    {
        set => preloader.KeepsLoading = value;
    }

    public bool HasInput => MathF.Abs(xInput) > 1e-4f || MathF.Abs(yInput) > 1e-4f;

    public void PostInject()
    {
        preloader = new(player, terrainManager, grass, loadingUIController, playerManager);
        sprinting = new(player, playerManager, constants);
        constants.playerForwardDirection = player.Transform.Forward;
        inputManager.SubscribeToInputEvent(InputType.HorizontalMove, value => xInput = value);
        inputManager.SubscribeToInputEvent(InputType.VerticalMove, value => yInput = value);
        inputManager.SubscribeToInputEvent(InputType.Jump, value => jumpInput = value);
        inputManager.SubscribeToInputEvent(InputType.Sprint, sprinting.Press);
        inputManager.SubscribeToInputEvent(InputType.SwitchWeapon, value =>
        {
            if (value > 0.5f)
                inventoryManager.SwitchWeaponTab();
        });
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
            ApplyMovementInput(velocity);
        if (IsTerrainLoaded(player.Transform.Position))
            feet.Check();
        body.Velocity = OnGround ? Walk(velocity) : Fly();
        // Otherwise, the figure would go on chopping in the air. A player who chooses a tree just before he lands may begin, though.
        if (feet.IsInAir && !player.Animator.GetBool(AvatarAnimation.InAir))
        {
            player.InterruptCollectState();
            player.PetEndInteract();
        }
        player.Animator.SetBool(AvatarAnimation.InAir, feet.IsInAir);
    }

    /// <summary>Called in each physics step while the player is dead. The body falls, or lies on the ground.</summary>
    public void FallOrLie()
    {
        feet.BreakOffJump();
        feet.Check();
        body.Velocity = new(0, OnGround ? feet.StickSpeed : Fly().Y, 0);
    }

    /// <summary>Lets the avatar come to a halt during an attack. Movement input is ignored until the attack ends.</summary>
    private void EndRun()
    {
        ApproachPace(0);
        player.ApplyMoveInputs(MovementSpeed, false);
    }

    private void ApproachPace(float wanted) => MovementSpeed =
        Maths.SmoothDamp(MovementSpeed, wanted, ref playerForwardSpeed, constants.PlayerForwardAmountSmoothTime, clock.Delta);

    /// <param name="velocity">Velocity of the walk animation.</param>
    private void ApplyMovementInput(Vector3 velocity)
    {
        var looksElsewhere = externalLookDirection is not null && !HasInput;
        var flat = looksElsewhere ? externalLookDirection!.Value : Maths.Normal(Maths.Flat(cameraManager.GetGameCameraForward()));
        var right = Vector3.Cross(Vector3.UnitY, flat);
        var moveDirection = Maths.Normal(flat * yInput + right * xInput);
        ApproachPace(moveDirection.Length());
        constants.TurnTowards(looksElsewhere ? flat : moveDirection, clock.Delta);
        if (jumpInput > 0.5f && feet.CanJump && playerManager.IsEnoughStaminaForAction(StaminaAction.Jump) && !IsDashing)
            Jump(velocity);
        sprinting.UpdateDash(OnGround);
        if (sprinting.UpdateSprint(HasInput))
            MovementSpeed = SprintingPace;
        if (constants.playerForwardDirection.LengthSquared() > 0.01f)
            player.Transform.Rotation = Maths.Look(constants.playerForwardDirection);
        if (HasInput)
            externalLookDirection = null;
        player.ApplyMoveInputs(MovementSpeed, sprinting.BeginsDash);
    }

    private void Jump(Vector3 velocity)
    {
        // Right after a landing, the animation has no speed yet: take over that of the last jump.
        var pace = Math.Min(momentum, RunningPace);
        if (pace > Maths.Flat(velocity).Length())
            velocity = constants.playerForwardDirection * pace;
        body.Velocity = velocity with { Y = JumpSpeed };
        feet.Jump();
        playerManager.UseStaminaForAction(StaminaAction.Jump, 1);
    }

    private Vector3 Walk(Vector3 velocity)
    {
        (additionalAirControlVelocityAmount, additionalAirControlSpeed) = (0, 0);
        // After a landing, the run animation needs a moment to start. Until then, the momentum of the jump moves the body.
        momentum = HasInput ? momentum - LossOfMomentum * clock.Delta : 0;
        if (momentum > velocity.Length())
            velocity = constants.playerForwardDirection * momentum;
        return feet.Follow(velocity, HasInput ? Maths.Normal(Maths.Flat(velocity)) : Vector3.Zero);
    }

    private Vector3 Fly()
    {
        momentum = Maths.Flat(body.Velocity).Length();
        var facing = constants.playerForwardDirection;
        if (!feet.IsJumping && feet.SinceGround > constants.PlayerAirControlAdditionalEnableTime)
            additionalAirControlVelocityAmount = Maths.SmoothDamp(
                additionalAirControlVelocityAmount, constants.PlayerAirControlSpeed * MovementSpeed,
                ref additionalAirControlSpeed, constants.PlayerAirControlAdditionalSmoothTime, clock.Delta);
        var push = player.Engine.Physics.Gravity * (feet.IsJumping ? constants.Heaviness : 1)
            + facing * (constants.PlayerAirControlSpeed * MovementSpeed);
        return Maths.Shorten(
            body.Velocity + push * clock.Delta + facing * additionalAirControlVelocityAmount, constants.PlayerMaxAirVelocity);
    }
}
