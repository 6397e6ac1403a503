using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// All placed buildings except boxes and workbenches: the shared records, each with the object that shows it on this client.
/// </summary>
/// <param name="infos">All kinds of buildings.</param>
/// <param name="tell">Called for every change with the id, kind and place of the building, and what has happened.</param>
internal sealed class PlacedBuildings(
    IReadOnlyDictionary<string, IBuildingInfo> infos, BuildingPayment costs, Action<string, string, Vector3, BuildAction> tell)
    : ISubBean, IRoomPropertiesSynchronizer<BuildingInstance>
{
    private const string BoundaryPostLevelPreferenceKey = "BoundaryPostLevel";
    private const string BuildingsStatePreferenceKey = "BuildingsState";
    private const string BuildingsCloudKey = "buildings-cloud";

    /// <summary>Least time between two saves, in seconds, so that fast building is not slowed down by the disk.</summary>
    private const float SavePause = 2;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IJSONSerializer serializer = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;

    /// <summary>The standing buildings. Includes those of this client from the moment they are put up.</summary>
    private readonly StandingBuildings buildings = new();

    /// <summary>Ids of the buildings that this player has taken down.</summary>
    private readonly HashSet<string> takenDown = [];

    private readonly GameEngine engine = GameEngine.Current;
    private readonly BuildingMarks marks = new();
    private readonly BuildingConflicts conflicts = new(GameEngine.Current);
    private BuildingObjects? objects;
    private RoomPropertiesMultySync<BuildingInstance> sync = null!;
    private double? saveTime;

    public IReadOnlyCollection<BuildingInstance> All => buildings.All;

    /// <summary>How much of each resource the buildings contain.</summary>
    public VillageResources Resources { get; } = new(infos);

    /// <summary>Level of the boundary post; without one, the level that a new one will have.</summary>
    public int PostLevel => Of(BuildingType.BoundaryPost).FirstOrDefault()?.state.level ?? GrownLevel;

    /// <summary>The highest level that the village ever had. Only the host knows it.</summary>
    private int GrownLevel => engine.Rooms.IsMaster ? preferenceManager.LoadValue(BoundaryPostLevelPreferenceKey, 0) : 0;

    /// <summary>Restores the saved buildings.</summary>
    /// <param name="home">Parent of the buildings' objects.</param>
    public void Begin(SceneObject home)
    {
        context.InjectDependenciesTo(Resources);
        context.InjectDependenciesTo(marks);
        objects = context.InjectDependenciesTo(new BuildingObjects(home));
        if (engine.Rooms.IsMaster)
            // A floor that was taken down stands until the room has confirmed that: don't put it up again.
            objects.Surveyed += surveyed => sync.UpdateAll(surveyed.Where(floor => sync.GetCache().ContainsKey(floor.state.guid)), false);
        RoomPropertiesMultySync<BuildingInstance>.Start(
            out sync, context, this, RoomPropPrefix.Building, BuildingsStatePreferenceKey, BuildingsCloudKey);
    }

    public void End() => sync?.Stop();

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        if (objects is null)
            return;
        objects.Update();
        if (saveTime is not { } due || engine.Clock.UnscaledTime < due)
            return;
        preferenceManager.SaveSoon();
        saveTime = null;
    }

    public BuildingInstance? Find(string guid) => buildings.Find(guid);

    public IReadOnlyCollection<BuildingInstance> Of(string kind) => buildings.Of(kind);

    /// <summary>On the host, includes a move that the room has yet to confirm.</summary>
    public Vector3? PositionOf(string guid) => sync.GetCache().GetValueOrDefault(guid)?.state.position;

    /// <summary>Places of all buildings that need a village.</summary>
    public IEnumerable<Vector3> Houses() => All
        .Where(building => infos.TryGetValue(building.state.buildingName, out var info) && !info.IsFieldBuilding())
        .Select(building => building.state.position);

    /// <summary>Whether another piece is in the way of this one. For a boundary post: whether the village has one already.</summary>
    public bool IsTaken(BuildingState state)
    {
        if (state.buildingName == BuildingType.BoundaryPost)
            return !costs.AreFree && Of(state.buildingName).Any(Stands);
        return infos.TryGetValue(state.buildingName, out var info) && info.GetCategory() == BuildingsTab.General
            && All.Any(other => conflicts.Exists(other.state, state) && Stands(other));

        // A piece that was taken down stays in the list until the room has confirmed that.
        bool Stands(BuildingInstance other) =>
            sync.GetCache().ContainsKey(other.state.guid) && !takenDown.Contains(other.state.guid);
    }

    /// <summary>
    /// Asks the host to put up a building. He refuses if another player has built in the same place meanwhile, and the price goes back into
    /// the bag.
    /// </summary>
    /// <param name="price">What the player has paid for the building; null for nothing.</param>
    public void PutUp(BuildingInstance building, HandOver? price)
    {
        // Saves round all numbers. Round the place now, as the piece could otherwise touch other neighbours after a restart.
        var saved = serializer.Deserialize<BuildingState>(serializer.Serialize(building.state));
        building.state = objects!.Survey(saved, isOnBareGround: saved.grounded && !building.IsJoined);
        sync.ConcurrentChange([BuildingInstance.FreePlace(building.state)], [building], null, price);
        SaveSoon();
    }

    /// <param name="rest">What the player gets back for the building; null for nothing.</param>
    public void TakeDown(in BuildingState state, AnchoredBuilding piece, HandOver? rest)
    {
        tell(piece.Guid, state.buildingName, state.position, BuildAction.Destroyed);
        takenDown.Add(piece.Guid);
        piece.IsTakenDown = true;
        // The piece gives no support from now on, although the room has yet to confirm its removal.
        objects!.Withdraw(piece);
        BuildingInstance[] gone = [BuildingInstance.Gone(piece.Guid)];
        sync.ConcurrentChange(gone, gone, null, rest);
        SaveSoon();
    }

    /// <inheritdoc cref="PutUp"/>
    public void Change(string guid, Func<BuildingState, BuildingState> change, HandOver? price = null)
    {
        if (Find(guid)?.gameObject.IsAlive() == true && sync.GetCache().TryGetValue(guid, out var building))
            sync.ConcurrentChange([building], [new(change(building.state), null) { owner = building.owner }], accepted =>
            {
                // The object may show the requested change already: restore it.
                if (!accepted && Find(guid) is { } left && left.gameObject.IsAlive())
                    objects!.Update(left);
            }, price);
    }

    public void PostConstruct(BuildingInstance t)
    {
        // An old village has thousands of buildings, which are created all at once.
        engine.ShowLoadingFrame();
        if (!infos.ContainsKey(t.state.buildingName ?? "") || !BuildingObjects.IsSound(t.state))
        {
            engine.Log.Warning($"No building '{t.state.buildingName}' can stand at {t.state.position}", this);
            return;
        }
        buildings.Put(t);
        Resources.Add(t.state.buildingName!);
        t.gameObject = objects!.Make(t);
        KeepPostLevel(t.state);
        if (engine.Rooms.IsMaster && infos[t.state.buildingName!].GetMapIcon() is not null)
            marks.Add(t);
        tell(t.state.guid, t.state.buildingName!, t.state.position, BuildAction.Created);
        // Another player has put the building up on a piece that he didn't know to be gone.
        if (takenDown.Contains(t.linkedBuildingGuid ?? "") && t.gameObject?.Get<AnchoredBuilding>() is { } piece)
            solver.TakeDownIfFalling(piece);
    }

    public void UpdateExists(BuildingInstance oldT, BuildingInstance newT)
    {
        if (!oldT.gameObject.IsAlive() || !BuildingObjects.IsSound(newT.state))
            return;
        (newT.gameObject, oldT.gameObject) = (oldT.gameObject, null);
        buildings.Put(newT);
        objects!.Update(newT);
        marks.Move(newT.state.guid, newT.state.position);
        // Any player may have enlarged the village.
        if (newT.state.buildingName == BuildingType.BoundaryPost && engine.Rooms.IsMaster)
            preferenceManager.SaveValue(BoundaryPostLevelPreferenceKey, newT.state.level);
        tell(newT.state.guid, newT.state.buildingName, newT.state.position, BuildAction.Changed);
    }

    public void PreDestroy(BuildingInstance t)
    {
        buildings.Remove(t.state.guid);
        if (t.gameObject is not { } made)
            return;
        t.gameObject = null;
        var bounds = BuildingObjects.BoundsOf(made);
        objects!.Remove(made);
        // Other pieces may have gone first, and left their parts on this one.
        if (engine.Rooms.IsMaster)
            worldInventoryManager.ReDropItems(bounds);
        Resources.Remove(t.state.buildingName);
        marks.Remove(t.state.guid);
        playerManager.RemoveBedFromHistory(t.state.guid);
        tell(t.state.guid, t.state.buildingName, t.state.position, BuildAction.Destroyed);
    }

    /// <summary>
    /// The place of a new building must be free. A building to change must be as the requesting player saw it. A building to take down must
    /// exist.
    /// </summary>
    public bool CheckConcurrentRequest(BuildingInstance[]? ts) => Array.TrueForAll(ts ?? [], expected => expected.IsFreePlace
        ? !IsTaken(expected.state)
        : sync.GetCache().TryGetValue(expected.state.guid, out var held) && (expected.IsGone || held.state == expected.state));

    public void ExecuteConcurrentRequest(BuildingInstance[] ts)
    {
        foreach (var building in ts)
            if (building.IsGone)
                sync.Remove(building.state.guid, false);
            // Only a tampered game asks for a building without a free place for it, or turns one into another kind or a lower level.
            else if (sync.GetCache().TryGetValue(building.state.guid, out var held)
                ? building.state.buildingName == held.state.buildingName && building.state.level >= held.state.level
                : !IsTaken(building.state))
            {
                if (Find(building.state.guid) is null)
                    buildings.Put(building);
                sync.Add(building, false);
            }
    }

    /// <summary>Gives a new boundary post the highest level that the village ever had.</summary>
    private void KeepPostLevel(in BuildingState state)
    {
        if (state.buildingName == BuildingType.BoundaryPost && GrownLevel is var grown && grown > state.level)
            Change(state.guid, kept => kept with { level = grown });
    }

    private void SaveSoon() => saveTime ??= engine.Clock.UnscaledTime + SavePause;
}
