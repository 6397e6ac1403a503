using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// A wild creature that all players of a room share. Its owner controls it. Every client applies the damage and plays the attacks by
/// itself, and attacks hurt only its own player.
/// </summary>
public abstract class MobBase : Component, IRPCDamageReceiver, IPostInject, ISubBean, IDead, IBarBearer
{
    /// <summary>Name of the remote call that removes the creature.</summary>
    internal const string DestroyCall = nameof(DestroyMob);

    /// <summary>How far above the feet the search for what is below them begins, in metres.</summary>
    private const float FootingSearch = 0.3f;

    /// <summary>A creature that is hit minds its attacker until he is this many metres farther away.</summary>
    private const float Alarm = 4;

    private static readonly int moveHash = AnimatorGraph.Id("Move");

    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ILootManager lootManager = null!;
    [Inject] private readonly IMobsHealthBarsManager mobsHealthBarsManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private MobBehaviourBase dieBehaviour = null!;
    private HitFeedback feedback = null!;
    private MobHealth? health;
    private string mobName = "";
    private int spawnerHash;
    private int groundLayers;
    private DamageContainer lastHit;

    /// <summary>The data of the creature's type.</summary>
    public MobInfo Info { get; private set; } = null!;

    public float Health => health?.Left ?? 0;

    public float MaxHealth => Info.MaxHealth;

    /// <summary>Translation key of the creature's name.</summary>
    public string Title => Info.GetTitle();

    /// <summary>The component that weapons hit.</summary>
    public Hittable Hittable { get; private set; } = null!;

    /// <summary>Id of the creature. Empty if it was spawned without one.</summary>
    public Guid MobInstanceId { get; private set; }

    /// <summary>Distance up to which the creature notices players, in metres.</summary>
    public float ActivateDistance { get; private set; }

    /// <summary>Distance up to which the creature follows players, in metres.</summary>
    public float ChaiseDistance { get; private set; }

    /// <summary>The nearest player who has hit the creature. It minds him up to the <see cref="AlarmDistance"/>.</summary>
    public Transform? Attacker { get; private set; }

    /// <summary>
    /// Distance up to which the creature follows its attacker or runs from him, in metres. Arrows come from farther away than most creatures
    /// notice anybody. 0 if nobody has hit it, or since it came near a player or calmed down.
    /// </summary>
    public float AlarmDistance { get; internal set; }

    public NetworkObject NetworkObject { get; private set; } = null!;

    public bool IsMine => NetworkObject.IsMine;

    /// <summary>Height above the feet at which the name and the damage numbers are shown, in metres.</summary>
    public float HeadHeight { get; set; } = 1.2f;

    /// <summary>
    /// Height in the world below which the creature doesn't go: it can wade, but not swim. What falls into a pond floats at this height.
    /// </summary>
    public float Lowest { get; set; } = float.MinValue;

    /// <summary>The object at the creature's teeth, hooves or claws, where its attacks hit.</summary>
    public SceneObject WeaponPlaceholder { get; set; } = null!;

    /// <summary>
    /// Distance in metres by which each call of <see cref="ApplyMovementInput"/> moves the creature, over its forward amount.
    /// </summary>
    public Curve? MovementCurve { get; set; }

    /// <inheritdoc cref="MobHealth.Hits"/>
    internal byte Hits => health?.Hits ?? 0;

    internal MobMotion Motion { get; private set; } = null!;

    /// <summary>See <see cref="MobBehaviourBase.ShownAction"/>.</summary>
    internal int IdleActionShown
    {
        get => IdleBehaviour.ShownAction;
        set => IdleBehaviour.ShownAction = value;
    }

    protected internal Animator Animator { get; private set; } = null!;

    protected MobBehaviourBase IdleBehaviour { get; private set; } = null!;

    protected MobBehaviourBase ActiveBehaviour { get; private set; } = null!;

    protected MobBehaviourBase CurrentBehaviour { get; private set; } = null!;

    /// <summary>Whether an attack is being played on this client.</summary>
    protected bool AttackRPCReceived { get; set; }

    protected bool Inited { get; private set; }

    protected IPlayersIdManager PlayersIdManager => playersIdManager;

    protected ITerrainManager TerrainManager => terrainManager;

    /// <summary>The place where the creature's loot appears.</summary>
    protected virtual Vector3 LootPlace => Transform.Position;

    public string GetMobName() => mobName;

    public MobInfo GetMobInfo() => Info;

    public int GetSpawnerHash() => spawnerHash;

    public SceneObject GetWeaponPlaceholder() => WeaponPlaceholder;

    public float GetHealthPercent() => Health / MaxHealth;

    public virtual bool IsDead() => Health <= 0;

    public virtual void PostInject()
    {
        Info = databaseManager.GetInfo<MobInfo>(mobName) ?? throw new InvalidOperationException($"There is no creature '{mobName}'.");
        health = new(Info.MaxHealth, Engine.Clock);
        feedback = context.InjectDependenciesTo(new HitFeedback(SceneObject) { HeadHeight = HeadHeight });
        (IdleBehaviour, ActiveBehaviour, dieBehaviour) =
            (MakeBehaviour(Info.IdleBehaviourId), MakeBehaviour(Info.ActiveBehaviourId), MakeBehaviour(Info.DieBehaviourId));
        CurrentBehaviour = IdleBehaviour;
        mobManager.RegisterMobInstance(this);
        mobsHealthBarsManager.ShowMobHealthBar(this);
        Motion.Begin(IsMine);
        if (!Info.CanFlight)
            Motion.StayOnGround();
        ActivateDistance = Info.ActivateDistance;
        ChaiseDistance = ActivateDistance + Info.AdditionalChaiseDistance;
        Inited = true;
    }

    /// <summary>Plays the attack with this index on all clients. Only the owner calls it.</summary>
    public void Attack(int actionIndex) => NetworkObject.Call(nameof(RPCAttack), Receivers.All, actionIndex);

    public void ChangeBehaviour(MobBehaviourBase newBehaviour)
    {
        if (newBehaviour == CurrentBehaviour)
            return;
        CurrentBehaviour.OnExitBehaviour();
        CurrentBehaviour = newBehaviour;
        newBehaviour.OnEnterBehaviour();
    }

    public void ChangeBehaviourToIdle()
    {
        AlarmDistance = 0;
        ChangeBehaviour(IdleBehaviour);
    }

    /// <summary>Holds the creature in place while it gets another owner, and lets it go on afterwards.</summary>
    public void SetOwnershipTransfer(bool ownershipIsChanging)
    {
        if (ownershipIsChanging)
        {
            Motion.Hold();
            return;
        }
        Motion.Begin(IsMine);
        if (!IsMine)
            return;
        CurrentBehaviour.FindNewTarget();
        // The previous owner may have given the creature away before he learned of its death.
        if (IsDead())
            DropLoot();
    }

    /// <param name="forward">Direction in which the creature looks and walks.</param>
    /// <param name="forwardAmount">0 stands, 1 runs.</param>
    public void ApplyMovementInput(Vector3 forward, float forwardAmount)
    {
        forward = Maths.Normal(forward);
        if (forward == Vector3.Zero)
            return;
        Transform.Rotation = Maths.Look(forward);
        Animator.SetFloat(moveHash, forwardAmount);
        if (Info.UseMoveCurve && MovementCurve is { } curve)
            Transform.Position += forward * curve.At(forwardAmount);
    }

    public void Kill() =>
        NetworkObject.Call(nameof(RPCApplyDamage), Receivers.All, new DamageContainer { DamageAmount = Health });

    void IRPCDamageReceiver.RPCApplyDamage(DamageContainer damage) =>
        RPCApplyDamage(damage, new(Engine.Rooms.LocalPlayer.ActorNumber, Engine.Rooms.IsMaster));

    /// <inheritdoc cref="MobHealth.Learn"/>
    internal void LearnHealth(float owners, byte hits)
    {
        if (health is null || IsDead())
            return;
        var wasKnown = health.IsKnown;
        health.Learn(Math.Min(owners, MaxHealth), hits);
        if (!IsDead())
            return;
        if (wasKnown)
            OnDie(lastHit);
        else
            // The creature died before this player joined, so its death isn't reported here.
            ChangeBehaviour(dieBehaviour);
    }

    /// <summary>
    /// Returns the place below the creature on which it can lie: on the land, on a floor or on another firm thing. Null while the land
    /// there isn't loaded.
    /// </summary>
    internal Vector3? FindFooting()
    {
        var place = Transform.Position;
        if (!terrainManager.TryGetPointOnTerrain(place, out var ground))
            return null;
        var start = place with { Y = Math.Max(place.Y, ground.Y) + FootingSearch };
        return Engine.Physics.Raycast(start, -Vector3.UnitY, out var hit, mask: groundLayers) ? hit.Point : ground;
    }

    /// <summary>Lets the dead body turn pale and hides it after a number of seconds.</summary>
    internal void Leave(float seconds) => SceneObject.Get<IFightLook>()?.ShowDeath(seconds);

    protected override void OnCreated()
    {
        (NetworkObject, Animator) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Animator>()!);
        (Hittable, Motion) = (SceneObject.Get<Hittable>()!, new(SceneObject));
        groundLayers = Engine.Layers.Mask([.. GameLayers.Ground]);
    }

    protected override void OnEnabled()
    {
        if (Inited)
            return;
        if (NetworkObject.CreationData is not [string name, int hash, .. var rest]
            || !SceneContext.Instance.GetBean<IDatabaseManager>().IsInfoType(name, typeof(MobInfo)))
        {
            Engine.Log.Error($"No InstantiationData {SceneObject.Name}", this);
            // Another player may have sent anything. If the object stayed, he could give it to this player, whose game can't control it.
            SceneObject.Destroy();
            return;
        }
        (mobName, spawnerHash) = (name, hash);
        MobInstanceId = rest is [Guid id, ..] ? id : Guid.Empty;
        SceneContext.Instance.InjectDependenciesTo(this);
    }

    protected override void OnUpdate()
    {
        if (Inited && IsMine)
            Motion.Update(Engine.Clock.Delta);
    }

    protected override void OnDestroyed()
    {
        if (!Inited)
            return;
        if (IsDead())
            lootManager.DropOnce(Info.LootType, LootPlace, Transform.Rotation, lastHit.LootMultiplier, NetworkObject.Id);
        mobManager.UnregisterMobInstance(this);
    }

    protected virtual void OnDamageReceived(DamageContainer damageContainer)
    {
        // Every client stops the attack by itself. Otherwise, it would still hurt the players who don't control the creature.
        if (damageContainer.IsHardHit)
        {
            CurrentBehaviour.InterruptAttack();
            AttackRPCReceived = false;
        }
        if (!IsMine)
            return;
        if (CurrentBehaviour == IdleBehaviour)
            ChangeBehaviour(ActiveBehaviour);
        CurrentBehaviour.OnHit();
    }

    protected virtual void OnDie(DamageContainer damageContainer)
    {
        if (IsMine)
            DropLoot();
        ChangeBehaviour(dieBehaviour);
        mobManager.MobDied(this, damageContainer);
    }

    [RemoteCall(SentBy.Anyone)]
    private void RPCApplyDamage(DamageContainer damage, CallInfo call)
    {
        if (health is null || IsDead() || !feedback.IsValid(damage, call))
            return;
        health.Lose(damage.DamageAmount);
        lastHit = damage;
        if (feedback.Show(damage, call)?.Transform is { } dealer && IsMine)
        {
            Motion.GiveWay(Maths.Flat(Transform.Position - dealer.Position), damage.IsHardHit ? 0.55f : 0.33f);
            var distance = Vector3.Distance(Transform.Position, dealer.Position);
            // Two archers would have the creature run to and fro between them if each hit turned it round.
            if (AlarmDistance == 0 || !Attacker.IsAlive() || distance <= Vector3.Distance(Transform.Position, Attacker.Position))
                (Attacker, AlarmDistance) = (dealer, distance + Alarm);
        }
        OnDamageReceived(damage);
        if (IsDead())
            OnDie(damage);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCAttack(int actionIndex)
    {
        if (!Inited || IsDead())
            return;
        ChangeBehaviour(ActiveBehaviour);
        // If there is nobody near to attack, the creature is idle again by now and plays nothing.
        CurrentBehaviour.RPCAttackReceived(actionIndex);
        AttackRPCReceived = true;
    }

    [RemoteCall(SentBy.Anyone)]
    private void DestroyMob(CallInfo call)
    {
        if (IsMine && (call.SentByHost || call.Sender == NetworkObject.OwnerActor))
            NetworkObject.Despawn();
    }

    private void DropLoot() =>
        lootManager.SendLootEvent(Info.LootType, LootPlace, Transform.Rotation, lastHit.LootMultiplier, NetworkObject.Id);

    private MobBehaviourBase MakeBehaviour(string id)
    {
        var behaviour = databaseManager.GetInfo<MobBehaviourBaseInfo>(id)?.GetNewBehaviourInstance()
            ?? throw new InvalidOperationException($"There is no behaviour '{id}'.");
        context.InjectDependenciesTo(behaviour);
        behaviour.Init(this);
        return behaviour;
    }
}
