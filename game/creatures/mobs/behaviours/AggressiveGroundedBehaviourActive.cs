using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="AttackActions">The attacks of the creature, at least one.</param>
/// <param name="RotationSpeed">Turning speed, in radians a second.</param>
/// <param name="ObstacleAvoidanceDeltaAngle">Angle of a turn away from an obstacle, in degrees.</param>
/// <param name="AccelerationTime">Time over which the speed changes, in seconds.</param>
/// <param name="HitAnimationTime">Time over which the hit animation is faded in and out, in seconds.</param>
public sealed record AggressiveGroundedBehaviourActiveInfo(
    string BehaviourName, IReadOnlyList<AttackAction> AttackActions, float RotationSpeed = 5, float ObstacleAvoidanceDeltaAngle = 5,
    float AccelerationTime = 0.5f, float HitAnimationTime = 0.5f)
    : MobBehaviourBaseInfo(BehaviourName)
{
    public override IReadOnlyList<AttackAction> GetAttackActions() => AttackActions;

    public override MobBehaviourBase GetNewBehaviourInstance() => new AggressiveGroundedBehaviourActive(this);
}

/// <summary>Follows the nearest player, and attacks him when he is within reach.</summary>
public sealed class AggressiveGroundedBehaviourActive(AggressiveGroundedBehaviourActiveInfo info)
    : GroundedBehaviourActive(info.RotationSpeed, info.ObstacleAvoidanceDeltaAngle, info.AccelerationTime)
{
    /// <summary>Probability that a hit makes the creature reel, 0 to 1.</summary>
    private const float ReelingChance = 0.3f;

    /// <summary>
    /// Radius of a player's body and length of a creature's muzzle together, in metres. Attacks reach that much farther than their box.
    /// </summary>
    private const float PlayerAndMuzzle = 0.4f;

    /// <summary>
    /// Distance in metres by which a player has to move before the creature looks again whether a way leads to him, if it attacks another
    /// one meanwhile.
    /// </summary>
    private const float FarMove = 2;

    private const int HitLayer = 1;

    private static readonly int hit = AnimatorGraph.Id("Hit");

    [Inject] private readonly SceneContext context = null!;

    /// <summary>The players to whom no way leads, such as those in a house, and where they stood then.</summary>
    private readonly Dictionary<Transform, Vector3> unreachable = [];

    private int nextAttackAction;
    private bool attackRPCSend;
    private float currentHitAmount;
    private float targetHitAmount;
    private float hitAmountVelocity;
    private AttackReplay replay = null!;

    private Detour Detour => ((GroundMob)Mob).Detour;

    public override void Init(MobBase mob)
    {
        base.Init(mob);
        replay = context.InjectDependenciesTo(new AttackReplay(mob));
    }

    public override void OnEnterBehaviour()
    {
        Steering.Forward = Maths.Normal(Maths.Flat(Mob.Transform.Forward));
        ChooseAttack();
        FindNewTarget();
    }

    public override void OnExitBehaviour()
    {
        InterruptAttack();
        Mob.Motion.GoOn();
        Stand();
        (targetHitAmount, currentHitAmount) = (0, 0);
        Animator.SetBool(hit, false);
        Animator.SetLayerWeight(HitLayer, 0);
        Mob.ApplyMovementInput(Steering.Forward, 0);
    }

    /// <summary>
    /// Chooses the nearest player to whom a way leads, or else the nearest one. Goes back to the idle behaviour if there is no player to
    /// follow.
    /// </summary>
    public override void FindNewTarget()
    {
        var last = Target;
        if (last.IsAlive() && Detour.IsLost)
            unreachable[last] = last.Position;
        foreach (var (player, place) in unreachable)
            if (!player.IsAlive() || Vector3.Distance(player.Position, place) > FarMove)
                unreachable.Remove(player);
        // On the way to a distant attacker, the creature only minds those whom it would notice by itself.
        var others = Mob.AlarmDistance == 0 ? Mob.ChaiseDistance : Mob.ActivateDistance;
        if (!FindTarget(Mob.ChaiseDistance, others, unreachable) && !FindTarget(Mob.ChaiseDistance, others))
            Mob.ChangeBehaviourToIdle();
        else if (Target != last)
            Detour.Retry(Target!.Position);
    }

    public override void OnHit()
    {
        if (Random.Shared.NextSingle() < ReelingChance)
            targetHitAmount = 1;
    }

    public override void InterruptAttack()
    {
        replay.Interrupt();
        attackRPCSend = false;
    }

    public override void RPCAttackReceived(int actionIndex)
    {
        if (actionIndex >= 0 && actionIndex < info.AttackActions.Count)
            replay.Begin(info.AttackActions[actionIndex]);
    }

    public override bool PerformAttackUpdate()
    {
        var isOver = replay.Update();
        attackRPCSend &= !isOver;
        return isOver;
    }

    public override void PerformUpdate()
    {
        FindNewTarget();
        if (Target is null)
            return;
        // From now on, he can get away as if the creature had seen him by itself.
        if (Vector3.Distance(Target.Position, Mob.Transform.Position) < Mob.ActivateDistance)
            Mob.AlarmDistance = 0;
        Proceed();
        UpdateHitAnimation();
        var way = Maths.Flat(Target.Position - Mob.Transform.Position);
        var attack = info.AttackActions[nextAttackAction];
        var reach = attack.AttackDistance;
        var isInReach = Vector3.DistanceSquared(Target.Position, Mob.Transform.Position) <= reach * reach;
        if (replay.IsAttacking)
        {
            Detour.Retry(Target.Position);
            if (replay.IsAiming)
                Steering.Turn(way, Clock.Delta);
            // A leap ends at the player, or it would shove him away.
            Mob.Motion.LeapTo(way, replay.MeasureLeap());
        }
        else
        {
            Mob.Motion.GoOn();
            // If no way leads round a fence, the creature attacks over it.
            if (!isInReach || Cover.IsBetween(Mob.Engine, Mob.Transform.Position, Target.Position)
                || (!Detour.IsLost && Detour.IsHeldUp(Target.Position, attack.DamageBoxExtends.Z / 2 + PlayerAndMuzzle)))
            {
                // A creature that can get no nearer tries all its attacks, as one of them may reach over the fence.
                if (Detour.IsLost)
                    ChooseAttack();
                Approach(way);
                return;
            }
            Steering.Steer(Mob.Transform.Forward, way, Clock.Delta);
        }
        Stand();
        Mob.ApplyMovementInput(Steering.Forward, 0);
        if (attackRPCSend)
            return;
        attackRPCSend = true;
        Mob.Attack(nextAttackAction);
        ChooseAttack();
    }

    /// <summary>Runs to the player, and around walls if necessary. If no way leads to him, waits.</summary>
    /// <param name="way">Offset from the creature to the player.</param>
    private void Approach(Vector3 way)
    {
        if (Detour.Find(Target!.Position, Clock.Delta) is { } step)
        {
            Steering.Turn(step, Clock.Delta);
            TargetMovementAmount = Vector3.Dot(Steering.Forward, Maths.Normal(step)) > 0.5f ? 1 : 0;
        }
        else if (Detour.IsWaiting)
        {
            // Turns to the player, but not into a wall, through which physics would push the creature.
            if (Steering.AvoidanceSign == 0)
                Steering.Steer(Mob.Transform.Forward, way, Clock.Delta);
            Stand();
        }
        else
        {
            Steering.Steer(Mob.Transform.Forward, way, Clock.Delta);
            TargetMovementAmount = Steering.AvoidanceSign == 0 ? 1 : 0;
        }
        Mob.ApplyMovementInput(Steering.Forward, CurrentMovementAmount);
    }

    /// <summary>Chooses the next attack in advance, as it decides how near the creature has to come.</summary>
    private void ChooseAttack() => nextAttackAction = Random.Shared.Next(info.AttackActions.Count);

    private void UpdateHitAnimation()
    {
        if (targetHitAmount == 0 && currentHitAmount == 0)
            return;
        currentHitAmount = Maths.SmoothDamp(currentHitAmount, targetHitAmount, ref hitAmountVelocity, info.HitAnimationTime, Clock.Delta);
        if (currentHitAmount > 0.9f)
            targetHitAmount = 0;
        else if (targetHitAmount == 0 && currentHitAmount < 0.01f)
            currentHitAmount = 0;
        Animator.SetLayerWeight(HitLayer, currentHitAmount);
        Animator.SetBool(hit, currentHitAmount > 0.1f);
    }
}
