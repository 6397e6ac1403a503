using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// A boss at work: one skill at a time, from its warning to its blow or missile, and until it is open again. The host uses them,
/// everybody sees them.
/// </summary>
public sealed class BossCasting : Component, ISubBean
{
    private const float LargestMissileWay = 1000;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private NetworkObject networkObject = null!;
    private Animator animator = null!;
    private BossBehaviour boss = null!;
    private BossLegs legs = null!;
    private BossSkills skills = null!;
    private ISkillInfo? currentSkill;

    /// <summary>Told to everybody, with the skill's tag, when one begins.</summary>
    public event Action<string>? Used;

    /// <summary>Where marks and clouds of its skills appear.</summary>
    public SceneObject? EffectsPivot { get; set; }

    public SceneObject? ProjectilesPivot { get; set; }

    public bool IsCastingSkill => currentSkill is not null;

    /// <summary>Uses the skill if it is ready and nothing else is going on.</summary>
    public void UseSkill(string skillName)
    {
        if (skills.FindReady(skillName) is { } skill)
            UseSkill(skill);
    }

    /// <summary>Uses some skill that would reach somebody, if there is one and nothing else is going on.</summary>
    public void UseAnySkill()
    {
        if (!IsCastingSkill && boss.TargetPlayer is { } enemy
            && skills.Choose(Vector3.Distance(enemy.Transform.Position, Transform.Position)) is { } chosen)
            UseSkill(chosen);
    }

    public void InterruptCurrentSkill()
    {
        animator.SetBool("Skill", false);
        currentSkill = null;
    }

    /// <summary>From now on it has the skills of that phase.</summary>
    public void Learn(BossPhaseInfo phase)
    {
        if (currentSkill?.IsInterruptable() == true)
            InterruptCurrentSkill();
        skills.Learn(phase);
    }

    public void Recover(float seconds) => skills.Recover(seconds);

    protected override void OnCreated()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        (networkObject, animator, boss) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Animator>()!, SceneObject.Get<BossBehaviour>()!);
        legs = new(SceneObject);
        skills = context.InjectDependenciesTo(new BossSkills(Transform));
    }

    private void UseSkill(ISkillInfo skill)
    {
        if (IsCastingSkill || (BossSkills.IsMissile(skill) && !Aim(skill)))
            return;
        currentSkill = skill;
        skills.Spend(skill);
        // Before the others hear of it, which also settles its end: what falls due together happens in this order.
        After(skill.GetCastTime(), () => DoSkillAction(skill));
        networkObject.Call(nameof(RPCSkillUsed), Receivers.All, skill.GetName());
    }

    /// <summary>Picks the missile's target and turns to it. False when nobody stands where it could fly.</summary>
    private bool Aim(ISkillInfo skill)
    {
        if (!skills.Aim(skill, boss.TargetPlayer))
            return false;
        legs.FaceAtOnce(skills.TargetPos);
        return true;
    }

    private void DoSkillAction(ISkillInfo skill)
    {
        if (currentSkill != skill || boss.IsDead())
            return;
        Show(skill.GetSkillPostEffect());
        if (!BossSkills.IsMissile(skill))
        {
            skills.Strike(skill);
            return;
        }
        if (skill.IsTargetPosCorrectedAtCastEnd())
            Aim(skill);
        networkObject.Call(nameof(LaunchProjectile_RPC), Receivers.All, skills.TargetPos, skill.GetName(), (int)skill.GetProjectileTrajectoryType());
    }

    private IEnumerator StrikePeriodically(ISkillInfo skill)
    {
        for (var elapsed = 0f; currentSkill == skill && elapsed < skill.GetCastTime(); elapsed += skill.GetPeriod())
        {
            skills.Strike(skill);
            yield return Wait.Seconds(skill.GetPeriod());
        }
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCSkillUsed(string skillName)
    {
        if (Find(skillName) is not { } skill)
            return;
        Show(skill.GetSkillPreEffect());
        Show(skill.GetSkillEffect());
        if (networkObject.IsMine)
            Begin(skill);
        Used?.Invoke(skillName);
    }

    private void Begin(ISkillInfo skill)
    {
        legs.Stop();
        animator.Clips = skill.GetAnimOverrideController() ?? animator.Clips;
        if (skill.IsSingleAnim())
            animator.SetTrigger("Attack");
        else
            animator.SetBool("Skill", true);
        After(Math.Max(skill.GetCastTime(), skill.GetAnimTime()), () => End(skill));
        if (skill.GetPeriod() > 0)
            StartRoutine(StrikePeriodically(skill));
    }

    private void End(ISkillInfo skill)
    {
        if (currentSkill == skill)
            InterruptCurrentSkill();
    }

    [RemoteCall(SentBy.Owner)]
    private void LaunchProjectile_RPC(Vector3 point, string skillName, int trajectory)
    {
        var from = (ProjectilesPivot ?? SceneObject).Transform.Position;
        if (!Maths.IsFinite(point) || Vector3.Distance(point, from) > LargestMissileWay
            || Find(skillName) is not { } skill || !Engine.Templates.TryFind(skill.GetProjectilePrefab(), out var template))
            return;
        template.Instantiate(null, from, Maths.Look(Maths.Normal(point - from))).Get<Projectile>()?
            .Launch(from, trajectory == 0 ? ProjectileTrajectoryType.Linear : ProjectileTrajectoryType.Ballistic, point);
    }

    private ISkillInfo? Find(string skillName) =>
        databaseManager.IsInfoType(skillName, typeof(ISkillInfo)) ? databaseManager.GetInfo(skillName) as ISkillInfo : null;

    /// <summary>
    /// An effect of a skill: before it, and turned as it is. Where it is seen from afar, it still comes to the place from which it
    /// strikes, and brings the effect along.
    /// </summary>
    private void Show(string effect)
    {
        var pivot = EffectsPivot ?? SceneObject;
        if (Engine.Templates.TryFind(effect, out var template))
            template.Instantiate(null, pivot.Transform.Position, Maths.Look(Maths.Flat(Transform.Forward))).SetParent(pivot);
    }
}
