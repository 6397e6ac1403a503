using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Which buildings are linked, by their ids. Every client keeps its own copy.</summary>
internal sealed class SupportLinks(IPreferenceManager preferences)
{
    private const string SolverStatePreferenceKey = "BuildingsSolverState";

    private readonly Dictionary<string, List<string>> links = preferences.LoadValue<Dictionary<string, List<string>>>(
        SolverStatePreferenceKey, []);

    public IReadOnlyList<string> Of(string building) => links.GetValueOrDefault(building) ?? [];

    public void Add(string one, string other)
    {
        if (one == other || Of(one).Contains(other))
            return;
        AddTo(one, other);
        AddTo(other, one);
        Save();
    }

    /// <summary>Removes all links of a building that is gone for good.</summary>
    public void Forget(string building)
    {
        if (!links.Remove(building, out var others))
            return;
        foreach (var other in others)
            if (links.TryGetValue(other, out var left) && left.Remove(building) && left.Count == 0)
                links.Remove(other);
        Save();
    }

    private void AddTo(string building, string other)
    {
        if (!links.TryGetValue(building, out var others))
            links.Add(building, others = new(2));
        others.Add(other);
    }

    private void Save() => preferences.SaveValue(SolverStatePreferenceKey, links);
}
