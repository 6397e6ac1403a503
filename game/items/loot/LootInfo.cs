using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>What a creature, a source or something on the ground gives.</summary>
/// <param name="LootType">Its tag, such as "LootType/Bear".</param>
public sealed record LootInfo([property: SelectiveString("LootTypes")] string LootType) : IInfo
{
    private const string MultiplierStat = "ResourcesMultiplier";

    /// <summary>Name of the sound of taking it.</summary>
    public string PickupSoundType { get; init; } = "";

    public IReadOnlyList<LootUnit> Units { get; init; } = [];

    public string GetName() => LootType;

    /// <summary>The tag without what stands before its first slash.</summary>
    public string GetTitle() => LootType[(LootType.IndexOf('/', StringComparison.Ordinal) + 1)..];

    public string GetPickupSound() => PickupSoundType;

    public IReadOnlyList<LootUnit> GetUnits() => Units;

    /// <summary>The first thing it can give, or null.</summary>
    public string? GetItemName() => Units.Count > 0 ? Units[0].DropItem : null;

    /// <summary>Rolls with the player's own luck.</summary>
    public Dictionary<IItemInfo, int> GetRandomItems(IDatabaseManager databaseManager, IPlayerStatsManager? playerStatsManager) =>
        GetRandomItems(databaseManager, playerStatsManager?.GetStatValue(MultiplierStat) ?? 1);

    /// <summary>Rolls every row by itself. Counts that the multiplier brings to nothing stay in the result as 0.</summary>
    public Dictionary<IItemInfo, int> GetRandomItems(IDatabaseManager databaseManager, float lootMultiplier)
    {
        var items = new Dictionary<IItemInfo, int>();
        foreach (var unit in Units)
            if (unit.RandomProbability() && databaseManager.GetInfo<IItemInfo>(unit.DropItem) is { } item)
                items[item] = items.GetValueOrDefault(item) + (int)(lootMultiplier * unit.RandomCount());
        return items;
    }

    /// <summary>One row, whatever its chance: what a new player gets while he is being taught.</summary>
    public Dictionary<IItemInfo, int> GetOneRandomItem(IDatabaseManager databaseManager)
    {
        if (Units.Count == 0)
            return [];
        var unit = Units[GameEngine.Current.Random.Next(Units.Count)];
        return databaseManager.GetInfo<IItemInfo>(unit.DropItem) is { } item ? new() { [item] = unit.RandomCount() } : [];
    }
}

/// <param name="Probability">0 to 1.</param>
/// <param name="CountFrom">The smallest count.</param>
/// <param name="CountTo">One more than the largest count.</param>
public sealed record LootUnit([property: SelectiveString("LootUnitItem")] string DropItem, float Probability, int CountFrom, int CountTo)
{
    public bool RandomProbability() => GameEngine.Current.Random.NextSingle() <= Probability;

    public int RandomCount() => CountTo > CountFrom ? GameEngine.Current.Random.Next(CountFrom, CountTo) : CountFrom;
}

public sealed class LootDatabase(IEnumerable<LootInfo> entities) : Database<LootInfo>(entities);
