using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The place where a boss is called and fought. A player who has the required items can call the boss, and the host spawns it. The arena
/// plays the effects of the fight.
/// </summary>
public sealed class BossArena : Component, IPostInject, ISubBean, IRoomEventTarget, IInRoomTarget, IConnectionTarget
{
    /// <summary>Largest distance between a caller and the place of the call, in metres. The host ignores calls from farther away.</summary>
    private const float CallDistance = 15;

    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IHandOverManager handOverManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private InteractObject? interactObject;
    private BossBehaviour? bossBehaviour;

    /// <summary>Id of the payment for the boss whom the local player has called, until a boss comes. Otherwise null.</summary>
    private string? payment;

    /// <summary>What the local player has last paid for a boss in a friend's world, or null.</summary>
    private HandOver? paidAsGuest;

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

    /// <summary>What the local player has paid for the present boss in a friend's world, or null.</summary>
    private HandOver? PaidForPresentBoss =>
        Boss?.NetworkObject.CreationData is [int caller] && paidAsGuest?.id.StartsWith(PaymentsOf(caller), StringComparison.Ordinal) == true
            ? paidAsGuest : null;

    public IReadOnlyList<Transform> GetInteractivePoints() => [.. InteractivePointsHolder?.Children.Select(point => point.Transform) ?? []];

    public void PostInject()
    {
        var option = new InteractOptionData
        {
            OptionName = InteractOptionName.VizuvCall,
            InteractionType = InteractionType.SpawnBoss,
            Told = TellMissing,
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
        handOverManager.AcceptedLater += ResumePayment;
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
        payment = PaymentsOf(Engine.Rooms.LocalPlayer.ActorNumber) + Guid.NewGuid();
        Engine.Rooms.Raise(NetworkEventCodes.SpawnBoss, payment, Receivers.All);
        Play(SpawnEffectsHolder);
    }

    public void OnMasterSwitched(RoomPlayer master) => EndWorld();

    /// <summary>
    /// If a guest's own connection breaks, his friends may fight on. The host decides whether the guest gets back what he has paid, when he
    /// is there again.
    /// </summary>
    public void OnDisconnected(DisconnectCause cause)
    {
        if (cause != DisconnectCause.DisconnectedByClient && PaidForPresentBoss is { } price)
            handOverManager.Begin(price.id, price);
        paidAsGuest = null;
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code == NetworkEventCodes.LeaveRoom)
            EndWorld();
        if (raised.Code != NetworkEventCodes.SpawnBoss || !Engine.Rooms.IsMaster || !IsEmpty)
            return;
        if (Engine.Rooms.Players.GetValueOrDefault(raised.Sender) is { } player
            && playersIdManager.GetPlayerInstance(player) is { IsLiving: true } caller
            && System.Numerics.Vector3.Distance(caller.Transform.Position, CallPoint.Transform.Position) < CallDistance
            && bossManager.SpawnWorldBoss(BossName, BossSpawnPoint.Transform.Position, raised.Sender) is { } boss
            && raised.Content is string paid)
        {
            // While the boss fights, a guest who comes back can fight on, so his payment stands.
            handOverManager.AcceptWhile(player.UserId, paid, () => boss.IsAlive());
            boss.OnDeath += (_, _, _) => handOverManager.Accepted(player.UserId, paid);
        }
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
        if (payment is not null && boss.NetworkObject.CreationData is [int caller] && caller == Engine.Rooms.LocalPlayer.ActorNumber)
            Pay(boss, payment);
        payment = null;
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
        for (var i = 0; i < Resting.Count; i++)
            if (Resting[i].ActiveSelf != IsEmpty)
                Resting[i].SetActive(IsEmpty);
    }

    protected override void OnDestroyed()
    {
        interactObject?.ClearOptions();
        handOverManager?.AcceptedLater -= ResumePayment;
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

    /// <summary>
    /// Takes the required items from the local player. If this is his own world and it ends before the boss dies or leaves, he gets them
    /// back in the next world. In a friend's world, see <see cref="EndWorld"/>.
    /// </summary>
    private void Pay(BossBehaviour boss, string payment)
    {
        // He may have put some of the items away since he called the boss.
        var price = new HandOver
        {
            id = payment,
            given = ItemsNeeded.ToDictionary(need => need.Item.GetName(), need => Math.Min(need.NeededAmount, CountOf(need))),
        };
        if (!Engine.Rooms.IsMaster)
            paidAsGuest = price;
        else
        {
            handOverManager.Begin(payment, price);
            boss.OnDeath += (_, _, _) => handOverManager.End(payment, accepted: true);
            boss.OnDespawn += (_, _) =>
            {
                // While the host closes his world, his friends go home, so the boss may leave because nobody fights him any more.
                if (Engine.Rooms.CurrentRoom is { IsOpen: true })
                    handOverManager.End(payment, accepted: true);
            };
        }
        foreach (var (item, amount) in ItemsNeeded)
            inventoryManager.RemoveInventoryItem(item, amount);
    }

    /// <summary>
    /// If the host leaves or closes the world during the fight, a guest gets back what he has paid. He gets it in the next world, as what
    /// doesn't fit into his bag would be left in this one.
    /// </summary>
    private void EndWorld()
    {
        if (PaidForPresentBoss is { } price)
            handOverManager.ReturnLater(price);
        paidAsGuest = null;
    }

    /// <summary>
    /// Called when a guest is back whose connection broke during the fight. If that happens again, or if the host ends the fight, he still
    /// gets back what he has paid.
    /// </summary>
    private void ResumePayment(HandOver accepted)
    {
        if (accepted.id.StartsWith(BossName, StringComparison.Ordinal))
            paidAsGuest = accepted;
    }

    /// <summary>Returns how the ids of all payments for this boss begin that a player makes during his visit.</summary>
    private string PaymentsOf(int player) => $"{BossName}/{player}/";

    /// <summary>Whether a player can call the boss. The boss would not fight a dead player or a spirit, but leave at once.</summary>
    private bool CanCall()
    {
        if (!IsEmpty || playerManager.GetLocalPlayer() is not { IsLiving: true })
            return false;
        // Asked in every physics step: a loop by index allocates nothing.
        for (var i = 0; i < ItemsNeeded.Count; i++)
            if (CountOf(ItemsNeeded[i]) < ItemsNeeded[i].NeededAmount)
                return false;
        return true;
    }

    /// <summary>Lists the required items that the player lacks, with the number that he has and the number needed.</summary>
    private string TellMissing()
    {
        var missing = ItemsNeeded.Where(need => CountOf(need) < need.NeededAmount)
            .Select(need => $"{localizationManager.Translate(need.Item.GetTitle())} {CountOf(need)}/{need.NeededAmount}");
        return string.Join(", ", missing) is { Length: > 0 } list ? $" ({list})" : "";
    }

    private int CountOf(CraftComponentInfo need) => inventoryManager.GetItemInventoryCount(need.Item.GetName());
}

/// <summary>The trigger volume in which players can call the boss.</summary>
public sealed class BossSpawnTrigger : Component
{
    private BossArena? bossArena;

    protected override void OnStart() => bossArena = SceneObject.GetAbove<BossArena>();

    protected override void OnTriggerStayed(Collider other) => bossArena?.Report(other, isInside: true);

    protected override void OnTriggerLeft(Collider other) => bossArena?.Report(other, isInside: false);
}
