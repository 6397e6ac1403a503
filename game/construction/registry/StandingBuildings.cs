namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// The standing buildings by id and by kind. Indexed, as there may be thousands, and each new one causes look-ups by kind.
/// </summary>
internal sealed class StandingBuildings
{
    private static readonly Dictionary<string, BuildingInstance> none = [];

    private readonly Dictionary<string, BuildingInstance> all = [];
    private readonly Dictionary<string, Dictionary<string, BuildingInstance>> kinds = [];

    public IReadOnlyCollection<BuildingInstance> All => all.Values;

    public Dictionary<string, BuildingInstance>.ValueCollection Of(string kind) => kinds.GetValueOrDefault(kind, none).Values;

    public BuildingInstance? Find(string guid) => all.GetValueOrDefault(guid);

    /// <summary>Adds a building, or replaces the one with its id.</summary>
    public void Put(BuildingInstance building)
    {
        var (guid, kind) = (building.state.guid, building.state.buildingName ?? "");
        Remove(guid);
        all.Add(guid, building);
        if (!kinds.TryGetValue(kind, out var some))
            kinds.Add(kind, some = []);
        some.Add(guid, building);
    }

    public void Remove(string guid)
    {
        if (all.Remove(guid, out var building))
            kinds[building.state.buildingName ?? ""].Remove(guid);
    }
}
