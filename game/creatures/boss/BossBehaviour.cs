using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The base of all bosses: arrival, choice of the target, phases, damage and death. The host decides everything, and the other machines
/// show it. See <see cref="BossCasting"/> for the skills.
/// </summary>
public abstract class BossBehaviour : Component, ISubBean, IRPCDamageReceiver, IStateStream, IDead, IBarBearer
{
    /// <summary>Seconds until the dead body disappears.</summary>
    private const float LastRest = 5;

    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private Body body = null!;
    private Animator animator = null!;
    private HitFeedback feedback = null!;
    private IBossInfo bossInfo = null!;
    private BossPhaseInfo[] bossPhases = [];
    private Guid currentTarget;
    private string? lastPlayerName;

    /// <summary>The last skill that the boss has used in its current phase, or null.</summary>
    private ISkillInfo? lastSkill;
    private int nextPhaseIndex;
    private double arrivedAt;
    private bool isInitialized;
    private bool isDead;
    private bool isEngaged;
    private bool isAway;

    /// <summary>Raised with the boss's name, the number of its phase, and the name of the player who has killed it.</summary>
    public event Action<string, int, string?>? OnDeath;

    public event Action<string>? OnEngage;

    public event Action<string, int>? OnPhaseChange;

    /// <summary>
    /// Raised with the boss's name, the number of its phase, the skill, and the name of the player at whom the skill is aimed.
    /// </summary>
    public event Action<string, int, string, string?>? OnSkillUsed;

    public event Action<string, int>? OnDespawn;

    [SelectiveString("BossesNames")]
    public string BossName { get; set; } = "";

    /// <summary>
    /// Whether the fight begins when the boss appears, instead of with the first player in reach. Such a boss leaves at once if nobody is
    /// there.
    /// </summary>
    public bool EngageOnSpawn { get; set; } = true;

    /// <summary>Whether the derived class chooses the skills. Otherwise, the boss uses any skill that would hit somebody.</summary>
    public bool OverrideSkillsUsage { get; set; } = true;

    /// <summary>Seconds after the boss has appeared in which it neither attacks nor takes damage.</summary>
    public float ArrivalTime { get; set; }

    /// <summary>Distance to the target at which the boss is near enough to strike, in metres.</summary>
    public float MeleeRadius { get; set; } = 2;

    /// <summary>Height above the feet at which the name and the damage numbers are shown, in metres.</summary>
    public float HeadHeight { get; set; } = 2;

    public string Title => BossName;

    public float MaxHealth => Health.GetMaxHealth();

    public float BarSize => 2;

    public bool IsInSight => HasArrived && !isAway && !isDead;

    /// <summary>The objects that are switched on with each phase, by the phase's number.</summary>
    public IReadOnlyList<SceneObject?> PhaseObjects { get; set; } = [];

    /// <summary>Number of the current phase. -1 before the first one.</summary>
    public int CurrentPhaseNumber => nextPhaseIndex - 1;

    public Transform? CurrentTargetTransform => TargetPlayer?.Transform;

    public NetworkObject NetworkObject { get; private set; } = null!;

    public BossHealth Health { get; private set; } = null!;

    public Hittable Hittable { get; private set; } = null!;

    internal NetworkPlayer? TargetPlayer => playersIdManager.GetPlayerInstance(currentTarget);

    protected Animator Animator => animator;

    private protected BossLegs Legs { get; private set; } = null!;

    private protected BossCasting Casting { get; private set; } = null!;

    protected BossArena? ArenaInstance { get; private set; }

    /// <summary>Keeps the boss from choosing skills by itself while it does something else.</summary>
    protected bool LockSkills { get; set; }

    float IBarBearer.Health => Health.GetHealth();

    private bool IsMine => NetworkObject.IsMine;

    private bool HasArrived => isInitialized && Engine.Clock.Time >= arrivedAt;

    public bool IsDead() => isDead;

    public string GetName() => BossName;

    public void SetArenaInstance(BossArena arena) => ArenaInstance = arena;

    /// <summary>Shows the boss, or hides it, as when it is under water. A hidden boss can't be hit.</summary>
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
            // A player who has joined late has missed the arrival, so skip its animation.
            arrivedAt = Engine.Clock.Time;
            animator.Play("Idle");
        }
        _ = Guid.TryParse(state.ReadText(), out currentTarget);
    }

    /// <inheritdoc cref="IBossManager.IsOutOfReach"/>
    internal bool IsOutOfReach(Vector3 place) => lastSkill is { } skill && !BossSkills.IsMissile(skill)
        && !BossSkills.IsInside(place - Transform.Position, Transform.Rotation, skill.GetDamageDistance(), skill.GetDamageConeAngle());

    void IRPCDamageReceiver.RPCApplyDamage(DamageContainer damage) =>
        RPCApplyDamage(damage, new(Engine.Rooms.LocalPlayer.ActorNumber, Engine.Rooms.IsMaster));

    protected override void OnCreated()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        (NetworkObject, body, animator) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Body>()!, SceneObject.Get<Animator>()!);
        (Health, Hittable) = (SceneObject.Get<BossHealth>()!, SceneObject.Get<Hittable>()!);
        (Legs, Casting) = (new(SceneObject), SceneObject.Get<BossCasting>()!);
        feedback = context.InjectDependenciesTo(new HitFeedback(SceneObject) { HeadHeight = HeadHeight });
        Casting.Used += skill =>
        {
            lastSkill = databaseManager.FindInfo<ISkillInfo>(skill);
            OnSkillUsed?.Invoke(BossName, CurrentPhaseNumber, skill, TargetPlayer?.GetNickname() ?? lastPlayerName);
        };
        bossInfo = databaseManager.GetInfo<BossInfo>(BossName) ?? throw new InvalidOperationException($"There is no boss '{BossName}'.");
        bossPhases = [.. bossInfo.GetPhases().OrderByDescending(phase => phase.ActivationHealthPercent)];
        Health.Begin(bossInfo.GetMaxHealth(), bossInfo.GetInitHealth());
    }

    protected override void OnStart()
    {
        SetCarried(!IsMine);
        bossManager.OnBossInstantiated(this);
        arrivedAt = Engine.Clock.Time + ArrivalTime;
        // A trigger could play the animation twice on a guest's client: it would stay set if the host's first state started the animation
        // before the next animation step.
        animator.Play("Spawn");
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
        if (TargetPlayer is not { } target || !IsEnemy(target))
        {
            Casting.InterruptCurrentSkill();
            SelectTarget();
        }
        Casting.Recover(Engine.Clock.Delta);
        if (!OverrideSkillsUsage && !LockSkills)
            Casting.UseAnySkill();
    }

    /// <summary>Decides what the boss does. Called in each frame on the host.</summary>
    protected abstract void DoPhaseLogics();

    /// <summary>Called on the host when a phase begins.</summary>
    protected abstract void DoPhaseChangeLogics();

    protected void OnPhaseSwitched() => NetworkObject.Call(nameof(RPCBossPhaseChanged), Receivers.All, CurrentPhaseNumber);

    protected List<NetworkPlayer> GetPlayersWithinRadius(float radius) =>
        [.. playersIdManager.GetAllPlayerInstances().Where(player =>
            Vector3.Distance(player.Transform.Position, Transform.Position) <= radius)];

    protected void MoveToTarget()
    {
        if (CurrentTargetTransform is { } target)
            Legs.Go(target.Position - Transform.Position, isDashing: false);
    }

    protected bool IsTargetReached() =>
        CurrentTargetTransform is not { } target || Vector3.Distance(target.Position, Transform.Position) < MeleeRadius;

    /// <summary>Whether the game moves the boss, through all obstacles, instead of its animations.</summary>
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
            Casting.Learn(phase);
        }
    }

    /// <summary>Chooses the nearest player as target. If there is none, the fight is over and the boss disappears.</summary>
    private void SelectTarget()
    {
        var place = Transform.Position;
        var nearest = playersIdManager.GetAllPlayerInstances().Where(IsEnemy)
            .MinBy(player => Vector3.DistanceSquared(player.Transform.Position, place));
        currentTarget = nearest?.PlayerId ?? Guid.Empty;
        if (nearest is not null && !isEngaged)
            Engage();
        if (nearest is not null || !isEngaged)
            return;
        OnDespawn?.Invoke(BossName, CurrentPhaseNumber);
        NetworkObject.Despawn();
    }

    /// <summary>Whether a player is alive and hasn't left the place of the fight.</summary>
    private bool IsEnemy(NetworkPlayer player) => player.IsLiving
        && Vector3.Distance(player.Transform.Position, ArenaInstance?.Transform.Position ?? Transform.Position) < bossInfo.GetEvadeRadius();

    [RemoteCall(SentBy.Owner)]
    private void RPCBossPhaseChanged(int phaseNumber)
    {
        lastSkill = null;
        OnPhaseChange?.Invoke(BossName, phaseNumber);
        PhaseObjects.ElementAtOrDefault(phaseNumber)?.SetActive(true);
    }

    [RemoteCall(SentBy.Anyone)]
    private void RPCApplyDamage(DamageContainer damage, CallInfo call)
    {
        if (isDead || !HasArrived || isAway || !feedback.IsValid(damage, call))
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
        Casting.InterruptCurrentSkill();
        Legs.Stop();
        animator.SetTrigger("Die");
        if (IsMine)
            After(LastRest, NetworkObject.Despawn);
    }
}
