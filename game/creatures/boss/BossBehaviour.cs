using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// A boss. The host decides for it: phases by its health, skills with their cool-downs, whom it goes for. The others see and hear
/// what it does.
/// </summary>
public abstract class BossBehaviour : Component, ISubBean, IRPCDamageReceiver, IStateStream, IDead, IBarBearer
{
    /// <summary>Seconds for which it lies there.</summary>
    private const float LastRest = 5;

    private const float LargestMissileWay = 1000;

    /// <summary>How much faster it turns for a dash.</summary>
    private const float Haste = 3;

    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private Body body = null!;
    private Animator animator = null!;
    private BossSkills skills = null!;
    private BlowFeedback feedback = null!;
    private IBossInfo bossInfo = null!;
    private BossPhaseInfo[] bossPhases = [];
    private ISkillInfo? currentSkill;
    private Guid currentTarget;
    private string? lastPlayerName;
    private int nextPhaseIndex;
    private float currentMoveTime;
    private float arrivedAt;
    private bool isInitialized;
    private bool isDead;
    private bool isEngaged;
    private bool isAway;

    /// <summary>Its name and the number of its phase, then who killed it.</summary>
    public event Action<string, int, string?>? OnDeath;

    public event Action<string>? OnEngage;

    public event Action<string, int>? OnPhaseChange;

    /// <summary>Its name and phase, the skill, and whom it is for.</summary>
    public event Action<string, int, string, string?>? OnSkillUsed;

    public event Action<string, int>? OnDespawn;

    public string BossName { get; set; } = "";

    /// <summary>It fights from its first moment on, and leaves when nobody is there.</summary>
    public bool EngageOnSpawn { get; set; } = true;

    /// <summary>It uses its skills when it sees fit, not whenever they would reach somebody.</summary>
    public bool OverrideSkillsUsage { get; set; } = true;

    /// <summary>Seconds of its coming, in which it neither strikes nor can be struck.</summary>
    public float ArrivalTime { get; set; }

    /// <summary>Radians a second.</summary>
    public float RotationSpeed { get; set; } = 3;

    /// <summary>Metres at which it is near enough to strike.</summary>
    public float MeleeRadius { get; set; } = 2;

    /// <summary>Metres above its feet where its name and its wounds are shown.</summary>
    public float HeadHeight { get; set; } = 2;

    public string Title => BossName;

    public float MaxHealth => Health.GetMaxHealth();

    public float BarSize => 2;

    public bool IsInSight => HasArrived && !isAway && !isDead;

    /// <summary>Where marks and clouds of its skills appear.</summary>
    public SceneObject? EffectsPivot { get; set; }

    public SceneObject? ProjectilesPivot { get; set; }

    /// <summary>What wakes with the phase of its number.</summary>
    public IReadOnlyList<SceneObject?> PhaseObjects { get; set; } = [];

    /// <summary>-1 before the first one.</summary>
    public int CurrentPhaseNumber => nextPhaseIndex - 1;

    public Transform? CurrentTargetTransform => TargetPlayer?.Transform;

    public NetworkObject NetworkObject { get; private set; } = null!;

    public BossHealth Health { get; private set; } = null!;

    public Hittable Hittable { get; private set; } = null!;

    protected Animator Animator => animator;

    protected BossArena? ArenaInstance { get; private set; }

    /// <summary>Keeps it from choosing skills while it does something else.</summary>
    protected bool LockSkills { get; set; }

    float IBarBearer.Health => Health.GetHealth();

    private bool IsMine => NetworkObject.IsMine;

    private bool HasArrived => isInitialized && Engine.Clock.Time >= arrivedAt;

    private NetworkPlayer? TargetPlayer => playersIdManager.GetPlayerInstance(currentTarget);

    public bool IsDead() => isDead;

    public string GetName() => BossName;

    public void SetArenaInstance(BossArena arena) => ArenaInstance = arena;

    public bool IsSkillReady(string skill) => skills.FindReady(skill) is not null;

    /// <summary>Uses the skill if it is ready and nothing else is going on.</summary>
    public void UseSkill(string skillName)
    {
        if (skills.FindReady(skillName) is { } skill)
            UseSkill(skill);
    }

    public bool IsCastingSkill() => currentSkill is not null;

    public void InterruptCurrentSkill()
    {
        animator.SetBool("Skill", false);
        currentSkill = null;
    }

    /// <summary>It is there, or gone as under water, where nothing reaches it.</summary>
    public void SetVisible(bool visible)
    {
        isAway = !visible;
        SceneObject.Get<PuppetRenderer>()!.Enabled = visible;
        foreach (var collider in SceneObject.Components.OfType<Collider>())
            collider.IsTrigger = !visible;
    }

    public void EndPhaseChange()
    {
        if (IsMine)
            animator.SetBool("PhaseChange", false);
    }

    /// <summary>Turns it towards a place, by that many radians at most.</summary>
    public void Face(Vector3 place, float most)
    {
        var way = Maths.Flat(place - Transform.Position);
        if (way.LengthSquared() > 0.01f)
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, Maths.Look(way), Math.Min(most * Maths.ToDegrees, 180));
    }

    public void WriteState(StateWriter state)
    {
        state.Write(isEngaged);
        state.Write(HasArrived);
        state.Write(currentTarget.ToString());
    }

    public void ReadState(StateReader state)
    {
        isEngaged = state.ReadBool();
        if (state.ReadBool() && isInitialized && !HasArrived)
        {
            // Who comes late has missed how it came.
            arrivedAt = Engine.Clock.Time;
            animator.Play("Idle");
        }
        _ = Guid.TryParse(state.ReadText(), out currentTarget);
    }

    void IRPCDamageReceiver.RPCApplyDamage(DamageContainer damage) =>
        RPCApplyDamage(damage, new(Engine.Rooms.LocalPlayer.ActorNumber, Engine.Rooms.IsMaster));

    protected override void OnCreated()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        (NetworkObject, body, animator) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Body>()!, SceneObject.Get<Animator>()!);
        (Health, Hittable) = (SceneObject.Get<BossHealth>()!, SceneObject.Get<Hittable>()!);
        (skills, feedback) = (context.InjectDependenciesTo(new BossSkills(this)), context.InjectDependenciesTo(new BlowFeedback(SceneObject) { HeadHeight = HeadHeight }));
        bossInfo = databaseManager.GetInfo<BossInfo>(BossName) ?? throw new InvalidOperationException($"There is no boss '{BossName}'.");
        bossPhases = [.. bossInfo.GetPhases().OrderByDescending(phase => phase.ActivationHealthPercent)];
        Health.Begin(bossInfo.GetMaxHealth(), bossInfo.GetInitHealth());
    }

    protected override void OnStart()
    {
        SetCarried(!IsMine);
        bossManager.OnBossInstantiated(this);
        arrivedAt = Engine.Clock.Time + ArrivalTime;
        animator.SetTrigger("Spawn");
        if (EngageOnSpawn)
            Engage();
        if (IsMine)
            SelectTarget();
        isInitialized = true;
    }

    protected override void OnUpdate()
    {
        if (!HasArrived || isDead || !IsMine)
            return;
        if (Health.GetHealth() <= 0)
        {
            NetworkObject.Call(nameof(RPCDie), Receivers.All);
            return;
        }
        UpdatePhase();
        DoPhaseLogics();
        if (TargetPlayer is not { } target || target.IsDead() || target.IsSpirit())
        {
            InterruptCurrentSkill();
            SelectTarget();
        }
        skills.Recover(Engine.Clock.Delta);
        if (!OverrideSkillsUsage && !LockSkills && currentSkill is null && TargetPlayer is { } enemy
            && skills.Choose(Vector3.Distance(enemy.Transform.Position, Transform.Position)) is { } chosen)
            UseSkill(chosen);
    }

    /// <summary>Once a frame on the host.</summary>
    protected abstract void DoPhaseLogics();

    /// <summary>On the host, when a phase begins.</summary>
    protected abstract void DoPhaseChangeLogics();

    protected void OnPhaseSwitched() => NetworkObject.Call(nameof(RPCBossPhaseChanged), Receivers.All, CurrentPhaseNumber);

    protected List<NetworkPlayer> GetPlayersWithinRadius(float radius) =>
        [.. playersIdManager.GetAllPlayerInstances().Where(player => Vector3.Distance(player.Transform.Position, Transform.Position) <= radius)];

    protected void BeginMove() => currentMoveTime = 0;

    /// <summary>Lets the legs, or the belly, carry it that way.</summary>
    protected void ApplyMovement(Vector3 direction, bool isDashing)
    {
        direction = Maths.Normal(Maths.Flat(direction));
        Face(Transform.Position + direction, RotationSpeed * (isDashing ? Haste : 1) * Engine.Clock.Delta);
        var local = Transform.ToLocalDirection(direction);
        animator.SetFloat("Forward", local.Z);
        animator.SetFloat("Side", local.X);
        animator.SetBool("Dash", isDashing);
    }

    /// <summary>Moves on to a place. True when it is there, or has tried for long enough.</summary>
    protected bool ApplyMovementTo(Vector3 point, bool isDashing, float reachDist, float maxMoveTime)
    {
        ApplyMovement(point - Transform.Position, isDashing);
        currentMoveTime += Engine.Clock.Delta;
        return Vector3.Distance(Maths.Flat(point), Maths.Flat(Transform.Position)) <= reachDist || currentMoveTime > maxMoveTime;
    }

    protected void MoveToTarget()
    {
        if (CurrentTargetTransform is { } target)
            ApplyMovement(target.Position - Transform.Position, isDashing: false);
    }

    protected bool IsTargetReached() =>
        CurrentTargetTransform is not { } target || Vector3.Distance(target.Position, Transform.Position) < MeleeRadius;

    protected void ResetMovementAnim()
    {
        animator.SetBool("Dash", false);
        animator.SetFloat("Forward", 0);
        animator.SetFloat("Side", 0);
    }

    /// <summary>Moved by its own legs, or carried by the game through everything.</summary>
    protected void SetCarried(bool carried) => (body.IsKinematic, animator.AppliesMotion) = (carried, !carried);

    private void Engage()
    {
        isEngaged = true;
        OnEngage?.Invoke(BossName);
    }

    private void UpdatePhase()
    {
        while (nextPhaseIndex < bossPhases.Length && bossPhases[nextPhaseIndex].ActivationHealthPercent >= Health.HealthPercent)
        {
            var phase = bossPhases[nextPhaseIndex++];
            DoPhaseChangeLogics();
            if (currentSkill?.IsInterruptable() == true)
                InterruptCurrentSkill();
            skills.Learn(phase);
        }
    }

    /// <summary>Goes for the nearest player; without one the fight is over.</summary>
    private void SelectTarget()
    {
        var place = Transform.Position;
        var nearest = playersIdManager.GetAllPlayerInstances()
            .Where(player => !player.IsDead() && !player.IsSpirit() && Vector3.Distance(player.Transform.Position, place) < bossInfo.GetEvadeRadius())
            .MinBy(player => Vector3.DistanceSquared(player.Transform.Position, place));
        currentTarget = nearest?.PlayerId ?? Guid.Empty;
        if (nearest is not null && !isEngaged)
            Engage();
        if (nearest is not null || !isEngaged)
            return;
        OnDespawn?.Invoke(BossName, CurrentPhaseNumber);
        NetworkObject.Despawn();
    }

    private void UseSkill(ISkillInfo skill)
    {
        if (IsCastingSkill() || (BossSkills.IsMissile(skill) && !skills.Aim(skill, TargetPlayer)))
            return;
        currentSkill = skill;
        skills.Spend(skill);
        // Before the others hear of it, which also settles its end: what falls due together happens in this order.
        After(skill.GetCastTime(), () => DoSkillAction(skill));
        NetworkObject.Call(nameof(RPCSkillUsed), Receivers.All, skill.GetName());
    }

    private void DoSkillAction(ISkillInfo skill)
    {
        if (currentSkill != skill || isDead)
            return;
        Show(skill.GetSkillPostEffect());
        if (!BossSkills.IsMissile(skill))
        {
            skills.Strike(skill);
            return;
        }
        if (skill.IsTargetPosCorrectedAtCastEnd())
            skills.Aim(skill, TargetPlayer);
        NetworkObject.Call(nameof(LaunchProjectile_RPC), Receivers.All, skills.TargetPos, skill.GetName(), (int)skill.GetProjectileTrajectoryType());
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
        if (!databaseManager.IsInfoType(skillName, typeof(ISkillInfo)) || databaseManager.GetInfo(skillName) is not ISkillInfo skill)
            return;
        Show(skill.GetSkillPreEffect());
        Show(skill.GetSkillEffect());
        if (IsMine)
        {
            ResetMovementAnim();
            animator.Clips = skill.GetAnimOverrideController() ?? animator.Clips;
            if (skill.IsSingleAnim())
                animator.SetTrigger("Attack");
            else
                animator.SetBool("Skill", true);
            After(Math.Max(skill.GetCastTime(), skill.GetAnimTime()), () => EndSkill(skill));
            if (skill.GetPeriod() > 0)
                StartRoutine(StrikePeriodically(skill));
        }
        OnSkillUsed?.Invoke(BossName, CurrentPhaseNumber, skillName, TargetPlayer?.GetNickname() ?? lastPlayerName);
    }

    private void EndSkill(ISkillInfo skill)
    {
        if (currentSkill == skill)
            InterruptCurrentSkill();
    }

    [RemoteCall(SentBy.Owner)]
    private void LaunchProjectile_RPC(Vector3 point, string skillName, int trajectory)
    {
        var from = (ProjectilesPivot ?? SceneObject).Transform.Position;
        if (!Maths.IsFinite(point) || Vector3.Distance(point, from) > LargestMissileWay
            || !databaseManager.IsInfoType(skillName, typeof(ISkillInfo)) || databaseManager.GetInfo(skillName) is not ISkillInfo skill
            || !Engine.Templates.TryFind(skill.GetProjectilePrefab(), out var template))
            return;
        template.Instantiate(null, from, Maths.Look(Maths.Normal(point - from))).Get<Projectile>()?
            .Launch(from, trajectory == 0 ? ProjectileTrajectoryType.Linear : ProjectileTrajectoryType.Ballistic, point);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCBossPhaseChanged(int phaseNumber)
    {
        OnPhaseChange?.Invoke(BossName, phaseNumber);
        PhaseObjects.ElementAtOrDefault(phaseNumber)?.SetActive(true);
    }

    [RemoteCall(SentBy.Anyone)]
    private void RPCApplyDamage(DamageContainer damage, CallInfo call)
    {
        if (isDead || !HasArrived || isAway || !feedback.IsHonest(damage, call))
            return;
        feedback.Show(damage, call);
        if (!IsMine)
            return;
        lastPlayerName = Engine.Rooms.Players.GetValueOrDefault(call.Sender)?.Nickname;
        Health.ChangeHealth(-damage.DamageAmount);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCDie()
    {
        if (isDead)
            return;
        isDead = true;
        OnDeath?.Invoke(BossName, CurrentPhaseNumber, lastPlayerName);
        Health.SetHealth(0);
        InterruptCurrentSkill();
        ResetMovementAnim();
        animator.SetTrigger("Die");
        if (IsMine)
            After(LastRest, NetworkObject.Despawn);
    }

    /// <summary>An effect of a skill: before it, and turned as it is.</summary>
    private void Show(string effect)
    {
        var pivot = (EffectsPivot ?? SceneObject).Transform;
        if (Engine.Templates.TryFind(effect, out var template))
            template.Instantiate(null, pivot.Position, Maths.Look(Maths.Flat(Transform.Forward)));
    }
}
