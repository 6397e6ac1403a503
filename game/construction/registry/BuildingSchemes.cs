using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The buildings that the local player has learned to build.</summary>
/// <param name="fromTheStart">Tags of the buildings that every player knows from the start.</param>
internal sealed class BuildingSchemes(IReadOnlyList<string> fromTheStart) : IPostInject
{
    private const string BuildingsSchemesStatePreferenceKey = "BuildingsSchemesState";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private Dictionary<string, bool> schemes = [];

    /// <summary>Tags of the known buildings, in the order in which they were first known.</summary>
    public IEnumerable<string> Unlocked => schemes.Where(scheme => scheme.Value).Select(scheme => scheme.Key);

    public void PostInject()
    {
        schemes = preferenceManager.LoadValue(BuildingsSchemesStatePreferenceKey, default(BuildingsSchemesState)).buildingSchemes ?? [];
        // An old save may lack buildings that are known from the start by now.
        foreach (var info in databaseManager.GetAllInfoByType<IBuildingInfo>())
            schemes[info.GetName()] = IsUnlocked(info.GetName()) || fromTheStart.Contains(info.GetName());
        Save();
    }

    public bool IsUnlocked(string name) => schemes.GetValueOrDefault(name);

    /// <summary>Returns false if the building doesn't exist or is known already.</summary>
    public bool Unlock(string name)
    {
        if (!schemes.TryGetValue(name, out var isKnown) || isKnown)
            return false;
        schemes[name] = true;
        Save();
        return true;
    }

    public void Save() => preferenceManager.SaveValue(
        BuildingsSchemesStatePreferenceKey, new BuildingsSchemesState { buildingSchemes = schemes });
}
