using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// Uses the skills of a boss, one at a time, from the warning to the hit or projectile and the pause after it. The host decides, and all
/// machines show the effects.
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

    /// <summary>Raised on every machine when the boss begins to use a skill, with the skill's tag.</summary>
    public event Action<string>? Used;

    /// <summary>The object at which the effects of the skills appear.</summary>
    public SceneObject? EffectsPivot { get; set; }

    public SceneObject? ProjectilesPivot { get; set; }

    public bool IsCastingSkill => currentSkill is not null;

    /// <summary>Uses a skill if it is ready and no other one is in use.</summary>
    public void UseSkill(string skillName)
    {
        if (skills.FindReady(skillName) is { } skill)
            UseSkill(skill);
    }

    /// <summary>Uses a random skill that would hit somebody, if there is any and no other one is in use.</summary>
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

    /// <summary>Replaces the boss's skills by those of a phase.</summary>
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
        (networkObject, animator, boss) =
            (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Animator>()!, SceneObject.Get<BossBehaviour>()!);
        legs = new(SceneObject);
        skills = context.InjectDependenciesTo(new BossSkills(Transform));
    }

    private void UseSkill(ISkillInfo skill)
    {
        if (IsCastingSkill || (BossSkills.IsMissile(skill) && !Aim(skill)))
            return;
        currentSkill = skill;
        skills.Spend(skill);
        // Schedule this before the call below, which schedules the end of the skill: if both are due in the same frame, they run in this
        // order.
        After(skill.GetCastTime(), () => DoSkillAction(skill));
        networkObject.Call(nameof(RPCSkillUsed), Receivers.All, skill.GetName());
    }

    /// <summary>Chooses the target of a projectile and turns the boss to it. False if no player is within the skill's reach.</summary>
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
        networkObject.Call(
            nameof(LaunchProjectile_RPC), Receivers.All, skills.TargetPos, skill.GetName(), (int)skill.GetProjectileTrajectoryType());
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
        if (databaseManager.FindInfo<ISkillInfo>(skillName) is not { } skill)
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
            || databaseManager.FindInfo<ISkillInfo>(skillName) is not { } skill
            || !Engine.Templates.TryFind(skill.GetProjectilePrefab(), out var template))
            return;
        template.Instantiate(null, from, Maths.Look(Maths.Normal(point - from))).Get<Projectile>()?
            .Launch(from, trajectory == 0 ? ProjectileTrajectoryType.Linear : ProjectileTrajectoryType.Ballistic, point);
    }

    /// <summary>
    /// Shows an effect of a skill at the boss and turns it like him. The effect moves with the boss, as copies on other machines may still
    /// be on their way to the place of the attack.
    /// </summary>
    private void Show(string effect)
    {
        var pivot = EffectsPivot ?? SceneObject;
        if (Engine.Templates.TryFind(effect, out var template))
            template.Instantiate(null, pivot.Transform.Position, Maths.Look(Maths.Flat(Transform.Forward))).SetParent(pivot);
    }
}
