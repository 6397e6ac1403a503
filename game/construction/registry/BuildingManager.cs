/*
 * Acts as the front for what players build: it puts up, takes down, moves and levels buildings,
 * and answers questions on cost, limits, recipes and the village. PostResolved has to run first,
 * as it fills the table of building kinds and makes the events, recipes and counter that the other
 * methods use. BuildOnWorldPoint and RemoveBuilding send chests to the box manager, workbenches to
 * the workbench manager, and other buildings to PlacedBuildings. Posts and their limits are left
 * to Village, and prices to BuildingPayment. PlacedBuildings reports back through Tell, which
 * raises the build event for listeners.
 */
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
public sealed class BuildingManager : Component, IBuildingManager, IPostResolved
{
    /// <summary>How far beside a wall the materials lie that it gives back, in metres.</summary>
    private const float BesideWalls = 0.4f;

    /// <summary>
    /// Placing one of these makes it the player's last bed, see BuildOnWorldPoint.
    /// </summary>
    private static readonly string[] beds = [BuildingType.CampingBed, BuildingType.StrawBed, BuildingType.WoodenBed];

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IBuildApplyView placement = null!;

    /// <summary>
    /// The kinds by name. PlacedBuildings holds this same dictionary, so fill it in place and don't
    /// replace it.
    /// </summary>
    private readonly Dictionary<string, IBuildingInfo> infos = [];
    private readonly BuildingPayment costs = new();
    private readonly Village village = new();
    private readonly PlacedBuildings placed;
    private EventController<OnBuildEvent, OnBuildEventParameters>? eventController;
    private EventController<OnBuildSchemeEvent, OnBuildSchemeEventParameters>? schemeLearnEventController;
    private BuildingSchemes schemes = null!;
    private AnalyticsCounter analyticsCounter = null!;
    /// <summary>
    /// The last stored answer to whether the previewed piece is in the village. It is written by
    /// SetBuildingPartEnteredToVillage, and by IsPreviewInVillageArea if that is asked to save.
    /// </summary>
    private bool buildingPartInVillage;
    /// <summary>
    /// Makes IsSchemeUnlocked true for any name, without adding names to the schemes.
    /// </summary>
    private bool unlockAllScheme;
    /// <summary>
    /// Id of the building removed last through RemoveBuilding. Tell clears it if a building with
    /// the same id is created again.
    /// </summary>
    private string? lastDeletedBuilding;

    /// <summary>
    /// Assigned here because a field initialiser can't refer to the instance method Tell. The table
    /// of kinds is still empty at this point; PostResolved fills it before it calls Begin.
    /// </summary>
    public BuildingManager() => placed = new(infos, costs, Tell);

    /// <summary>Tags of the buildings that every player can build from the start.</summary>
    [SelectiveString("BuildingTypes")]
    public IReadOnlyList<string> DefaultBuildingsSchemes { get; set; } = [];

    /// <summary>Mesh of the marks at snap points.</summary>
    public Mesh? AnchorMesh { get; set; }

    public float SelectedAnchorScale { get; set; } = 0.6f;

    public float DefaultAnchorScale { get; set; } = 0.45f;

    /// <summary>
    /// SnapMarks puts both opacities into its materials when it is constructed, so a later change
    /// doesn't reach its marks. The scales are read again whenever a mark changes its look.
    /// </summary>
    public float SelectedAnchorOpacity { get; set; } = 0.8f;

    public float DefaultAnchorOpacity { get; set; } = 0.33f;

    /// <summary>The sprites of a building's recipe: the background, the background for small pictures, and the sign on it.</summary>
    public (Sprite? Back, Sprite? SmallBack, Sprite? Sign) RecipeLook { get; set; }

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        schemeLearnEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        // Add throws if two kinds have the same name, so names must be unique across the content.
        foreach (var info in databaseManager.GetAllInfoByType<IBuildingInfo>())
            infos.Add(info.GetName(), info);
        context.InjectDependenciesTo(costs);
        schemes = context.InjectDependenciesTo(new BuildingSchemes(DefaultBuildingsSchemes));
        analyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_BLD, [1, 5, 10, 20, 50]));
        // Saved buildings are created during this call, and need everything above.
        context.InjectDependenciesTo(placed).Begin(SceneObject);
    }

    /// <summary>
    /// Works only after PostResolved has made the controller. Removing a listener before that does
    /// nothing instead.
    /// </summary>
    public void AddListener<TA>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TA : OnBuildEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TR : OnBuildEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TA : OnBuildSchemeEvent => schemeLearnEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TR : OnBuildSchemeEvent => schemeLearnEventController?.RemoveListener<TR>(action, eventContextType);

    /// <summary>
    /// Returns the id of the new building, or null. Null doesn't always mean a refusal: chests and
    /// workbenches are made by their own managers, and also give null. A moved building needs no
    /// check of its availability and costs nothing, but its kind must be known.
    /// </summary>
    public string? BuildOnWorldPoint(
        string buildingName, Vector3 point, Quaternion rotation, bool grounded, bool moved, string? linkedBuildingGuid)
    {
        if (!moved && !IsBuildingAvailable(buildingName) || !infos.TryGetValue(buildingName, out var info))
            return null;
        if (boxManager.IsBoxBuilding(buildingName) || workbenchCraftManager.IsWorkbench(buildingName))
        {
            // The price is paid while the arguments are evaluated, thus only in the branch that is
            // taken and only if the building isn't moved.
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
        // Comes before the bed is noted and the price is paid, so a refused place changes neither.
        if (placed.IsTaken(building.state))
            return null;
        // Injection lets the record enter the local player as its owner, so it must come before
        // the record is passed on to PutUp.
        context.InjectDependenciesTo(building);
        // Applies to moved beds too, as each building made here gets a new id.
        if (beds.Contains(buildingName))
            playerManager.SetLastBed(building.state.guid, playerManager.GetLocalPlayerPosition());
        placed.PutUp(building, moved ? null : costs.Pay(info));
        analyticsCounter.Event(info.GetCode(), 1, EventProcessType.Sum);
        return building.state.guid;
    }

    /// <summary>
    /// Looks for a chest first, then for a workbench, then for a record with the piece's id.
    /// Without saveToRemote, the first two are skipped. An object without an AnchoredBuilding is
    /// ignored.
    /// </summary>
    public void RemoveBuilding(SceneObject building, bool removedByMe, bool saveToRemote, bool moved)
    {
        if (building.Get<AnchoredBuilding>() is not { } piece)
            return;
        // Measured while the building still stands, as the items around it are dropped anew only
        // after the removal.
        var bounds = BuildingObjects.BoundsOf(building);
        if (saveToRemote
            && building.GetBelow<BoxController>(inactiveToo: true) is { } box
            && box.GetBoxInstance() is { buildingName: { } boxName } instance)
        {
            // A chest with items in it stays. Nothing has been changed yet at this point, so no
            // materials are given back and no event is raised.
            if (boxManager.GetBoxItems(instance.id).Any())
                return;
            // Set before the event is raised, so that a listener can already ask for the id.
            lastDeletedBuilding = instance.id;
            boxManager.RemoveBox(instance.id, GiveBack(boxName, building.Transform.Position));
            worldInventoryManager.ReDropItems(bounds);
            // Raised here because only PlacedBuildings was given Tell; the box manager can't call
            // it.
            Tell(instance.id, boxName, building.Transform.Position, BuildAction.Destroyed);
            return;
        }
        if (saveToRemote && building.GetBelow<WorkbenchController>(inactiveToo: true)?.WorkbenchInstance is { } workbench)
        {
            lastDeletedBuilding = workbench.guid;
            workbenchCraftManager.RemoveWorkbench(workbench.guid, GiveBack(workbench.buildingName, building.Transform.Position));
            return;
        }
        lastDeletedBuilding = piece.Guid;
        // If no record has this id, nothing is taken down or given back here, but the items within
        // the bounds are still dropped anew.
        if (placed.Find(piece.Guid) is { state: var state })
        {
            var place = piece.PartType == PartType.Wall ? BesideWall(piece.Transform) : state.position;
            placed.TakeDown(state, piece, GiveBack(state.buildingName, place));
        }
        worldInventoryManager.ReDropItems(bounds);
    }

    public void MoveBuilding(AnchoredBuilding anchoredBuilding, Vector3 newPos) => ChangeBuildingPosition(anchoredBuilding.Guid, newPos);

    /// <summary>
    /// Without a rotation, the post keeps the one it has. Nothing happens if there is no current
    /// post.
    /// </summary>
    public void MoveCurrentBoundaryPost(Vector3 newPos, Quaternion? rotation = null)
    {
        if (village.Current?.AnchoredBuilding is { } post)
            placed.Change(post.Guid, state => state with { position = newPos, rotation = rotation ?? state.rotation });
    }

    public void RemoveCurrentBoundaryPost()
    {
        if (village.Current?.AnchoredBuilding is { } post)
            RemoveBuilding(post.SceneObject, removedByMe: false, saveToRemote: true, moved: true);
    }

    public string? GetLastDeletedBuildingGuid() => lastDeletedBuilding;

    /// <summary>
    /// Free building lifts the price and the rule of a single boundary post, but not the limit on
    /// chests. For example, with one post registered, a second is refused even to a player who can
    /// pay, unless building is free.
    /// </summary>
    public bool IsBuildingAvailable(string buildingName)
    {
        if (!infos.TryGetValue(buildingName, out var info) || boxManager.IsPlayerChest(buildingName) && !PlayerChestCanBeBuilt())
            return false;
        return costs.AreFree || costs.CanPay(info) && (buildingName != BuildingType.BoundaryPost || village.Posts.Count == 0);
    }

    public bool HasBuilding(string buildingName) => placed.Of(buildingName).Count > 0;

    public void SetFreeBuild(bool value) => costs.AreFree = value;

    /// <summary>
    /// False also means that no limit applies: when building is free, outside a village, or for an
    /// unknown kind.
    /// </summary>
    public bool IsResourcesLimitReached(string buildingName) =>
        !costs.AreFree && village is { IsPlayerInside: true, Current: { } post } && infos.TryGetValue(buildingName, out var info)
        && placed.Resources.WouldExceed(info, post.GetCurrentResourcesLimits());

    public IReadOnlyList<BuildingResourceInfo> GetResourcesUsedAmount() => placed.Resources.All();

    public int GetResourceUsedAmount(string resourceType) => placed.Resources.UsedOf(resourceType);

    public int GetResourceLimit(string resourceType) => village.LimitOf(resourceType);

    public IReadOnlyList<IBuildingInfo> GetAllBuildings() => [.. infos.Values];

    /// <summary>
    /// Names without a known kind are dropped first, as looking them up would throw.
    /// </summary>
    public List<IBuildingInfo> GetUnlockedBuildings() => [.. schemes.Unlocked.Where(infos.ContainsKey).Select(name => infos[name])];

    public IReadOnlyCollection<BuildingInstance> GetBuildingStates() => placed.All;

    /// <summary>
    /// An unknown id gives an empty state, whose id and name are null.
    /// </summary>
    public BuildingState GetBuildingStateByGuid(string guid) => GetBuildingById(guid)?.state ?? default;

    public BuildingInstance? GetBuildingById(string guid) => placed.Find(guid);

    public List<BuildingInstance> GetBuildingByName(string name) => [.. placed.Of(name)];

    public void SetBuildingLevel(string guid, int level, HandOver? price = null) =>
        placed.Change(guid, state => state with { level = level }, price);

    /// <summary>
    /// Returns 0 for an unknown id as well as for a building at level 0.
    /// </summary>
    public int GetBuildingLevel(string guid) => GetBuildingStateByGuid(guid).level;

    /// <summary>
    /// Null if the id is unknown, or if the record's object is missing or no longer alive.
    /// </summary>
    public AnchoredBuilding? GetAnchoredBuildingByGuid(string guid) =>
        GetBuildingById(guid)?.gameObject is { } made && made.IsAlive() ? made.Get<AnchoredBuilding>() : null;

    public void SaveBuildingSchemes() => schemes.Save();

    public void SetEnteredToVillage(bool enteredToVillage, BoundaryPostTrigger? boundaryPostTrigger) =>
        village.Enter(boundaryPostTrigger, enteredToVillage);

    public void SetBuildingPartEnteredToVillage(bool enteredToVillage, bool refreshPreview)
    {
        // Stored before the refresh, so that the preview can already read the new answer.
        buildingPartInVillage = enteredToVillage;
        if (refreshPreview)
            placement.RefreshPreview();
    }

    public bool IsVillageBuildingAvailable() => buildingPartInVillage;

    public void RegisterBoundaryPost(BoundaryPostTrigger boundaryPost) => village.Add(boundaryPost);

    public void UnregisterBoundaryPost(BoundaryPostTrigger boundaryPost) => village.Remove(boundaryPost);

    /// <summary>
    /// Village is told of posts but not of houses, so the current houses are passed along with each
    /// question.
    /// </summary>
    public bool BoundaryPostCanBeDeleted(BoundaryPostTrigger boundaryPost) => village.CanLose(boundaryPost, placed.Houses());

    public bool BoundaryPostCanBeMoved(Transform previewTransform) => village.CanMoveTo(previewTransform.Position, placed.Houses());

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

    /// <summary>
    /// Takes down ordinary buildings, workbenches and chests, but RemoveBuilding leaves chests that
    /// still hold items.
    /// </summary>
    public void RemoveAllBuilding()
    {
        // Copied to an array first, because each removal can change the collections that are read
        // here.
        SceneObject?[] all =
        [
            .. placed.All.Select(building => building.gameObject),
            .. workbenchCraftManager.GetWorkbenchInstances().Select(workbench => workbench.gameObject),
            .. boxManager.GetBuiltBoxes().Select(box => box.gameObject),
        ];
        foreach (var made in all)
            if (made is not null && made.IsAlive())
                RemoveBuilding(made, removedByMe: false, saveToRemote: true, moved: false);
    }

    public bool FreeBuild() => costs.AreFree;

    /// <summary>
    /// Without a current post the preview counts as outside. SnapMarks passes false for saveResult,
    /// so that its trial placements don't overwrite the stored answer.
    /// </summary>
    public bool IsPreviewInVillageArea(AnchoredBuilding preview, bool saveResult)
    {
        var isInside = village.Current?.CheckIfPreviewInArea(preview) == true;
        if (saveResult)
            buildingPartInVillage = isInside;
        return isInside;
    }

    public Sprite? GetBuildingIcon(string buildingName) =>
        infos.TryGetValue(buildingName, out var info) ? Common.Kit.Icons.Get(info.GetIcon()) : null;

    /// <summary>
    /// Both are null for an unknown building. Small pictures get a background but no sign.
    /// </summary>
    public void GetRecipeImages(string buildingName, out Sprite? bgSprite, out Sprite? iconSprite, bool isSmall) =>
        (bgSprite, iconSprite) = !infos.ContainsKey(buildingName) ? (null, null)
            : isSmall ? (RecipeLook.SmallBack, null) : (RecipeLook.Back, RecipeLook.Sign);

    public Vector3? GetBuildingPosition(string guid) =>
        boxManager.GetBox(guid)?.position ?? workbenchCraftManager.GetWorkbenchInstance(guid)?.position ?? placed.PositionOf(guid);

    /// <summary>
    /// Finds the owner of the id in the same order as GetBuildingPosition. A chest isn't altered in
    /// place: its manager gets the old record together with a changed copy.
    /// </summary>
    public void ChangeBuildingPosition(string guid, Vector3 position)
    {
        if (boxManager.GetBox(guid) is { } box)
            boxManager.ConcurrentChange(box, new(box) { position = position }, null);
        else if (workbenchCraftManager.GetWorkbenchInstance(guid) is { } workbench)
            workbenchCraftManager.MoveWorkbench(workbench, position);
        else
            placed.Change(guid, state => state with { position = position });
    }

    public Mesh? GetAnchorMesh() => AnchorMesh;

    public float GetDefaultAnchorScale() => DefaultAnchorScale;

    public float GetSelectedAnchorScale() => SelectedAnchorScale;

    public float GetDefaultAnchorOpacity() => DefaultAnchorOpacity;

    public float GetSelectedAnchorOpacity() => SelectedAnchorOpacity;

    public int GetAvailableChestsCount() => village.Chests;

    /// <summary>
    /// With two chests allowed, this is true while one stands, and false once there are two.
    /// </summary>
    public bool PlayerChestCanBeBuilt() => boxManager.GetCurrBoxesCount() < GetAvailableChestsCount();

    public bool CanVillageGrow() => village.Current is { IsLargest: false };

    public int GetBoundaryPostLevel() => placed.PostLevel;

    /// <summary>
    /// The field is a plain object made in the constructor, so its updates and its end are passed
    /// on from this component.
    /// </summary>
    protected override void OnUpdate() => placed.Update();

    protected override void OnDestroyed() => placed.End();

    /// <summary>
    /// Returns a place on the player's side of a wall. Right below a gable, its materials would lie on top of another wall.
    /// </summary>
    private Vector3 BesideWall(Transform wall)
    {
        // The sign tells the side. With a wall at z = 0 that faces +z and a player at z = -2, the
        // product is -2, so the place is at z = -0.4. A player exactly in the wall's plane counts
        // as in front.
        var side = Vector3.Dot(wall.Forward, playerManager.GetLocalPlayerPosition() - wall.Position) < 0 ? -1 : 1;
        return wall.Position + wall.Forward * (side * BesideWalls);
    }

    /// <summary>
    /// Null for an unknown kind: the removal then goes ahead without giving anything back.
    /// </summary>
    private HandOver? GiveBack(string buildingName, Vector3 place) =>
        infos.TryGetValue(buildingName, out var info) ? costs.GiveBack(info, place) : null;

    private void Tell(string guid, string name, Vector3 place, BuildAction action)
    {
        // Cleared before the event is raised, so that listeners don't see a building as deleted
        // that has just come back.
        if (action == BuildAction.Created && lastDeletedBuilding == guid)
            lastDeletedBuilding = null;
        eventController!.RaiseEvent<OnBuildEvent>(new(guid, name, place, action));
    }
}
