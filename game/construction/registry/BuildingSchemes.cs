using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What the local player has learned to build.</summary>
/// <param name="fromTheStart">What everybody knows.</param>
internal sealed class BuildingSchemes(IReadOnlyList<string> fromTheStart) : IPostInject
{
    private const string BuildingsSchemesStatePreferenceKey = "BuildingsSchemesState";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private Dictionary<string, bool> schemes = [];

    /// <summary>In the order in which they were first known.</summary>
    public IEnumerable<string> Unlocked => schemes.Where(scheme => scheme.Value).Select(scheme => scheme.Key);

    public void PostInject()
    {
        schemes = preferenceManager.LoadValue(BuildingsSchemesStatePreferenceKey, default(BuildingsSchemesState)).buildingSchemes ?? [];
        // An old save may be from a time when less was known from the start.
        foreach (var info in databaseManager.GetAllInfoByType<IBuildingInfo>())
            schemes[info.GetName()] = IsUnlocked(info.GetName()) || fromTheStart.Contains(info.GetName());
        Save();
    }

    public bool IsUnlocked(string name) => schemes.GetValueOrDefault(name);

    /// <summary>False for what is no building, or is known already.</summary>
    public bool Unlock(string name)
    {
        if (!schemes.TryGetValue(name, out var isKnown) || isKnown)
            return false;
        schemes[name] = true;
        Save();
        return true;
    }

    public void Save() => preferenceManager.SaveValue(BuildingsSchemesStatePreferenceKey, new BuildingsSchemesState { buildingSchemes = schemes });
}
