using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// A wild creature as everybody in the room sees it. Its owner lets it live; every client takes its wounds and plays its attacks
/// for itself, and hurts its own player alone.
/// </summary>
public abstract class MobBase : Component, IRPCDamageReceiver, IPostInject, ISubBean, IDead, IBarBearer
{
    /// <summary>The remote call that takes it away.</summary>
    internal const string DestroyCall = nameof(DestroyMob);

    /// <summary>Seconds between two looks at the ground.</summary>
    private const float StepTime = 0.25f;

    /// <summary>Seconds after which a hit has reached everybody, or never will.</summary>
    private const float HitTravelTime = 5;

    /// <summary>Metres from whoever struck it to which it gives way at most: his next blow still reaches it.</summary>
    private const float RecoilReach = 1.3f;

    private static readonly int moveHash = AnimatorGraph.Id("Move");

    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ILootManager lootManager = null!;
    [Inject] private readonly IMobsHealthBarsManager mobsHealthBarsManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private MobBehaviourBase dieBehaviour = null!;
    private Body body = null!;
    private BlowFeedback feedback = null!;
    private SlowUpdateProc? slowUpdateProc;
    private string mobName = "";
    private int spawnerHash;
    private bool knowsHealth;
    private float? differsSince;
    private DamageContainer lastHit;

    /// <summary>The way that it still has to go back from a blow.</summary>
    private Vector3 recoil;

    /// <summary>Its kind.</summary>
    public MobInfo Info { get; private set; } = null!;

    public float Health { get; private set; }

    public float MaxHealth => Info.MaxHealth;

    /// <summary>Text key of its name.</summary>
    public string Title => Info.GetTitle();

    /// <summary>What weapons hit.</summary>
    public Hittable Hittable { get; private set; } = null!;

    /// <summary>Empty for a creature that was made without one.</summary>
    public Guid MobInstanceId { get; private set; }

    /// <summary>Players nearer than this are noticed.</summary>
    public float ActivateDistance { get; private set; }

    /// <summary>Players nearer than this are followed.</summary>
    public float ChaiseDistance { get; private set; }

    public NetworkObject NetworkObject { get; private set; } = null!;

    public bool IsMine => NetworkObject.IsMine;

    /// <summary>Metres above its feet where its name and its wounds are shown.</summary>
    public float HeadHeight { get; set; } = 1.2f;

    /// <summary>Height of the world below which it does not go: beasts wade and don't swim, and what falls on a pond floats.</summary>
    public float Lowest { get; set; } = float.MinValue;

    /// <summary>Where its teeth, hooves or claws are.</summary>
    public SceneObject WeaponPlaceholder { get; set; } = null!;

    /// <summary>Metres for each call of <see cref="ApplyMovementInput"/>, by how fast it wants to go.</summary>
    public Curve? MovementCurve { get; set; }

    /// <summary>How many have hurt it so far, for whom the same ones have arrived. Begins anew after 255.</summary>
    internal byte Hits { get; private set; }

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

    /// <summary>An attack is being played here.</summary>
    protected bool AttackRPCReceived { get; set; }

    protected bool Inited { get; private set; }

    protected IPlayersIdManager PlayersIdManager => playersIdManager;

    protected ITerrainManager TerrainManager => terrainManager;

    /// <summary>Where that lies which it leaves.</summary>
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
        Health = Info.MaxHealth;
        feedback = context.InjectDependenciesTo(new BlowFeedback(SceneObject) { HeadHeight = HeadHeight });
        (IdleBehaviour, ActiveBehaviour, dieBehaviour) =
            (MakeBehaviour(Info.IdleBehaviourId), MakeBehaviour(Info.ActiveBehaviourId), MakeBehaviour(Info.DieBehaviourId));
        CurrentBehaviour = IdleBehaviour;
        mobManager.RegisterMobInstance(this);
        mobsHealthBarsManager.ShowMobHealthBar(this);
        TakeOwnership();
        if (!Info.CanFlight)
            slowUpdateProc = new(new GroundFitter.GroundFitter(body, Transform).UpdatePosition, StepTime);
        ActivateDistance = Info.ActivateDistance;
        ChaiseDistance = ActivateDistance + Info.AdditionalChaiseDistance;
        Inited = true;
    }

    /// <summary>Lets all see the attack of that number. For the owner.</summary>
    public void Attack(int actionIndex) => NetworkObject.Call(nameof(RPCAttack), Receivers.All, actionIndex);

    public void ChangeBehaviour(MobBehaviourBase newBehaviour)
    {
        if (newBehaviour == CurrentBehaviour)
            return;
        CurrentBehaviour.OnExitBehaviour();
        CurrentBehaviour = newBehaviour;
        newBehaviour.OnEnterBehaviour();
    }

    public void ChangeBehaviourToIdle() => ChangeBehaviour(IdleBehaviour);

    /// <summary>While it changes hands it stays where it is.</summary>
    public void SetOwnershipTransfer(bool ownershipIsChanging)
    {
        if (ownershipIsChanging)
        {
            (body.IsKinematic, Animator.AppliesMotion) = (true, false);
            return;
        }
        TakeOwnership();
        if (IsMine)
            CurrentBehaviour.FindNewTarget();
    }

    /// <param name="forward">Where it looks and goes.</param>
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

    /// <summary>
    /// What the owner says of its health. Hits reach everybody by themselves, sooner or later: his word counts for who has the same
    /// ones, and for who came after some of them.
    /// </summary>
    /// <param name="hits">See <see cref="Hits"/>.</param>
    internal void LearnHealth(float health, byte hits)
    {
        var isFirst = !knowsHealth && Hits == 0;
        knowsHealth = true;
        if (!Inited || IsDead() || (!isFirst && IsOnItsWay(hits)))
            return;
        (Health, Hits) = (Math.Min(health, MaxHealth), hits);
        if (!IsDead())
            return;
        if (isFirst)
            // It died before this player came, and nobody here had a part in it.
            ChangeBehaviour(dieBehaviour);
        else
            OnDie(lastHit);
    }

    /// <summary>The body goes pale, and is not seen any more after that many seconds.</summary>
    internal void Leave(float seconds) => SceneObject.Get<IFightLook>()?.Leave(seconds);

    /// <summary>A dead body is in nobody's way.</summary>
    internal void LetThrough()
    {
        body.IsKinematic = true;
        foreach (var collider in SceneObject.Components.OfType<Collider>())
            collider.IsTrigger = true;
    }

    protected override void OnCreated()
    {
        (NetworkObject, body, Animator) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Body>()!, SceneObject.Get<Animator>()!);
        Hittable = SceneObject.Get<Hittable>()!;
    }

    protected override void OnEnabled()
    {
        if (Inited)
            return;
        if (NetworkObject.CreationData is not [string name, int hash, .. var rest])
        {
            Engine.Log.Error($"No InstantiationData {SceneObject.Name}", this);
            return;
        }
        (mobName, spawnerHash) = (name, hash);
        MobInstanceId = rest is [Guid id, ..] ? id : Guid.Empty;
        SceneContext.Instance.InjectDependenciesTo(this);
    }

    protected override void OnUpdate()
    {
        if (!Inited || !IsMine)
            return;
        slowUpdateProc?.ProceedOnFixedUpdate(Engine.Clock.Delta);
        if (recoil == Vector3.Zero)
            return;
        var step = recoil * (1 - MathF.Exp(-9 * Engine.Clock.Delta));
        Transform.Position += step;
        recoil = recoil.LengthSquared() > 1e-4f ? recoil - step : Vector3.Zero;
    }

    protected override void OnDestroyed()
    {
        if (Inited)
            mobManager.UnregisterMobInstance(this);
    }

    protected virtual void OnDamageReceived(DamageContainer damageContainer)
    {
        if (!IsMine)
            return;
        if (CurrentBehaviour == IdleBehaviour)
            ChangeBehaviour(ActiveBehaviour);
        if (damageContainer.IsHardHit)
        {
            CurrentBehaviour.InterruptAttack();
            AttackRPCReceived = false;
        }
        CurrentBehaviour.OnHit();
    }

    protected virtual void OnDie(DamageContainer damageContainer)
    {
        if (IsMine)
            lootManager.SendLootEvent(Info.LootType, LootPlace, Transform.Rotation, damageContainer.LootMultiplier);
        ChangeBehaviour(dieBehaviour);
        mobManager.MobDied(this, damageContainer);
    }

    [RemoteCall(SentBy.Anyone)]
    private void RPCApplyDamage(DamageContainer damage, CallInfo call)
    {
        if (!Inited || IsDead() || !feedback.IsHonest(damage, call))
            return;
        Health -= damage.DamageAmount;
        Hits++;
        (lastHit, differsSince) = (damage, null);
        if (feedback.Show(damage, call) is { } from && IsMine)
            GiveWay(Maths.Flat(Transform.Position - from), damage.IsHardHit ? 0.55f : 0.33f);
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
        // With nobody near to attack, it has gone back to idling already, and plays nothing.
        CurrentBehaviour.RPCAttackReceived(actionIndex);
        AttackRPCReceived = true;
    }

    [RemoteCall(SentBy.Anyone)]
    private void DestroyMob(CallInfo call)
    {
        if (IsMine && (call.SentByHost || call.Sender == NetworkObject.OwnerActor))
            NetworkObject.Despawn();
    }

    /// <summary>A hit that one of the two has counted has not reached the other yet.</summary>
    private bool IsOnItsWay(byte hits)
    {
        differsSince = hits == Hits ? null : differsSince ?? Engine.Clock.Time;
        return differsSince is { } since && Engine.Clock.Time - since < HitTravelTime;
    }

    /// <param name="away">From whoever struck it.</param>
    /// <param name="most">Metres.</param>
    private void GiveWay(Vector3 away, float most) => recoil = Maths.Normal(away) * Math.Clamp(RecoilReach - away.Length(), 0, most);

    private void TakeOwnership() => (body.IsKinematic, Animator.AppliesMotion) = (!IsMine, IsMine);

    private MobBehaviourBase MakeBehaviour(string id)
    {
        var behaviour = databaseManager.GetInfo<MobBehaviourBaseInfo>(id)?.GetNewBehaviourInstance()
            ?? throw new InvalidOperationException($"There is no behaviour '{id}'.");
        context.InjectDependenciesTo(behaviour);
        behaviour.Init(this);
        return behaviour;
    }
}
