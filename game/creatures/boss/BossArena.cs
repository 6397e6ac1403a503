using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The place where a boss is called and fought. Whoever brings what it asks for can call it; the host lets it come. The arena shows
/// what the boss does.
/// </summary>
public sealed class BossArena : Component, IPostInject, ISubBean, IRoomEventTarget
{
    /// <summary>Metres from the place of the call from which the host still believes in it.</summary>
    private const float Earshot = 15;

    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly InteractOptionData option = new() { OptionName = InteractOptionName.VizuvCall, InteractionType = InteractionType.SpawnBoss };
    private InteractObject? interactObject;
    private BossBehaviour? bossBehaviour;

    /// <summary>Its tag.</summary>
    public string BossName { get; set; } = "";

    public IReadOnlyList<CraftComponentInfo> ItemsNeeded { get; set; } = [];

    /// <summary>Where one calls it.</summary>
    public SceneObject CallPoint { get; set; } = null!;

    public SceneObject BossSpawnPoint { get; set; } = null!;

    /// <summary>Its children are the places between which the boss moves.</summary>
    public SceneObject? InteractivePointsHolder { get; set; }

    /// <summary>What wakes when it is called, begins to fight, and dies; and with each phase.</summary>
    public SceneObject? SpawnEffectsHolder { get; set; }

    public SceneObject? EngageEffectsHolder { get; set; }

    public SceneObject? DeathEffectsHolder { get; set; }

    public IReadOnlyList<SceneObject?> PhaseEffectsHolders { get; set; } = [];

    /// <summary>What is there until he is called: the boss as he sits, for the living and for spirits, and what would be in his way.</summary>
    public IReadOnlyList<SceneObject> Resting { get; set; } = [];

    /// <summary>The boss is here and lives.</summary>
    public BossBehaviour? Boss => bossBehaviour.IsAlive() && !bossBehaviour.IsDead() ? bossBehaviour : null;

    public IReadOnlyList<Transform> GetInteractivePoints() => [.. InteractivePointsHolder?.Children.Select(point => point.Transform) ?? []];

    public void PostInject()
    {
        option.Callback = _ => SpawnBoss();
        interactObject = context.InjectDependenciesTo(new InteractObject([option], () =>
        {
            option.IsAvailable = CanCall();
            option.AdditionalMessage = TellMissing();
            return Boss is null;
        }));
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => interactObject.Renew(), EventContextType.Scene);
        bossManager.RegisterBossArena(this);
        Engine.Rooms.AddTarget(this);
    }

    /// <summary>Calls the boss, if that is still possible. Its price is paid when it comes.</summary>
    public void SpawnBoss()
    {
        interactObject!.ClearOptions();
        // Not offered again before the player has been away.
        interactObject.SetEntered(true);
        if (!CanCall())
            return;
        Engine.Rooms.Raise(NetworkEventCodes.SpawnBoss, null, Receivers.All);
        Play(SpawnEffectsHolder);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code != NetworkEventCodes.SpawnBoss || !Engine.Rooms.IsMaster || Boss is not null)
            return;
        var caller = playersIdManager.GetPlayerInstance(Engine.Rooms.Players.GetValueOrDefault(raised.Sender));
        if (caller is not null && System.Numerics.Vector3.Distance(caller.Transform.Position, CallPoint.Transform.Position) < Earshot)
            bossManager.SpawnWorldBoss(BossName, BossSpawnPoint.Transform.Position, raised.Sender);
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
        if (boss.NetworkObject.CreationData is [int caller] && caller == Engine.Rooms.LocalPlayer.ActorNumber)
            foreach (var (item, amount) in ItemsNeeded)
                inventoryManager.RemoveInventoryItem(item, amount);
    }

    internal void Report(Collider other, bool isInside)
    {
        if (isInside)
            interactObject?.OnTriggerStay(other);
        else
            interactObject?.OnTriggerExit(other);
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    /// <summary>Nobody sits and fights at once.</summary>
    protected override void OnUpdate()
    {
        var sits = !bossBehaviour.IsAlive();
        for (var i = 0; i < Resting.Count; i++)
            if (Resting[i].ActiveSelf != sits)
                Resting[i].SetActive(sits);
    }

    protected override void OnDestroyed()
    {
        interactObject?.ClearOptions();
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

    private bool CanCall() => Boss is null && ItemsNeeded.All(need => CountOf(need) >= need.NeededAmount);

    /// <summary>What the price still lacks, each with how much of it is there.</summary>
    private string TellMissing()
    {
        var missing = ItemsNeeded.Where(need => CountOf(need) < need.NeededAmount)
            .Select(need => $"{localizationManager.Translate(need.Item.GetTitle())} {CountOf(need)}/{need.NeededAmount}");
        return string.Join(", ", missing) is { Length: > 0 } list ? $" ({list})" : "";
    }

    private int CountOf(CraftComponentInfo need) => inventoryManager.GetItemInventoryCount(need.Item.GetName());
}

/// <summary>The volume in which one can call the boss.</summary>
public sealed class BossSpawnTrigger : Component
{
    private BossArena? bossArena;

    protected override void OnStart() => bossArena = SceneObject.GetAbove<BossArena>();

    protected override void OnTriggerStayed(Collider other) => bossArena?.Report(other, isInside: true);

    protected override void OnTriggerLeft(Collider other) => bossArena?.Report(other, isInside: false);
}
