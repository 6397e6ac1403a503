using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The place where a boss is called and fought. A player who has the required items can call the boss, and the host spawns it. The arena
/// plays the effects of the fight.
/// </summary>
public sealed class BossArena : Component, IPostInject, ISubBean, IRoomEventTarget
{
    /// <summary>Largest distance between a caller and the place of the call, in metres. The host ignores calls from farther away.</summary>
    private const float CallDistance = 15;

    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private InteractObject? interactObject;
    private BossPayment? payment;
    private BossBehaviour? bossBehaviour;

    /// <summary>Tag of the boss.</summary>
    [SelectiveString("BossesNames")]
    public string BossName { get; set; } = "";

    public IReadOnlyList<CraftComponentInfo> ItemsNeeded { get; set; } = [];

    /// <summary>The place at which players call the boss.</summary>
    public SceneObject CallPoint { get; set; } = null!;

    public SceneObject BossSpawnPoint { get; set; } = null!;

    /// <summary>Parent of the points between which the boss moves.</summary>
    public SceneObject? InteractivePointsHolder { get; set; }

    /// <summary>The effects for the call, the begin of the fight and the death of the boss, and for each of its phases.</summary>
    public SceneObject? SpawnEffectsHolder { get; set; }

    public SceneObject? EngageEffectsHolder { get; set; }

    public SceneObject? DeathEffectsHolder { get; set; }

    public IReadOnlyList<SceneObject?> PhaseEffectsHolders { get; set; } = [];

    /// <summary>
    /// What is shown until the boss is called: his resting figure, for living players and for spirits, and objects that would be in his
    /// way.
    /// </summary>
    public IReadOnlyList<SceneObject> Resting { get; set; } = [];

    /// <summary>The boss while it is there and alive, otherwise null.</summary>
    public BossBehaviour? Boss => bossBehaviour.IsAlive() && !bossBehaviour.IsDead() ? bossBehaviour : null;

    /// <summary>Whether the arena holds neither the boss nor his dead body.</summary>
    public bool IsEmpty => !bossBehaviour.IsAlive();

    public IReadOnlyList<Transform> GetInteractivePoints() => [.. InteractivePointsHolder?.Children.Select(point => point.Transform) ?? []];

    public void PostInject()
    {
        payment = context.InjectDependenciesTo(new BossPayment(this));
        var option = new InteractOptionData
        {
            OptionName = InteractOptionName.VizuvCall,
            InteractionType = InteractionType.SpawnBoss,
            Told = payment.TellMissing,
            Callback = _ => SpawnBoss(),
            // A player who presses the key of another option twice must not call the boss.
            ComesLast = true,
            ComesBeforePets = true,
        };
        interactObject = context.InjectDependenciesTo(new InteractObject([option], () =>
        {
            option.IsAvailable = CanCall();
            return IsEmpty;
        }));
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => interactObject.Renew(), EventContextType.Scene);
        bossManager.RegisterBossArena(this);
        Engine.Rooms.AddTarget(this);
    }

    /// <summary>
    /// Asks the host for the boss, if the player can call it. The required items are taken from him when the boss appears.
    /// </summary>
    public void SpawnBoss()
    {
        interactObject!.ClearOptions();
        // Offer the option again only after the player has left the place.
        interactObject.SetEntered(true);
        if (!CanCall())
            return;
        Engine.Rooms.Raise(NetworkEventCodes.SpawnBoss, payment!.Promise(), Receivers.All);
        Play(SpawnEffectsHolder);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code == NetworkEventCodes.SpawnBoss && Engine.Rooms.IsMaster && IsEmpty
            && Engine.Rooms.Players.GetValueOrDefault(raised.Sender) is { } player
            && playersIdManager.GetPlayerInstance(player) is { IsLiving: true } caller
            && System.Numerics.Vector3.Distance(caller.Transform.Position, CallPoint.Transform.Position) < CallDistance
            && bossManager.SpawnWorldBoss(BossName, BossSpawnPoint.Transform.Position, raised.Sender) is { } boss
            && raised.Content is string paid)
            payment!.Accept(player, paid, boss);
    }

    public void OnBossInstantiated(BossBehaviour boss)
    {
        bossBehaviour = boss;
        interactObject!.Renew();
        boss.SetArenaInstance(this);
        boss.OnEngage += _ => Play(EngageEffectsHolder);
        boss.OnPhaseChange += (_, phase) =>
        {
            Play(PhaseEffectsHolders.ElementAtOrDefault(phase));
            boss.EndPhaseChange();
        };
        boss.OnDeath += (_, _, _) => Play(DeathEffectsHolder);
        payment!.Take(boss);
    }

    internal void Report(Collider other, bool isInside)
    {
        if (isInside && playerManager.GetLocalPlayer() is { IsLiving: true })
            interactObject?.OnTriggerStay(other);
        else
            interactObject?.OnTriggerExit(other);
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    /// <summary>Shows the resting figure only while the boss isn't there.</summary>
    protected override void OnUpdate()
    {
        if (IsEmpty && Engine.Rooms.InRoom)
            payment?.End();
        for (var i = 0; i < Resting.Count; i++)
            if (Resting[i].ActiveSelf != IsEmpty)
                Resting[i].SetActive(IsEmpty);
    }

    protected override void OnDestroyed()
    {
        interactObject?.ClearOptions();
        payment?.Dispose();
        Engine.Rooms.RemoveTarget(this);
    }

    private static void Play(SceneObject? effects)
    {
        if (effects is null)
            return;
        effects.SetActive(true);
        foreach (var emitter in effects.AllBelow<ParticleEmitter>())
            emitter.Play();
    }

    /// <summary>Whether a player can call the boss. The boss would not fight a dead player or a spirit, but leave at once.</summary>
    private bool CanCall() => IsEmpty && playerManager.GetLocalPlayer() is { IsLiving: true } && payment!.IsAffordable();
}

/// <summary>The trigger volume in which players can call the boss.</summary>
public sealed class BossSpawnTrigger : Component
{
    private BossArena? bossArena;

    protected override void OnStart() => bossArena = SceneObject.GetAbove<BossArena>();

    protected override void OnTriggerStayed(Collider other) => bossArena?.Report(other, isInside: true);

    protected override void OnTriggerLeft(Collider other) => bossArena?.Report(other, isInside: false);
}
