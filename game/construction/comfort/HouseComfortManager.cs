/*
 * Keeps the buildings that give comfort and adds up their bonuses for a building, a point or the
 * local player. PostResolved has to run first: it creates the event controller, listens for build
 * events and takes in the buildings that stand already. From then on OnBuilding keeps the
 * collection up to date and tells listeners of changes. No total is stored: a query goes through
 * the whole collection, and Bonus decides by distance and kind.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Building;

[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(ILoadSceneManager))]
public sealed class HouseComfortManager : Component, IHouseComfortManager
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    /// <summary>
    /// By guid of the building. TryAdd lets in only buildings with a bonus or radius above 0, so
    /// the others count as 0 and raise no comfort event.
    /// </summary>
    private readonly Dictionary<string, ComfortPlace> comfortBuildings = [];

    /// <summary>Kinds that don't add up and have been counted. A field, as comfort is asked for in every frame.</summary>
    private readonly HashSet<string> counted = [];

    private EventController<OnComfortEvent, OnComfortEventParameters>? eventController;

    private readonly record struct ComfortPlace(IBuildingInfo Info, Vector3 Position);

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
        // No comfort event is raised for buildings found here, so a bed among them is told
        // directly to refresh.
        foreach (var building in buildingManager.GetBuildingStates())
            if (TryAdd(building.state.guid, building.state.buildingName, building.state.position))
                buildingManager.GetAnchoredBuildingByGuid(building.state.guid)?.SceneObject
                    .GetBelow<BedController>(inactiveToo: true)?.RefreshComfortLevel();
    }

    public void AddListener<TA>(Action<OnComfortEventParameters> action, EventContextType eventContextType) where TA : OnComfortEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnComfortEventParameters> action, EventContextType eventContextType) where TR : OnComfortEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public int GetComfortLevelFor(string guid)
    {
        if (!comfortBuildings.TryGetValue(guid, out var own))
            return 0;
        counted.Clear();
        var comfort = own.Info.GetComfortBonus();
        // The smaller radius decides. With radii 10 and 6, a building at distance 8 adds nothing,
        // as 64 is not below 36.
        foreach (var (id, other) in comfortBuildings)
            if (id != guid)
                comfort += Bonus(other, own.Position, Math.Min(own.Info.GetComfortAreaRadius(), other.Info.GetComfortAreaRadius()));
        return comfort;
    }

    public int GetComfortLevelInPoint(Vector3 position)
    {
        // The set is shared with GetComfortLevelFor, so kinds left from the last query must go.
        // Bonus tests the distance first, so a far building does not use up its kind. Two near
        // ones of a kind that doesn't add up, bonus 2 each, and a stackable one with 3 give 2 + 0
        // + 3 = 5.
        counted.Clear();
        var comfort = 0;
        foreach (var place in comfortBuildings.Values)
            comfort += Bonus(place, position, place.Info.GetComfortAreaRadius());
        return comfort;
    }

    public int GetComfortLevelNearLocalPlayer() => GetComfortLevelInPoint(playerManager.GetLocalPlayerPosition());

    /// <summary>The comfort that a building adds at a place. Of a kind that does not add up, only the first building counts.</summary>
    private int Bonus(ComfortPlace place, Vector3 position, float radius) =>
        Vector3.DistanceSquared(place.Position, position) < radius * radius
        && (place.Info.IsComfortStackable() || counted.Add(place.Info.GetName()))
            ? place.Info.GetComfortBonus() : 0;

    private bool TryAdd(string guid, string name, Vector3 position) =>
        databaseManager.GetInfo<IBuildingInfo>(name) is { } info && (info.GetComfortAreaRadius() > 0 || info.GetComfortBonus() > 0)
        && comfortBuildings.TryAdd(guid, new(info, position));

    /// <summary>
    /// A guid that is listed already is not announced again. When a building goes, its bonus comes
    /// from the removed entry: one that gave 3 is told as -3.
    /// </summary>
    private void OnBuilding(OnBuildEventParameters told)
    {
        if (told.Action is BuildAction.Created or BuildAction.Loaded && TryAdd(told.Guid, told.BuildingName, told.Position))
            Tell(told, comfortBuildings[told.Guid].Info.GetComfortBonus());
        else if (told.Action == BuildAction.Destroyed && comfortBuildings.Remove(told.Guid, out var gone))
            Tell(told, -gone.Info.GetComfortBonus());
    }

    private void Tell(OnBuildEventParameters building, int change) =>
        eventController!.RaiseEvent<OnComfortEvent>(new(building.Guid, building.BuildingName, change));
}
