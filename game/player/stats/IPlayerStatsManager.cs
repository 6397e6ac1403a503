using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.PlayerStats;

/// <summary>The local player's numbers. Whoever needs one reads it at that moment.</summary>
public interface IPlayerStatsManager : IPostResolved
{
    float GetStatValue(string statName);

    /// <summary>Applies the modifier once more; it has to be removed as often.</summary>
    void AddStatModifier(string modifierName);

    /// <summary>Takes one application back. Does nothing when there is none.</summary>
    void RemoveStatModifier(string modifierName);

    /// <summary>The rows of the stats panel with their present values. The list is the caller's.</summary>
    List<StatUIInfo> GetStatUIInfoList();
}
