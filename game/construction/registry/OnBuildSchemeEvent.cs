using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Told when the local player has learned to build something.</summary>
public abstract class OnBuildSchemeEvent : BaseEvent;

/// <param name="SchemeName">Tag of the building.</param>
public readonly record struct OnBuildSchemeEventParameters(string SchemeName, bool IsUnlocked);

/// <summary>What the local player can build, by the tag of the building.</summary>
public struct BuildingsSchemesState
{
    public Dictionary<string, bool>? buildingSchemes;
}
