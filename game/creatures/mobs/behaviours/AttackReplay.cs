using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <summary>Plays the attacks of a creature as its owner announces them, and hurts the local player if he stands where they hit.</summary>
internal sealed class AttackReplay(MobBase mob) : ISubBean
{
    private const string AttackTag = "Attack";
    private const string CalmState = "Idle";

    /// <summary>Seconds before the hit in which the attack no longer follows its target, so that players can dodge it.</summary>
    private const float DodgeTime = 0.35f;

    private static readonly int attack = AnimatorGraph.Id("Attack");

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;

    private readonly List<Collider> hitTargets = [];
    private AttackAction? action;
    private bool damageStarted;
    private bool damagePerformed;
    private double attackStartTime;
    private double damageStartTime;

    /// <summary>Whether the clip of the attack is playing.</summary>
    public bool IsAttacking { get; private set; }

    /// <summary>Whether the creature still turns to its target. Afterwards, a player who steps aside isn't hit.</summary>
    public bool IsAiming => !IsAttacking || mob.Engine.Clock.Time - attackStartTime < action!.HitTime - DodgeTime;

    public void Begin(AttackAction begun)
    {
        action = begun;
        mob.Animator.Clips = begun.OverrideController;
    }

    public void Interrupt()
    {
        mob.Animator.SetBool(attack, false);
        if (IsAttacking)
            mob.Animator.CrossFade(CalmState, 0.15f, 0);
        (IsAttacking, damageStarted, damagePerformed) = (false, false, false);
    }

    /// <summary>Returns how far the clip of the attack carries the creature from now until the hit, in metres.</summary>
    public float MeasureLeap()
    {
        var (state, metres) = (mob.Animator.CurrentState(), 0f);
        if (mob.Animator.Clips?.Find(state.Name) is { } clip)
            for (var time = state.NormalizedTime * clip.Length; time < action!.HitTime; time += GameClock.PhysicsStep)
                metres += clip.Velocity(new(time / clip.Length, 0, 0, mob.Animator.Rig)).Length() * GameClock.PhysicsStep;
        return metres;
    }

    /// <summary>Has to be called once a frame. True when the attack is over.</summary>
    public bool Update()
    {
        if (action is null)
            return true;
        var now = mob.Engine.Clock.Time;
        var isShown = mob.Animator.CurrentState().Tag == AttackTag;
        if (!IsAttacking)
        {
            mob.Animator.SetBool(attack, true);
            if (!isShown)
                return false;
            (IsAttacking, attackStartTime) = (true, now);
        }
        if (!damagePerformed && now - attackStartTime >= action.HitTime)
            Strike(action, now);
        if (isShown)
            return false;
        mob.Animator.SetBool(attack, false);
        (IsAttacking, damageStarted, damagePerformed) = (false, false, false);
        return true;
    }

    private void Strike(AttackAction action, double now)
    {
        if (!damageStarted)
            (damageStarted, damageStartTime) = (true, now);
        damagePerformed = now - damageStartTime >= action.HitLength;
        var weapon = mob.WeaponPlaceholder.Transform;
        if (playerManager.GetLocalPlayer() is not { IsLiving: true } player
            || mob.Engine.Physics.OverlapBox(weapon.Position, action.DamageBoxExtends, weapon.Rotation, hitTargets) == 0
            || !hitTargets.Exists(collider => collider.SceneObject == player.SceneObject)
            || Cover.IsBetween(mob.Engine, mob.Transform.Position, player.Transform.Position))
            return;
        player.ApplyDamage(new()
        {
            DamageAmount = action.GetDamage(),
            DamageDealer = mob.GetMobName(),
            DamageDealerPosition = mob.Transform.Position,
        });
        foreach (var effect in action.Effects)
            effectsManager.ApplyEffect(effect);
    }
}
