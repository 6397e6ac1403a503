using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Turns the local player's attack input into a combo of three attacks. After each attack, a press within a short gap starts the next one.
/// The first attack leaps at the nearest target, unless the weapon shoots.
/// </summary>
public sealed class PlayerAttackHandler(
    NetworkPlayer player, AvatarCombat combat, PlayerMovementConstants movementConstants, PlayerAttackConstants attackConstants,
    IPlayerWeaponHandler weaponHandler) : IPostInject
{
    private const float MaxGapDuration = 1;
    private const float TargetSearchRadius = 5;

    /// <summary>How far the ground may rise or fall in one physics step of a leap, in metres. The player follows it that far.</summary>
    private const float HighestRise = 0.5f;

    /// <summary>How far a player who jumps can sink in one physics step of a leap, in metres. More would be a jerk.</summary>
    private const float FastestFall = 0.25f;

    /// <summary>No jump takes the feet further above the ground, in metres.</summary>
    private const float HighestJump = 1.5f;

    /// <summary>How near to a target that is much lower or higher a leap ends, in metres along the ground.</summary>
    private const float LeastDistance = 0.7f;

    /// <summary>Height of the player's body, in metres. His head may touch a ceiling.</summary>
    private const float Height = 1.8f;

    /// <summary>Half the width of the player's body, in metres.</summary>
    private const float HalfWidth = 0.3f;

    /// <summary>
    /// Seconds for which the player draws back. A weapon that already touches the target hits it only after that, or the blow would be
    /// felt and heard before it is seen.
    /// </summary>
    private const float DrawBack = 0.13f;

    /// <summary>Seconds after which the weapon has swung through. It returns slowly then, and no longer hits what it touches.</summary>
    private const float SwungThrough = 0.35f;

    /// <summary>Seconds after which an attack ends even if its animation never reaches the gap.</summary>
    private const float LongestBlow = 3;

    [Inject] private readonly IInputManager inputManager = null!;
    [Inject] private readonly IList<IHittableHolder> hittableHolders = null!;

    private readonly GameClock clock = player.Engine.Clock;
    private readonly int ground = player.Engine.Layers.Mask([.. GameLayers.Ground]);
    private readonly BlowRay ray = new(player.Engine.Physics);
    private readonly List<(InputType Type, Action<float> Callback)> subscriptions = [];
    private AttackState currentAttackState = AttackState.None;
    private ComboStage currentComboStage;
    private WeaponInfo? weaponInfo;
    private Hittable? currentTarget;
    private bool attackInputRaised;
    private bool attackInputReraised;
    private bool hasMovementInputX;
    private bool hasMovementInputZ;
    private double attackWaitStartTime;
    private double attackStartTime;
    private double lastAttackTime = float.MinValue;
    private float currentGapMinDuration;
    private float currentAttackSpeed = 1;
    private bool beganInAir;
    private bool doChaise;
    private double chaiseStartTime;
    private Vector3 chaiseStartPosition;

    private enum ComboStage
    {
        None = 0,
        PerformingAttack = 1,
        WaitingForInput = 2,
    }

    /// <summary>Index of the current attack in the combo, 0 to 2.</summary>
    public int CurrentComboNumber { get; private set; }

    private bool Shoots => weaponInfo is { Range: > 0 };

    public void PostInject()
    {
        Subscribe(InputType.Attack, value =>
        {
            attackInputReraised |= value > 0.5f && !attackInputRaised;
            attackInputRaised = value > 0.5f;
        });
        Subscribe(InputType.HorizontalMove, value => hasMovementInputX = MathF.Abs(value) > 0.1f);
        Subscribe(InputType.VerticalMove, value => hasMovementInputZ = MathF.Abs(value) > 0.1f);
    }

    public void Dispose()
    {
        foreach (var (type, callback) in subscriptions)
            inputManager.UnsubscribeFromInputEvent(type, callback);
        subscriptions.Clear();
    }

    public void SetWeaponInfo(WeaponInfo? weapon)
    {
        StopCombo();
        weaponInfo = weapon;
    }

    /// <summary>Sets how long the gap after an attack lasts at least, in seconds.</summary>
    public void SetGapMinDuration(float seconds) => currentGapMinDuration = seconds;

    public void SetAttackAnimationSpeed(float speed)
    {
        currentAttackSpeed = speed;
        player.Animator.SetFloat(AvatarAnimation.AttackSpeed, speed);
    }

    /// <summary>Called in each physics step.</summary>
    public void PerformUpdate()
    {
        if (currentComboStage == ComboStage.None)
        {
            if (attackInputReraised)
                StartCombo();
            else if (clock.UnscaledTime - lastAttackTime > movementConstants.FightToNormalTime)
                currentAttackState = currentAttackState with { IsCombatIdle = false };
        }
        if (currentComboStage != ComboStage.None)
        {
            UpdateTarget();
            if (currentComboStage == ComboStage.WaitingForInput)
                UpdateGap();
            else
                UpdateAttack();
            player.Transform.Rotation = Maths.Look(movementConstants.playerForwardDirection);
        }
        combat.ApplyAttackInput(currentAttackState);
        if ((player.IsSleeping || player.IsDead()) && currentComboStage != ComboStage.None)
            StopCombo();
    }

    public void StopCombo()
    {
        lastAttackTime = clock.UnscaledTime;
        weaponHandler.DisableWeaponTrigger(CurrentComboNumber);
        currentAttackState = AttackState.None with { IsCombatIdle = currentComboStage != ComboStage.None };
        movementConstants.isAttacking = false;
        (CurrentComboNumber, currentComboStage, attackInputReraised, currentTarget) = (0, ComboStage.None, false, null);
    }

    private void Subscribe(InputType type, Action<float> callback) =>
        subscriptions.Add((type, inputManager.SubscribeToInputEvent(type, callback)));

    private void StartCombo()
    {
        if (weaponInfo?.Animations is { } clips)
        {
            player.Animator.FadeTo(clips, AvatarAnimation.ClipFade, restarts: false);
            player.Animator.Update(0);
        }
        CurrentComboNumber = 0;
        BeginAttack();
    }

    private void BeginAttack()
    {
        attackInputReraised = false;
        (attackStartTime, beganInAir) = (clock.Time, player.Animator.GetBool(AvatarAnimation.InAir));
        if (CurrentComboNumber == 0)
            doChaise = !Shoots;
        StartLeap();
        currentAttackState = new(true, false, true, AvatarAnimation.Attacks[CurrentComboNumber], CurrentComboNumber);
        currentComboStage = ComboStage.PerformingAttack;
        movementConstants.playerForwardDirection = player.Transform.Forward;
    }

    private void UpdateTarget()
    {
        if (IsInReach(currentTarget))
            return;
        currentTarget = null;
        if (player.IsSpirit() || player.IsDead())
            return;
        foreach (var holder in hittableHolders)
            if (holder.TryGetClosestHittable(out var hittable, TargetSearchRadius) && IsInReach(hittable))
            {
                currentTarget = hittable;
                StartLeap();
            }
    }

    /// <summary>
    /// Called for each new target, as it may come into reach only during the blow. The leap takes its time even then, or the player would
    /// be there at once.
    /// </summary>
    private void StartLeap() => (chaiseStartTime, chaiseStartPosition) = (clock.Time, player.Transform.Position);

    private bool IsInReach(Hittable? target) =>
        target.IsAlive() && !target.IsDead()
        && Vector3.DistanceSquared(target.Transform.Position, player.Transform.Position) < TargetSearchRadius * TargetSearchRadius;

    private void UpdateAttack()
    {
        var shown = player.Animator.CurrentState(AvatarAnimation.AttackLayer).Name;
        // An emote or a resurrection resets the animator and thus ends the attack.
        if (shown == AvatarAnimation.RestState && clock.Time > attackStartTime)
        {
            StopCombo();
            return;
        }
        player.Animator.SetFloat(AvatarAnimation.AttackSpeed, currentAttackSpeed);
        movementConstants.isAttacking = true;
        // In the middle of a swing, a player who jumps may be too high above an animal. His weapon can hit it during the whole blow.
        if (beganInAir || (clock.Time - attackStartTime) * currentAttackSpeed is >= DrawBack and < SwungThrough)
            weaponHandler.EnableWeaponTrigger(CurrentComboNumber);
        else
            weaponHandler.DisableWeaponTrigger(CurrentComboNumber);
        if (Shoots)
            TurnAndLeap(player.SceneObject.Get<Archery>()!.Aim(out _));
        else if (IsInReach(currentTarget))
            TurnAndLeap(currentTarget!.Transform.Position);
        if (shown != AvatarAnimation.Gaps[CurrentComboNumber] && clock.Time - attackStartTime < LongestBlow)
            return;
        weaponHandler.DisableWeaponTrigger(CurrentComboNumber);
        currentComboStage = ComboStage.WaitingForInput;
        currentAttackState = new(false, true, true, -1, CurrentComboNumber);
        attackWaitStartTime = clock.UnscaledTime;
        movementConstants.isAttacking = false;
    }

    private void TurnAndLeap(Vector3 target)
    {
        var way = target - player.Transform.Position;
        var direction = Maths.Normal(Maths.Flat(way));
        if (direction == Vector3.Zero)
            return;
        var most = movementConstants.PlayerRotationSpeed * clock.Delta * Maths.ToDegrees;
        var angle = Maths.SignedAngle(movementConstants.playerForwardDirection, direction, Vector3.UnitY);
        movementConstants.playerForwardDirection =
            Vector3.Transform(movementConstants.playerForwardDirection, Maths.Yaw(Math.Clamp(angle, -most, most)));
        if (!doChaise)
            return;
        var time = Math.Clamp((float)(clock.Time - chaiseStartTime) / attackConstants.ChaiseTime, 0, 1);
        // From a roof, a leap that long would carry the player over his target and back.
        var distance = Math.Min(way.Length() - 1, Maths.Flat(way).Length() - LeastDistance);
        var end = player.Transform.Position + direction * Math.Max(distance, 0);
        var next = OnGround(Vector3.Lerp(chaiseStartPosition, end, Math.Clamp(attackConstants.ChaiseCurve.At(time), 0, 1)));
        var isFree = HasHeadroom(next) && IsFree(direction, Vector3.Distance(next, player.Transform.Position));
        if (isFree)
            player.Transform.Position = next;
        doChaise = isFree && time < 1;
    }

    /// <summary>
    /// Returns the place as high above the ground as the player is now. A leap that went straight on would end in a slope, or carry the
    /// player over his target. In a jump, he rises less during the leap, or his weapon would pass over animals. Where the ground falls, the
    /// start of the leap falls with it.
    /// </summary>
    private Vector3 OnGround(Vector3 place)
    {
        var feet = player.Transform.Position;
        var (now, next) = (GroundAt(feet), GroundAt(place with { Y = feet.Y }));
        var rise = next - now is >= -HighestRise and <= HighestRise and var slope ? slope : 0;
        if (player.Animator.GetBool(AvatarAnimation.InAir))
        {
            var fall = Math.Min(rise, 0);
            chaiseStartPosition.Y += fall;
            place.Y = Math.Max(Math.Min(place.Y, feet.Y) + fall, feet.Y - FastestFall);
        }
        else
            place.Y = feet.Y + rise;
        return place with { Y = Math.Max(place.Y, next ?? float.MinValue) };
    }

    private float? GroundAt(Vector3 place) => player.Engine.Physics.Raycast(
        place + HighestRise * Vector3.UnitY, -Vector3.UnitY, out var hit, HighestRise + HighestJump, ground) ? hit.Point.Y : null;

    /// <summary>
    /// Whether the body can stand at a place. On furniture, its head may end in the floor above, and physics would hurl it through walls.
    /// </summary>
    private bool HasHeadroom(Vector3 feet) => !player.Engine.Physics.Raycast(
        feet + HighestRise * Vector3.UnitY, Vector3.UnitY, out _, Height - HighestRise, ground);

    /// <summary>
    /// Whether the body can move this far, in metres, without touching anything between its knees and the top of its head. Not even the
    /// thinnest boards, which are 0.1 m thick, fit between two rays.
    /// </summary>
    private bool IsFree(Vector3 direction, float distance)
    {
        var right = Vector3.Cross(Vector3.UnitY, direction);
        for (var side = -1; side <= 1; side++)
            for (var height = 0.5f; height < 1.8f; height += 0.1f)
            {
                var start = player.Transform.Position + right * (side * HalfWidth * 0.7f) + new Vector3(0, height, 0);
                if (ray.Cast(start, direction, distance + HalfWidth, out _))
                    return false;
            }
        return true;
    }

    private void UpdateGap()
    {
        var waited = clock.UnscaledTime - attackWaitStartTime;
        // A press that comes just as the gap ends still counts. At few frames per second, it would often be lost otherwise.
        if (hasMovementInputX || hasMovementInputZ || (waited > MaxGapDuration && !attackInputReraised))
        {
            StopCombo();
            return;
        }
        if (!attackInputReraised || waited < currentGapMinDuration)
            return;
        CurrentComboNumber = (CurrentComboNumber + 1) % AvatarAnimation.Attacks.Length;
        BeginAttack();
    }
}
