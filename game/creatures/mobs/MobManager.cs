using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MobManager;

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(ILoadSceneManager))]
public sealed class MobManager
    : Component, IMobManager, IPostResolved, IRoomPropertiesSynchronizer<MobSpawnerStateValue>, IOwnershipTarget, IRoomTarget
{
    private const float ClaimsPeriod = 5;

    /// <summary>Distance from the player at which creatures of the tutorial appear, in metres.</summary>
    private const float NearPlayer = 2;

    /// <summary>
    /// Distance within which no creature appears when a player arrives, in metres. He may have killed one there before he left the
    /// world, and the next one would attack him before he sees it.
    /// </summary>
    private const float Welcome = 12;

    /// <summary>
    /// Size of the box in which a spawner looks for buildings, and the way from the spawner to the middle of the box, in metres. The box
    /// reaches from floors to the highest roofs.
    /// </summary>
    private static readonly Vector3 searchSize = new(2, 16, 2), searchCentre = new(0, 5, 0);

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly List<MobBase> myMobs = [];
    private readonly List<MobBase> allMobs = [];
    private readonly List<MobSpawner> woken = [];
    private readonly List<Collider> built = [];
    private EventController<MobEvent, MobEventParameters>? eventController;
    private SlowUpdateProc? sectorUpdateProc;
    private SlowUpdateProc? mobUpdateProc;
    private SlowUpdateProc? claimsUpdateProc;
    private SpawnerCells cells = null!;
    private SpawnerClaims claims = null!;
    private AnalyticsCounter mobDieAnalyticsCounter = null!;
    private bool wasTutorial;
    private bool hasArrived;

    /// <summary>
    /// Edge length of a cell, in metres. Creatures appear in the nine cells around a player, and he owns them up to three cells away.
    /// </summary>
    public int CellSize { get; set; } = 10;

    private float Reach => 3 * CellSize;

    public void PostResolved()
    {
        (sectorUpdateProc, mobUpdateProc, claimsUpdateProc) =
            (new(SectorUpdate, 1), new(MobUpdate, 1), new(() => claims.Sweep(), ClaimsPeriod));
        cells = new(CellSize);
        terrainManager.AddListener<TileEvent>(OnTileEvent, EventContextType.Scene);
        Engine.Rooms.AddTarget(this);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        claims = new(this, hash => allMobs.Exists(mob => mob.GetSpawnerHash() == hash));
        context.InjectDependenciesTo(claims);
        mobDieAnalyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_MKL, [1, 5, 10, 20, 50]));
    }

    public void AddListener<TA>(Action<MobEventParameters> action, EventContextType eventContextType) where TA : MobEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<MobEventParameters> action, EventContextType eventContextType) where TR : MobEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void RegisterMobSpawner(MobSpawner spawner)
    {
        // New land beside the player means that he has just arrived.
        if (cells.Add(spawner))
            Claim(spawner, isArriving: true);
    }

    public void UnregisterMobSpawner(MobSpawner spawner) => cells.Remove(spawner);

    public void RegisterMobInstance(MobBase mob)
    {
        allMobs.Add(mob);
        if (mob.IsMine)
            myMobs.Add(mob);
    }

    public void UnregisterMobInstance(MobBase mob)
    {
        myMobs.Remove(mob);
        allMobs.Remove(mob);
        if (mob.IsDead())
            claims.HoldFor(mob.GetSpawnerHash(), mob.Info.RespawnCooldown);
        else
            claims.Release(mob.GetSpawnerHash());
    }

    public void UnspawnMob(MobBase mob) => mob.NetworkObject.Call(MobBase.DestroyCall, Receivers.All);

    public void UnspawnMob(Guid mobId)
    {
        foreach (var mob in allMobs.FindAll(mob => mob.MobInstanceId == mobId))
            UnspawnMob(mob);
    }

    public int SpawnRandomMob(string? mobType, Vector3 position, Quaternion rotation, bool spawnNearPlayer)
    {
        var random = Engine.Random;
        var kind = string.IsNullOrEmpty(mobType) ? SelectiveStringTagsContainer.MobTypes.Random()! : mobType;
        var hash = cells.EnabledCells.FirstOrDefault(spawners => spawners.Count > 0) is { } near ? near.Random()!.GetSpawnerHash() : 0;
        if (spawnNearPlayer)
        {
            var way = Maths.Normal(new(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f)) * NearPlayer;
            (position, rotation) =
                (playerManager.GetLocalPlayerPosition() + way with { Y = MathF.Abs(way.Y) }, Maths.Yaw(random.NextSingle() * 360));
        }
        Engine.Rooms.Spawn(databaseManager.GetInfo<MobInfo>(kind)!.MobType, position, rotation, kind, hash);
        return hash;
    }

    public List<MobBase> GetNearMobs(float searchDist)
    {
        var player = playerManager.GetLocalPlayerPosition();
        return allMobs.FindAll(mob => Vector3.Distance(mob.Transform.Position, player) < searchDist);
    }

    public MobBase? GetClosestMob(float searchDist) => FindClosest(searchDist, static _ => true);

    /// <remarks>Dead creatures and those behind a wall don't count, so that the player can strike the next one.</remarks>
    public bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist)
    {
        hittable = FindClosest(searchDist, CanBeStruck)?.Hittable;
        return hittable is not null;
    }

    public void MobDied(MobBase mob, DamageContainer damageContainer)
    {
        if (damageContainer.DamageDealer == playersIdManager.GetLocalPlayerId().ToString())
            mobDieAnalyticsCounter.Event(mob.Info.GetCode(), 1, EventProcessType.Sum);
        eventController!.RaiseEvent<MobEvent>(new(mob.Info, damageContainer, mob.MobInstanceId));
    }

    public Guid SpawnMobManually(string id, Vector3 position, Quaternion rotation)
    {
        var mobId = SpawnMob(id, position, rotation, -1);
        // Far away from this player, no land is loaded, and the creature would fall. Give it to somebody who is near it at once.
        MobUpdate();
        return mobId;
    }

    public void PostConstruct(MobSpawnerStateValue t)
    {
        if (t.owner == playersIdManager.GetLocalPlayerId()
            && !tutorialManager.IsTutorialActive()
            && cells.Find(t.spawnerHash) is { } spawner)
            SpawnMob(spawner.MobType, spawner.Transform.Position, spawner.Transform.Rotation, t.spawnerHash);
    }

    public void PreDestroy(MobSpawnerStateValue t) { }

    public void UpdateExists(MobSpawnerStateValue oldT, MobSpawnerStateValue newT) { }

    public bool CheckConcurrentRequest(MobSpawnerStateValue[]? ts) => claims.AreFree(ts);

    public void ExecuteConcurrentRequest(MobSpawnerStateValue[] ts) => claims.Grant(ts);

    public void OnOwnershipTransferred(NetworkObject networkObject, RoomPlayer? previousOwner)
    {
        if (networkObject.SceneObject.Get<MobBase>() is not { } mob)
            return;
        myMobs.Remove(mob);
        mob.SetOwnershipTransfer(false);
        if (!mob.IsMine)
            return;
        myMobs.Add(mob);
        if (mob.FindFooting() is not { } footing)
            UnspawnMob(mob);
        else if (!mob.Info.CanFlight)
            mob.Transform.Position = footing;
    }

    public void OnTransferFailed(NetworkObject networkObject)
    {
        if (networkObject.SceneObject.Get<MobBase>() is not null)
            networkObject.Despawn();
    }

    /// <summary>Hands the local player's creatures over to other players nearby, who may still be fighting them.</summary>
    public void OnLeavingRoom()
    {
        foreach (var mob in myMobs.ToArray())
            if (mob.IsAlive() && FindReceiver(mob) is { } receiver)
                mob.NetworkObject.TransferOwnership(receiver);
    }

    protected override void OnPhysicsStep()
    {
        if (!Engine.Rooms.InRoom || playerManager.GetLocalPlayer() is null)
            return;
        sectorUpdateProc?.ProceedOnFixedUpdate();
        mobUpdateProc?.ProceedOnFixedUpdate();
        claimsUpdateProc?.ProceedOnFixedUpdate();
    }

    protected override void OnDestroyed()
    {
        Engine.Rooms.RemoveTarget(this);
        claims?.Leave();
        (sectorUpdateProc, mobUpdateProc, claimsUpdateProc) = (null, null, null);
        terrainManager?.RemoveListener<TileEvent>(OnTileEvent, EventContextType.Scene);
        myMobs.Clear();
    }

    private Guid SpawnMob(string template, Vector3 position, Quaternion rotation, int spawnerHash)
    {
        var id = Guid.NewGuid();
        Engine.Rooms.Spawn(template, position, rotation, template, spawnerHash, id);
        return id;
    }

    private void SectorUpdate()
    {
        // Spawners that were claimed during the tutorial have spawned nothing. Claim those around the player again.
        if (wasTutorial && !tutorialManager.IsTutorialActive())
        {
            claims.ReleaseMine();
            cells.Sleep();
        }
        wasTutorial = tutorialManager.IsTutorialActive();
        woken.Clear();
        cells.MoveTo(playerManager.GetLocalPlayerPosition(), woken);
        foreach (var spawner in woken.ToArray())
            Claim(spawner, isArriving: !hasArrived);
        hasArrived = true;
    }

    /// <summary>Claims a spawner for the local player, unless its creature would appear in a house or right beside him.</summary>
    /// <param name="isArriving">Whether the player has just entered the world, or was moved to other land.</param>
    private void Claim(MobSpawner spawner, bool isArriving)
    {
        var place = spawner.Transform.Position;
        var buildings = Engine.Layers.Mask(GameLayers.Building);
        if (Engine.Physics.OverlapBox(place + searchCentre, searchSize, Quaternion.Identity, built, buildings) == 0
            && !(isArriving && Vector3.Distance(place, playerManager.GetLocalPlayerPosition()) < Welcome))
            claims.Request(spawner.GetSpawnerHash());
    }

    private void MobUpdate()
    {
        var player = playerManager.GetLocalPlayerPosition();
        for (var i = myMobs.Count - 1; i >= 0; i--)
            if (myMobs[i].IsAlive() && Vector3.Distance(player, myMobs[i].Transform.Position) > Reach)
                HandleMobOwnership(myMobs[i]);
    }

    /// <summary>Gives a creature to the nearest other player. If nobody is near enough, it is removed.</summary>
    private void HandleMobOwnership(MobBase mob)
    {
        if (FindReceiver(mob) is not { } receiver)
        {
            UnspawnMob(mob);
            return;
        }
        mob.SetOwnershipTransfer(true);
        mob.NetworkObject.TransferOwnership(receiver);
        myMobs.Remove(mob);
    }

    /// <summary>The nearest other player who is near enough to own the creature, or null.</summary>
    private RoomPlayer? FindReceiver(MobBase mob)
    {
        NetworkPlayer? next = null;
        var nearest = Reach;
        foreach (var player in playersIdManager.GetAllPlayerInstances())
            if (!player.IsMine && Vector3.Distance(player.Transform.Position, mob.Transform.Position) is var distance && distance < nearest)
                (next, nearest) = (player, distance);
        return next?.NetworkObject.Controller;
    }

    private void OnTileEvent(TileEventData tile)
    {
        if (tile.State != TileSate.Removed)
            return;
        for (var i = myMobs.Count - 1; i >= 0; i--)
            if (myMobs[i].IsAlive() && tile.WorldRect.Contains(myMobs[i].Transform.Position.X, myMobs[i].Transform.Position.Z))
                HandleMobOwnership(myMobs[i]);
    }

    private bool CanBeStruck(MobBase mob) =>
        !mob.IsDead() && !Cover.IsBetween(Engine, playerManager.GetLocalPlayerPosition(), mob.Transform.Position);

    private MobBase? FindClosest(float searchDist, Predicate<MobBase> counts)
    {
        MobBase? closest = null;
        var nearest = searchDist * searchDist;
        var player = playerManager.GetLocalPlayerPosition();
        foreach (var mob in allMobs)
            if (Vector3.DistanceSquared(mob.Transform.Position, player) is var distance && distance < nearest && counts(mob))
                (closest, nearest) = (mob, distance);
        return closest;
    }
}
