using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.PlayerStats;

/// <summary>
/// The local player's stats, with all modifiers. They change at any time, so read a value when it is needed instead of keeping it.
/// </summary>
public interface IPlayerStatsManager : IPostResolved
{
    float GetStatValue(string statName);

    /// <summary>Applies a modifier. If it is applied several times, it has to be removed as often.</summary>
    void AddStatModifier(string modifierName);

    /// <summary>Removes a modifier once. Does nothing if it isn't applied.</summary>
    void RemoveStatModifier(string modifierName);

    /// <summary>The rows of the stats panel with their current values. Each call returns a new list.</summary>
    List<StatUIInfo> GetStatUIInfoList();
}
