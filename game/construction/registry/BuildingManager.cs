using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IDatabaseManager), typeof(ILoadSceneManager), typeof(IRoomPropertiesManager),
    typeof(IInventoryManager), typeof(ITerrainManager))]
public sealed class BuildingManager : Component, IBuildingManager, IPostResolved, IRoomPropertiesSynchronizer<BuildingInstance>
{
    private const string BoundaryPostLevelPreferenceKey = "BoundaryPostLevel";
    private const string BuildingsStatePreferenceKey = "BuildingsState";
    private const string BuildingsCloudKey = "buildings-cloud";

    /// <summary>Seconds between two saves at the least: who builds fast does not wait for the disk.</summary>
    private const float SavePause = 2;

    private static readonly string[] beds = [BuildingType.CampingBed, BuildingType.StrawBed, BuildingType.WoodenBed];

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IBuildApplyView placement = null!;

    /// <summary>All that stands, this client's own buildings from the moment it has put them up.</summary>
    private readonly StandingBuildings buildings = new();

    private readonly Dictionary<string, IBuildingInfo> infos = [];
    private readonly Village village = new();
    private EventController<OnBuildEvent, OnBuildEventParameters>? eventController;
    private EventController<OnBuildSchemeEvent, OnBuildSchemeEventParameters>? schemeLearnEventController;
    private RoomPropertiesMultySync<BuildingInstance> buildingsSync = null!;
    private BuildingSchemes schemes = null!;
    private VillageResources resources = null!;
    private BuildingPayment costs = null!;
    private BuildingPieces pieces = null!;
    private BuildingMarks marks = null!;
    private AnalyticsCounter analyticsCounter = null!;
    private bool buildingPartInVillage;
    private bool unlockAllScheme;
    private string? lastDeletedBuilding;
    private float? saveTime;

    /// <summary>Tags of what everybody can build from the start.</summary>
    [SelectiveString("BuildingTypes")]
    public IReadOnlyList<string> DefaultBuildingsSchemes { get; set; } = [];

    /// <summary>What marks a snap point.</summary>
    public Mesh? AnchorMesh { get; set; }

    public float SelectedAnchorScale { get; set; } = 0.6f;

    public float DefaultAnchorScale { get; set; } = 0.45f;

    public float SelectedAnchorOpacity { get; set; } = 0.8f;

    public float DefaultAnchorOpacity { get; set; } = 0.33f;

    /// <summary>How the recipe of a building looks: behind its picture, the same when small, and the sign on it.</summary>
    public (Sprite? Back, Sprite? SmallBack, Sprite? Sign) RecipeLook { get; set; }

    private BuildingInstance? Post => buildings.Of(BuildingType.BoundaryPost).FirstOrDefault();

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        schemeLearnEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        foreach (var info in databaseManager.GetAllInfoByType<IBuildingInfo>())
            infos.Add(info.GetName(), info);
        // Saved buildings come back inside the collection's injection, and need all of this.
        resources = context.InjectDependenciesTo(new VillageResources(infos));
        costs = context.InjectDependenciesTo(new BuildingPayment());
        schemes = context.InjectDependenciesTo(new BuildingSchemes(DefaultBuildingsSchemes));
        pieces = context.InjectDependenciesTo(new BuildingPieces(SceneObject));
        marks = context.InjectDependenciesTo(new BuildingMarks());
        analyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_BLD, [1, 5, 10, 20, 50]));
        buildingsSync = new(this, RoomPropPrefix.Building, BuildingsStatePreferenceKey, Engine.Rooms.IsMaster ? BuildingsCloudKey : null);
        context.InjectDependenciesTo(buildingsSync);
    }

    public void AddListener<TA>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TA : OnBuildEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TR : OnBuildEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TA : OnBuildSchemeEvent => schemeLearnEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TR : OnBuildSchemeEvent => schemeLearnEventController?.RemoveListener<TR>(action, eventContextType);

    public string? BuildOnWorldPoint(
        string buildingName, Vector3 point, Quaternion rotation, bool grounded, bool moved, string? linkedBuildingGuid)
    {
        if (!moved && !IsBuildingAvailable(buildingName) || !infos.TryGetValue(buildingName, out var info))
            return null;
        if (boxManager.IsBoxBuilding(buildingName) || workbenchCraftManager.IsWorkbench(buildingName))
        {
            if (boxManager.IsBoxBuilding(buildingName))
                boxManager.NewBox(buildingName, point, rotation, Guid.Empty, moved ? null : costs.Pay(info));
            else
                workbenchCraftManager.NewWorkbench(buildingName, point, rotation, moved ? null : costs.Pay(info));
            return null;
        }
        var building = new BuildingInstance(new()
        {
            guid = Guid.NewGuid().ToString(),
            buildingName = buildingName,
            position = point,
            rotation = rotation,
            grounded = grounded,
        }, linkedBuildingGuid);
        if (IsTaken(building.state))
            return null;
        context.InjectDependenciesTo(building);
        if (beds.Contains(buildingName))
            playerManager.SetLastBed(building.state.guid, playerManager.GetLocalPlayerPosition());
        buildingsSync.ConcurrentChange([], [building], null, moved ? null : costs.Pay(info));
        analyticsCounter.Event(info.GetCode(), 1, EventProcessType.Sum);
        SaveSoon();
        return building.state.guid;
    }

    public void RemoveBuilding(SceneObject building, bool removedByMe, bool saveToRemote, bool moved)
    {
        if (building.Get<AnchoredBuilding>() is not { } piece)
            return;
        var bounds = BuildingPieces.BoundsOf(building);
        if (saveToRemote && building.GetBelow<BoxController>(inactiveToo: true) is { } box && box.GetBoxInstance() is { buildingName: { } boxName } instance)
        {
            if (boxManager.GetBoxItems(instance.id).Any())
                return;
            lastDeletedBuilding = instance.id;
            boxManager.RemoveBox(instance.id, GiveBack(boxName, building.Transform.Position));
            worldInventoryManager.ReDropItems(bounds);
            Raise(instance.id, boxName, building.Transform.Position, BuildAction.Destroyed);
            return;
        }
        if (saveToRemote && building.GetBelow<WorkbenchController>(inactiveToo: true)?.WorkbenchInstance is { } workbench)
        {
            lastDeletedBuilding = workbench.guid;
            workbenchCraftManager.RemoveWorkbench(workbench.guid, GiveBack(workbench.buildingName, building.Transform.Position));
            return;
        }
        lastDeletedBuilding = piece.Guid;
        if (buildings.Find(piece.Guid) is { } record)
        {
            Raise(piece.Guid, record.state.buildingName, record.state.position, BuildAction.Destroyed);
            // It holds nothing from now on, though its end has yet to come back from the room.
            pieces.Withdraw(piece);
            BuildingInstance[] gone = [BuildingInstance.Gone(piece.Guid)];
            buildingsSync.ConcurrentChange(gone, gone, null, GiveBack(record.state.buildingName, record.state.position));
            SaveSoon();
        }
        worldInventoryManager.ReDropItems(bounds);
    }

    public void MoveBuilding(AnchoredBuilding anchoredBuilding, Vector3 newPos) => ChangeBuildingPosition(anchoredBuilding.Guid, newPos);

    public void MoveCurrentBoundaryPost(Vector3 newPos)
    {
        if (village.Current?.AnchoredBuilding is { } post)
            MoveBuilding(post, newPos);
    }

    public void RemoveCurrentBoundaryPost()
    {
        if (village.Current?.AnchoredBuilding is { } post)
            RemoveBuilding(post.SceneObject, removedByMe: false, saveToRemote: true, moved: true);
    }

    public string? GetLastDeletedBuildingGuid() => lastDeletedBuilding;

    public bool IsBuildingAvailable(string buildingName)
    {
        if (!infos.TryGetValue(buildingName, out var info) || boxManager.IsPlayerChest(buildingName) && !PlayerChestCanBeBuilt())
            return false;
        return costs.AreFree || costs.CanPay(info) && (buildingName != BuildingType.BoundaryPost || village.Posts.Count == 0);
    }

    public bool HasBuilding(string buildingName) => buildings.Of(buildingName).Count > 0;

    public void SetFreeBuild(bool value) => costs.AreFree = value;

    public bool IsResourcesLimitReached(string buildingName) =>
        !costs.AreFree && village is { IsPlayerInside: true, Current: { } post } && infos.TryGetValue(buildingName, out var info)
        && resources.WouldExceed(info, post.GetCurrentResourcesLimits());

    public IReadOnlyList<BuildingResourceInfo> GetResourcesUsedAmount() => resources.All();

    public int GetResourceUsedAmount(string resourceType) => resources.UsedOf(resourceType);

    public int GetResourceLimit(string resourceType) => village.LimitOf(resourceType);

    public IReadOnlyList<IBuildingInfo> GetAllBuildings() => [.. infos.Values];

    public List<IBuildingInfo> GetUnlockedBuildings() => [.. schemes.Unlocked.Where(infos.ContainsKey).Select(name => infos[name])];

    public IReadOnlyCollection<BuildingInstance> GetBuildingStates() => buildings.All;

    public BuildingState GetBuildingStateByGuid(string guid) => GetBuildingById(guid)?.state ?? default;

    public BuildingInstance? GetBuildingById(string guid) => buildings.Find(guid);

    public List<BuildingInstance> GetBuildingByName(string name) => [.. buildings.Of(name)];

    public void SetBuildingLevel(string guid, int level, HandOver? price = null) => Change(guid, state => state with { level = level }, price);

    public int GetBuildingLevel(string guid) => GetBuildingStateByGuid(guid).level;

    public AnchoredBuilding? GetAnchoredBuildingByGuid(string guid) =>
        GetBuildingById(guid)?.gameObject is { } made && made.IsAlive() ? made.Get<AnchoredBuilding>() : null;

    public void SaveBuildingSchemes() => schemes.Save();

    public void SetEnteredToVillage(bool enteredToVillage, BoundaryPostTrigger? boundaryPostTrigger) =>
        village.Enter(boundaryPostTrigger, enteredToVillage);

    public void SetBuildingPartEnteredToVillage(bool enteredToVillage, bool refreshPreview)
    {
        buildingPartInVillage = enteredToVillage;
        if (refreshPreview)
            placement.RefreshPreview();
    }

    public bool IsVillageBuildingAvailable() => buildingPartInVillage;

    public void RegisterBoundaryPost(BoundaryPostTrigger boundaryPost) => village.Add(boundaryPost);

    public void UnregisterBoundaryPost(BoundaryPostTrigger boundaryPost) => village.Remove(boundaryPost);

    public bool BoundaryPostCanBeDeleted(BoundaryPostTrigger boundaryPost) => village.CanLose(boundaryPost, Houses());

    public bool BoundaryPostCanBeMoved(Transform previewTransform) => village.CanMoveTo(previewTransform.Position, Houses());

    public IReadOnlyList<BoundaryPostTrigger> GetBoundaryPosts() => village.Posts;

    public int GetBoundaryPostsCount() => village.Posts.Count;

    public void UnlockScheme(string schemeName)
    {
        if (schemes.Unlock(schemeName))
            schemeLearnEventController!.RaiseEvent<OnBuildSchemeEvent>(new(schemeName, IsUnlocked: true));
    }

    public bool IsSchemeUnlocked(string schemeName) => unlockAllScheme || schemes.IsUnlocked(schemeName);

    public void UnlockAllScheme() => unlockAllScheme = true;

    public IReadOnlyList<string> GetDefaultBuildingsSchemes() => DefaultBuildingsSchemes;

    public void RemoveAllBuilding()
    {
        SceneObject?[] all =
        [
            .. buildings.All.Select(building => building.gameObject),
            .. workbenchCraftManager.GetWorkbenchInstances().Select(workbench => workbench.gameObject),
            .. boxManager.GetBuiltBoxes().Select(box => box.gameObject),
        ];
        foreach (var made in all)
            if (made is not null && made.IsAlive())
                RemoveBuilding(made, removedByMe: false, saveToRemote: true, moved: false);
    }

    public bool FreeBuild() => costs.AreFree;

    public bool IsPreviewInVillageArea(AnchoredBuilding preview, bool saveResult)
    {
        var isInside = village.Current?.CheckIfPreviewInArea(preview) == true;
        if (saveResult)
            buildingPartInVillage = isInside;
        return isInside;
    }

    public Sprite? GetBuildingIcon(string buildingName) => infos.TryGetValue(buildingName, out var info) ? Common.Kit.Icons.Get(info.GetIcon()) : null;

    public void GetRecipeImages(string buildingName, out Sprite? bgSprite, out Sprite? iconSprite, bool isSmall) =>
        (bgSprite, iconSprite) = !infos.ContainsKey(buildingName) ? (null, null)
            : isSmall ? (RecipeLook.SmallBack, null) : (RecipeLook.Back, RecipeLook.Sign);

    public void ChangeBuildingPosition(string guid, Vector3 position)
    {
        if (boxManager.GetBox(guid) is { } box)
            boxManager.ConcurrentChange(box, new(box) { position = position }, null);
        else if (workbenchCraftManager.GetWorkbenchInstance(guid) is { } workbench)
            workbenchCraftManager.MoveWorkbench(workbench, position);
        else
            Change(guid, state => state with { position = position });
    }

    public Mesh? GetAnchorMesh() => AnchorMesh;

    public float GetDefaultAnchorScale() => DefaultAnchorScale;

    public float GetSelectedAnchorScale() => SelectedAnchorScale;

    public float GetDefaultAnchorOpacity() => DefaultAnchorOpacity;

    public float GetSelectedAnchorOpacity() => SelectedAnchorOpacity;

    public int GetAvailableChestsCount() => village.Chests;

    public bool PlayerChestCanBeBuilt() => boxManager.GetCurrBoxesCount() < GetAvailableChestsCount();

    public int GetBoundaryPostLevel() => Post?.state.level ?? 0;

    public void PostConstruct(BuildingInstance t)
    {
        // An old village has thousands, all at once.
        Engine.ShowWaiting();
        if (lastDeletedBuilding == t.state.guid)
            lastDeletedBuilding = null;
        if (!infos.ContainsKey(t.state.buildingName ?? "") || !BuildingPieces.IsSound(t.state))
        {
            Engine.Log.Warning($"No building '{t.state.buildingName}' can stand at {t.state.position}", this);
            return;
        }
        buildings.Put(t);
        resources.Add(t.state.buildingName!);
        t.gameObject = pieces.Make(t);
        KeepPostLevel(t.state);
        if (Engine.Rooms.IsMaster && infos[t.state.buildingName!].GetMapIcon() is not null)
            marks.Add(t);
        Raise(t.state.guid, t.state.buildingName!, t.state.position, BuildAction.Created);
    }

    public void UpdateExists(BuildingInstance oldT, BuildingInstance newT)
    {
        if (!oldT.gameObject.IsAlive() || !BuildingPieces.IsSound(newT.state))
            return;
        (newT.gameObject, oldT.gameObject) = (oldT.gameObject, null);
        buildings.Put(newT);
        pieces.Update(newT);
        marks.Move(newT.state.guid, newT.state.position);
        // Whoever has enlarged it.
        if (newT.state.buildingName == BuildingType.BoundaryPost && Engine.Rooms.IsMaster)
            preferenceManager.SaveValue(BoundaryPostLevelPreferenceKey, newT.state.level);
        Raise(newT.state.guid, newT.state.buildingName, newT.state.position, BuildAction.Changed);
    }

    public void PreDestroy(BuildingInstance t)
    {
        buildings.Remove(t.state.guid);
        if (t.gameObject is not { } made)
            return;
        t.gameObject = null;
        pieces.Remove(made);
        resources.Remove(t.state.buildingName);
        marks.Remove(t.state.guid);
        playerManager.RemoveBedFromHistory(t.state.guid);
        Raise(t.state.guid, t.state.buildingName, t.state.position, BuildAction.Destroyed);
    }

    /// <summary>What is to change has to be as the player saw it, what is to go has to be there.</summary>
    public bool CheckConcurrentRequest(BuildingInstance[]? ts) => Array.TrueForAll(ts ?? [], expected =>
        buildingsSync.GetCache().TryGetValue(expected.state.guid, out var held) && (expected.IsGone || held.state == expected.state));

    public void ExecuteConcurrentRequest(BuildingInstance[] ts)
    {
        foreach (var building in ts)
            if (building.IsGone)
                buildingsSync.Remove(building.state.guid, false);
            else if (!buildingsSync.GetCache().ContainsKey(building.state.guid) && IsTaken(building.state))
                // Two friends had the same thought.
                costs.LeaveAt(infos[building.state.buildingName], building.state.position);
            else
            {
                if (buildings.Find(building.state.guid) is null)
                    buildings.Put(building);
                buildingsSync.Add(building, false);
            }
    }

    protected override void OnUpdate()
    {
        pieces?.Update();
        marks?.Publish();
        if (saveTime is not { } due || Engine.Clock.UnscaledTime < due)
            return;
        preferenceManager.SaveSoon();
        saveTime = null;
    }

    protected override void OnDestroyed()
    {
        if (buildingsSync is null)
            return;
        Engine.Rooms.RemoveTarget(buildingsSync);
        // What is saved outlives the scene.
        foreach (var building in buildings.All)
            building.gameObject = null;
    }

    /// <summary>The same piece stands there, or the village has its post.</summary>
    private bool IsTaken(BuildingState state)
    {
        var isPiece = infos.TryGetValue(state.buildingName, out var info) && info.GetCategory() == BuildingsTab.General;
        if (!isPiece && (state.buildingName != BuildingType.BoundaryPost || costs.AreFree))
            return false;
        foreach (var other in buildings.Of(state.buildingName))
            if ((!isPiece || IsAtSamePlace(other.state, state)) && buildingsSync.GetCache().ContainsKey(other.state.guid))
                return true;
        return false;
    }

    private static bool IsAtSamePlace(in BuildingState one, in BuildingState other) =>
        Vector3.DistanceSquared(one.position, other.position) < 1e-6f && Maths.Angle(one.rotation, other.rotation) < 1;

    /// <summary>Where everything stands that needs a village.</summary>
    private IEnumerable<Vector3> Houses() => buildings.All
        .Where(building => infos.TryGetValue(building.state.buildingName, out var info) && !info.IsFieldBuilding())
        .Select(building => building.state.position);

    /// <param name="price">What the player has paid for it.</param>
    private void Change(string guid, Func<BuildingState, BuildingState> change, HandOver? price = null)
    {
        if (GetBuildingById(guid)?.gameObject.IsAlive() == true && buildingsSync.GetCache().TryGetValue(guid, out var building))
            buildingsSync.ConcurrentChange([building], [new(change(building.state), null) { owner = building.owner }], accepted =>
            {
                // It may show already what was asked for.
                if (!accepted && GetBuildingById(guid) is { } left && left.gameObject.IsAlive())
                    pieces.Update(left);
            }, price);
    }

    /// <summary>A post that is put up anew in a village that has grown is as large as the old one.</summary>
    private void KeepPostLevel(in BuildingState state)
    {
        if (state.buildingName != BuildingType.BoundaryPost || !Engine.Rooms.IsMaster)
            return;
        if (preferenceManager.LoadValue(BoundaryPostLevelPreferenceKey, 0) is var grown && grown > state.level)
            SetBuildingLevel(state.guid, grown);
    }

    private HandOver? GiveBack(string buildingName, Vector3 place) =>
        infos.TryGetValue(buildingName, out var info) ? costs.GiveBack(info, place) : null;

    private void Raise(string guid, string name, Vector3 place, BuildAction action) =>
        eventController!.RaiseEvent<OnBuildEvent>(new(guid, name, place, action));

    private void SaveSoon() => saveTime ??= Engine.Clock.UnscaledTime + SavePause;
}
