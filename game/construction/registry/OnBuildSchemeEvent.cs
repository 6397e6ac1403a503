using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Raised when the local player has learned to build something.</summary>
public abstract class OnBuildSchemeEvent : BaseEvent;

/// <param name="SchemeName">Tag of the building.</param>
public readonly record struct OnBuildSchemeEventParameters(string SchemeName, bool IsUnlocked);

/// <summary>Whether the local player can build each building, by its tag.</summary>
public struct BuildingsSchemesState
{
    public Dictionary<string, bool>? buildingSchemes;
}
