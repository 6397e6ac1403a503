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
    private readonly AttackLeap leap = new(player, attackConstants);
    private WeaponInfo? weaponInfo;
    private Hittable? currentTarget;
    private bool attackInputRaised;
    private bool attackInputReraised;
    private bool hasMovementInputX;
    private bool hasMovementInputZ;
    private double attackWaitStartTime;
    private double attackStartTime;

    /// <summary>When the player lowers his weapon after a combo.</summary>
    private double combatIdleUntil = float.MinValue;
    private float currentGapMinDuration;
    private float currentAttackSpeed = 1;
    private bool beganInAir;

    private enum ComboStage
    {
        None = 0,
        PerformingAttack = 1,
        WaitingForInput = 2,
    }

    /// <summary>Index of the current attack in the combo, 0 to 2.</summary>
    public int CurrentComboNumber { get; private set; }

    private bool Shoots => weaponInfo is { Range: > 0 };

    private ComboStage Stage
    {
        get;
        set
        {
            field = value;
            movementConstants.isAttacking = value == ComboStage.PerformingAttack;
        }
    }

    private AttackState State => Stage switch
    {
        ComboStage.PerformingAttack => new(true, false, true, AvatarAnimation.Attacks[CurrentComboNumber], CurrentComboNumber),
        ComboStage.WaitingForInput => new(false, true, true, -1, CurrentComboNumber),
        _ => AttackState.None with { IsCombatIdle = clock.UnscaledTime <= combatIdleUntil },
    };

    public void PostInject()
    {
        inputManager.SubscribeToInputEvent(InputType.Attack, value =>
        {
            attackInputReraised |= value > 0.5f && !attackInputRaised;
            attackInputRaised = value > 0.5f;
        });
        inputManager.SubscribeToInputEvent(InputType.HorizontalMove, value => hasMovementInputX = MathF.Abs(value) > 0.1f);
        inputManager.SubscribeToInputEvent(InputType.VerticalMove, value => hasMovementInputZ = MathF.Abs(value) > 0.1f);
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
        if (Stage == ComboStage.None && attackInputReraised)
            StartCombo();
        if (Stage != ComboStage.None)
        {
            UpdateTarget();
            if (Stage == ComboStage.WaitingForInput)
                UpdateGap();
            else
                UpdateAttack();
            player.Transform.Rotation = Maths.Look(movementConstants.playerForwardDirection);
        }
        combat.ApplyAttackInput(State);
        if (player.IsSleeping && Stage != ComboStage.None)
            StopCombo();
    }

    /// <summary>Called in each physics step while the player is dead. With a raised weapon, his body would not lie on the ground.</summary>
    public void LowerWeapon()
    {
        StopCombo();
        combat.ApplyAttackInput(AttackState.None);
    }

    public void StopCombo()
    {
        weaponHandler.DisableWeaponTrigger(CurrentComboNumber);
        combatIdleUntil = Stage == ComboStage.None ? float.MinValue : clock.UnscaledTime + movementConstants.FightToNormalTime;
        (CurrentComboNumber, Stage, attackInputReraised, currentTarget) = (0, ComboStage.None, false, null);
    }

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
            leap.IsDue = !Shoots;
        leap.Start();
        Stage = ComboStage.PerformingAttack;
        movementConstants.playerForwardDirection = player.Transform.Forward;
    }

    private void UpdateTarget()
    {
        // If the target has gone behind a wall, look for another one, or the player would go on striking the wall.
        if (IsInReach(currentTarget) && !Cover.IsBetween(player.Engine, player.Transform.Position, currentTarget!.Transform.Position))
            return;
        var last = currentTarget;
        currentTarget = null;
        if (!player.IsLiving)
            return;
        foreach (var holder in hittableHolders)
            if (holder.TryGetClosestHittable(out var hittable, TargetSearchRadius) && IsInReach(hittable))
            {
                currentTarget = hittable;
                if (hittable != last)
                    leap.Start();
            }
    }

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
        (Stage, attackWaitStartTime) = (ComboStage.WaitingForInput, clock.UnscaledTime);
    }

    private void TurnAndLeap(Vector3 target)
    {
        movementConstants.TurnTowards(Maths.Normal(Maths.Flat(target - player.Transform.Position)), clock.Delta);
        leap.GoOn(target);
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
