using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

[Singleton]
[PostResolveDependency(
    typeof(IPlayerManager), typeof(ILoadSceneManager), typeof(IPreferenceManager), typeof(IRoomPropertiesManager), typeof(ITerrainManager),
    typeof(IDatabaseManager))]
public sealed class NPCManager : Component, INPCManager, IPostResolved, IRoomEventTarget
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private readonly NPCRecords records = new();
    private readonly NPCRoster roster = new();
    private readonly NPCSearch search = new();
    private readonly List<StaticNPC> staticNpcs = [];
    private EventController<NPCEvent, NPCEventData>? eventController;
    private bool statesLoaded;

    /// <summary>Shortest distance between the place where a search begins and the one where it can end, in metres.</summary>
    public float MinSearchRadius { get; set; } = 500;

    /// <summary>
    /// The places (x and z) where characters live before they are invited, by type. They are known before the land is loaded.
    /// </summary>
    public IReadOnlyDictionary<string, Vector2> Camps { get; set; } = new Dictionary<string, Vector2>();

    private bool IsHost => Engine.Rooms.IsMaster;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        context.InjectDependenciesTo(records);
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(OnRoomPropertiesUpdate, EventContextType.Scene);
        terrainManager.AddListener<TileEvent>(OnTile, EventContextType.Scene);
        loadSceneManager.AddListener<BeforeUnloadSceneEvent>(OnBeforeUnload, EventContextType.Scene);
        Engine.Rooms.AddTarget(this);
        if (IsHost)
            LoadAsHost();
        else if (records.Shared() is { } shared)
            TakeRecords(shared);
    }

    public void AddListener<TA>(Action<NPCEventData> action, EventContextType eventContextType) where TA : NPCEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<NPCEventData> action, EventContextType eventContextType) where TR : NPCEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void SaveNPCsState(bool saveToRemote)
    {
        records.Save(Engine.Rooms, share: saveToRemote);
        eventController?.RaiseEvent<NPCEvent>(default);
    }

    public bool AreNPCsLoaded() => statesLoaded;

    public void RegisterNPCSpawner(NPCSpawner spawner, bool spawnImmediately)
    {
        search.Add(spawner);
        if (!LookForNeeded() && spawnImmediately)
            AskForNPC(spawner);
    }

    public void UnregisterNPCSpawner(NPCSpawner spawner) => search.Remove(spawner);

    public void RegisterNPC(NPCController npc) => roster.Add(npc);

    public void UnregisterNPC(NPCController npc) => roster.Remove(npc);

    public NPCController? GetNPCByGuid(int guid) => roster.Find(guid);

    public NPCController? SpawnNPC(
        string npcType, Vector3 position, Quaternion rotation, int guid, NPCWorldLayer worldLayer, int stateIndex,
        string? workplaceGuid, bool saveState, bool forced)
    {
        var before = roster.TryFindUnique(npcType, out var living) ? living : null;
        if (roster.Find(guid) is not null || before is not null && !forced)
            return null;
        if (Engine.Rooms.SpawnForRoom(npcType, position, rotation, guid)?.Get<NPCController>() is not { } npc)
            return null;
        npc.Begin(stateIndex, worldLayer, workplaceGuid);
        if (before is not null)
            Remove(before);
        roster.Add(npc);
        if (!saveState)
            return npc;
        records.Put(new()
        {
            guid = guid, workplaceGuid = workplaceGuid, npcName = npcType, position = position, rotation = rotation,
            stateIndex = stateIndex, worldLayer = worldLayer, level = 1,
        });
        SaveNPCsState(saveToRemote: true);
        return npc;
    }

    public NPCSaveableState GetNPCSaveableState(int guid) => records.Find(guid);

    public void SetNPCUpgradeState(int guid, int level, bool saveToRemote)
    {
        records.Change(guid, record => record with { level = level });
        if (records.IsSaveDue)
            SaveNPCsState(saveToRemote);
    }

    public void DespawnNPC(int guid)
    {
        if (!IsHost || roster.Find(guid) is not { } npc)
            return;
        Remove(npc);
        SaveNPCsState(saveToRemote: true);
    }

    public void OnNPCStateChanged(int guid, int newStateIndex)
    {
        if (!IsHost || roster.Find(guid) is not { } npc)
            return;
        records.Change(guid, record => record with
        {
            stateIndex = newStateIndex, position = npc.Transform.Position, rotation = npc.Transform.Rotation, actionCooldown = npc.ActionCD,
            workplaceGuid = npc.WorkplaceGuid, worldLayer = npc.WorldLayer,
        });
    }

    public int GetNPCsCountByName(string npcType) => roster.CountOf(npcType);

    public IReadOnlyList<NPCController> GetNPCsByType(string npcType) => roster.OfType(npcType);

    public bool IsAnySpecialistAtWork(string npcType) => roster.OfType(npcType).Any(npc => npc.IsAtWork);

    public bool IsPlaceTaken(Vector3 place, NPCController asking) => roster.Unique.Any(npc => npc != asking && npc.BelongsAt(place));

    public void SetNeededNPCType(string npcType, bool sendToRemote)
    {
        search.Start(npcType, playerManager.GetLocalPlayerPosition());
        records.SetSearch(npcType, Vector3.Zero);
        SaveNPCsState(sendToRemote);
    }

    public void ResetNeededNPCType() => search.Reset();

    public void TeleportToFoundNPC()
    {
        if (search.Needed is not { } kind || !TryMeet(kind, out var found))
            return;
        var angle = Engine.Random.NextSingle() * MathF.Tau;
        var beside = found + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
        playerManager.TeleportPlayer(terrainManager.TryGetPointOnTerrain(beside, out var ground) ? ground : beside + 10 * Vector3.UnitY);
    }

    public bool IsNPCFound() => search.IsFound;

    public bool IsNPCFound(string npcType) => search.Needed == npcType && TryMeet(npcType, out _);

    public bool IsInvited(string npcType) => records.IsInvited(npcType);

    public Vector3 GetFoundNPCPos() => search.Found;

    public string? GetNeededNPCType() => search.Needed;

    public NPCController? GetWalkingNpcController() =>
        roster.Unique.FirstOrDefault(npc => !npc.IsAtWork && npc.CurrentState == 0 && npc.WorldLayer != NPCWorldLayer.NavOnly);

    public bool GetWalkingNPCPosition(out Vector3 position, string? npcType = null)
    {
        if (TryMeet(npcType, out position))
            return true;
        var isKnown = Camps.TryGetValue(npcType ?? "", out var camp);
        position = new(camp.X, 0, camp.Y);
        return isKnown;
    }

    public void RegisterStaticNpc(StaticNPC npc)
    {
        staticNpcs.RemoveAll(known => !known.IsAlive());
        if (!staticNpcs.Contains(npc))
            staticNpcs.Add(npc);
    }

    public bool HasStaticNpc(string npcName, [NotNullWhen(true)] out Transform? transform)
    {
        transform = staticNpcs.Find(npc => npc.IsAlive() && npc.GetNpcName() == npcName)?.Transform;
        return transform is not null;
    }

    /// <summary>
    /// Handles a player's request for the character of a camp that he has come near. Place and id follow from the camp: a tampered game
    /// could ask for a character whom nobody would ever meet, or who would keep out one that the story needs.
    /// </summary>
    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code != NetworkEventCodes.SpawnNPC || !IsHost || raised.Content is not NPCSpawnData asked || !IsSound(asked)
            || !Camps.TryGetValue(asked.npcName, out var camp))
            return;
        // The host's game may not have loaded the land there, and then doesn't know its height.
        var place = new Vector3(camp.X, asked.position.Y, camp.Y);
        // A character who lives already is not replaced.
        SpawnNPC(
            asked.npcName, place, asked.rotation, NPCSpawner.IdOf(asked.npcName, place), NPCWorldLayer.Everywhere, 0, null,
            saveState: true, forced: false);
    }

    protected override void OnLateUpdate()
    {
        if (records.IsSaveDue)
            SaveNPCsState(saveToRemote: true);
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private void LoadAsHost()
    {
        var saved = records.Load();
        records.Take(saved);
        FollowSearch(saved);
        records.Share();
        foreach (var record in records.All)
            if (IsSound(record.npcName, record.position, record.rotation, record.worldLayer))
                SpawnNPC(record.npcName, record.position, record.rotation, record.guid, record.worldLayer, record.stateIndex,
                    record.workplaceGuid, saveState: false, forced: true)?.Wait(record.actionCooldown);
        statesLoaded = true;
    }

    private void OnRoomPropertiesUpdate(OnRoomPropertiesUpdateEventParameters parameters)
    {
        if (!parameters.properties.TryGetValue(NPCRecords.Key, out var value) || value is not NPCsState shared
            || shared.lastChangeActor == Engine.Rooms.LocalPlayer.ActorNumber)
            return;
        if (!IsHost && (!statesLoaded || shared.lastChangeActor == Engine.Rooms.Master?.ActorNumber))
        {
            TakeRecords(shared);
            return;
        }
        // Other players only change the search. Their records of the characters may be outdated, so the host sends his own again.
        if (FollowSearch(shared) && IsHost)
            SaveNPCsState(saveToRemote: true);
    }

    private void TakeRecords(NPCsState shared)
    {
        FollowSearch(shared);
        records.Take(shared);
        statesLoaded = true;
        eventController?.RaiseEvent<NPCEvent>(default);
    }

    /// <summary>Takes over the search of the room. True if a search has begun, or its character has been found.</summary>
    private bool FollowSearch(NPCsState shared)
    {
        if (shared.searchingNPCType is not { Length: > 0 } kind
            || !Maths.IsFinite(shared.foundNPCPos)
            || !databaseManager.ContainsInfo(kind))
            return false;
        var begins = kind != search.Needed;
        if (begins)
            search.Start(kind, playerManager.GetLocalPlayerPosition());
        var finds = shared.foundNPCPos != Vector3.Zero && shared.foundNPCPos != search.Found;
        if (finds)
            search.SetFound(kind, shared.foundNPCPos);
        records.SetSearch(search.Needed, search.Found);
        return begins || finds;
    }

    private void OnTile(TileEventData tile)
    {
        if (tile.State != TileSate.Removed)
            LookForNeeded();
    }

    private bool LookForNeeded()
    {
        if (search.Needed is not { } kind || roster.TryFindUnique(kind, out _)
            || search.FindPlace(playerManager.GetLocalPlayerPosition(), MinSearchRadius) is not { } place)
            return false;
        search.SetFound(kind, place.Transform.Position);
        AskForNPC(place);
        records.SetSearch(kind, search.Found);
        SaveNPCsState(saveToRemote: true);
        return true;
    }

    private bool TryMeet(string? npcType, out Vector3 position)
    {
        var somebody = npcType is null ? GetWalkingNpcController() : roster.TryFindUnique(npcType, out var one) ? one : null;
        var isFound = search.IsFound && (npcType is null || somebody is null && search.Needed == npcType);
        position = isFound ? search.Found : somebody?.Transform.Position ?? default;
        return isFound || somebody is not null;
    }

    private void AskForNPC(NPCSpawner spawner)
    {
        var (guid, place) = (spawner.GetSpawnerHash(), spawner.Transform.Position);
        if (records.Knows(guid, spawner.NPCType))
            return;
        Engine.Rooms.Raise(NetworkEventCodes.SpawnNPC, new NPCSpawnData
        {
            guid = guid, npcName = spawner.NPCType, position = terrainManager.TryGetPointOnTerrain(place, out var ground) ? ground : place,
            rotation = spawner.Transform.Rotation, worldLayer = (int)spawner.WorldLayer,
        }, Receivers.All, EventCache.WhileSenderStays);
    }

    private bool IsSound(in NPCSpawnData asked) =>
        IsSound(asked.npcName, asked.position, asked.rotation, (NPCWorldLayer)asked.worldLayer);

    private bool IsSound(string? npcType, Vector3 position, Quaternion rotation, NPCWorldLayer layer) =>
        npcType is not null && databaseManager.IsInfoType(npcType, typeof(NPCInfo)) && Engine.Templates.TryFind(npcType, out _)
        && Maths.IsFinite(position) && float.IsFinite(rotation.LengthSquared()) && Enum.IsDefined(layer);

    /// <summary>Removes a character for all players, with his record.</summary>
    private void Remove(NPCController npc)
    {
        records.Remove(npc.Guid);
        roster.Remove(npc);
        npc.SceneObject.Get<NetworkObject>()!.Despawn();
    }

    private void OnBeforeUnload(SceneEventParametrs parameters)
    {
        if (records.IsSaveDue)
            SaveNPCsState(saveToRemote: true);
        statesLoaded = false;
        roster.Clear();
    }
}
