using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerStats;

[Singleton]
[PostResolveDependency(typeof(IDatabaseManager))]
public sealed class PlayerStatsManager : Component, IPlayerStatsManager
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private readonly List<string> modifierList = [];
    private readonly Dictionary<string, StatValue> statValues = [];

    /// <summary>The rows of the stats panel, without values.</summary>
    public IReadOnlyList<StatUIInfo> StatUIInfoList { get; set; } = [];

    public void PostResolved()
    {
        foreach (var name in SelectiveStringTagsContainer.PlayerStats)
            statValues.Add(name, new StatValue(databaseManager.GetInfo<PlayerStatInfo>(name)
                ?? throw new KeyNotFoundException($"The stat '{name}' has no definition.")));
    }

    public float GetStatValue(string statName) => statValues[statName].TotalValue;

    public void AddStatModifier(string modifierName)
    {
        modifierList.Add(modifierName);
        Apply(modifierName, 1);
    }

    public void RemoveStatModifier(string modifierName)
    {
        if (modifierList.Remove(modifierName))
            Apply(modifierName, -1);
    }

    public List<StatUIInfo> GetStatUIInfoList() => [.. StatUIInfoList.Select(row => new StatUIInfo(row, row.ViewType switch
    {
        StatViewType.StatValue => statValues[row.StatName].TotalValue,
        StatViewType.SumOfModifiers => statValues[row.StatName].TotalSum,
        _ => throw new ArgumentOutOfRangeException(nameof(StatUIInfoList), row.ViewType, "The stats panel has no such kind of row."),
    }))];

    private void Apply(string modifierName, float amplifier)
    {
        var modifier = databaseManager.GetInfo<PlayerStatModifierInfo>(modifierName)
            ?? throw new KeyNotFoundException($"The stat modifier '{modifierName}' has no definition.");
        statValues[modifier.PlayerStatName].Apply(modifier, amplifier);
    }

    private sealed class StatValue
    {
        private readonly Curve? statCurve;

        // Doubles, so that no rounding errors are left after applying and removing thousands of modifiers.
        private double value;
        private double multiplier = PlayerStatInfo.DefaultMultiplier;

        public StatValue(PlayerStatInfo info)
        {
            (statCurve, value) = (info.StatCurve, info.DefaultValue);
            Recompute();
        }

        /// <summary>The value that counts.</summary>
        public float TotalValue { get; private set; }

        /// <summary>The value before the stat's curve is applied.</summary>
        public float TotalSum { get; private set; }

        public void Apply(PlayerStatModifierInfo modifier, float amplifier)
        {
            if (modifier.ModifierType == PlayerStatModifierType.Percent)
                multiplier += modifier.ModifierValue * amplifier / 100.0;
            else if (modifier.ModifierType == PlayerStatModifierType.Const)
                value += modifier.ModifierValue * amplifier;
            Recompute();
        }

        private void Recompute()
        {
            TotalSum = (float)(value * multiplier);
            TotalValue = statCurve?.At(TotalSum) ?? TotalSum;
        }
    }
}
