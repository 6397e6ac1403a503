using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>A loot table: what a creature, a source or an object on the ground can give.</summary>
/// <param name="LootType">Tag of the table, such as "LootType/Bear".</param>
public sealed record LootInfo([property: SelectiveString("LootTypes")] string LootType) : IInfo
{
    private const string MultiplierStat = "ResourcesMultiplier";

    /// <summary>Name of the sound when the loot is picked up.</summary>
    [SelectiveString("SoundTypes")]
    public string PickupSoundType { get; init; } = SelectiveStrings.SoundType.None;

    public IReadOnlyList<LootUnit> Units { get; init; } = [];

    public string GetName() => LootType;

    /// <summary>The tag without the part before its first slash.</summary>
    public string GetTitle() => LootType[(LootType.IndexOf('/', StringComparison.Ordinal) + 1)..];

    public string GetPickupSound() => PickupSoundType;

    public IReadOnlyList<LootUnit> GetUnits() => Units;

    /// <summary>Tag of the first item in the table; null for an empty table.</summary>
    public string? GetItemName() => Units.Count > 0 ? Units[0].DropItem : null;

    /// <summary>Rolls the table with the resource multiplier of the player.</summary>
    public Dictionary<IItemInfo, int> GetRandomItems(IDatabaseManager databaseManager, IPlayerStatsManager? playerStatsManager) =>
        GetRandomItems(databaseManager, playerStatsManager?.GetStatValue(MultiplierStat) ?? 1);

    /// <summary>Rolls each row on its own. Items whose count is rounded down to 0 stay in the result.</summary>
    public Dictionary<IItemInfo, int> GetRandomItems(IDatabaseManager databaseManager, float lootMultiplier)
    {
        var items = new Dictionary<IItemInfo, int>();
        foreach (var unit in Units)
            if (unit.RandomProbability() && databaseManager.GetInfo<IItemInfo>(unit.DropItem) is { } item)
                items[item] = items.GetValueOrDefault(item) + (int)(lootMultiplier * unit.RandomCount());
        return items;
    }

    /// <summary>Returns the item of one random row, whatever its probability. Used during the tutorial.</summary>
    public Dictionary<IItemInfo, int> GetOneRandomItem(IDatabaseManager databaseManager)
    {
        if (Units.Count == 0)
            return [];
        var unit = Units[GameEngine.Current.Random.Next(Units.Count)];
        return databaseManager.GetInfo<IItemInfo>(unit.DropItem) is { } item ? new() { [item] = unit.RandomCount() } : [];
    }
}

/// <param name="Probability">Chance of the item, 0 to 1.</param>
/// <param name="CountFrom">The smallest count.</param>
/// <param name="CountTo">One more than the largest count.</param>
public sealed record LootUnit([property: SelectiveString("LootUnitItem")] string DropItem, float Probability, int CountFrom, int CountTo)
{
    public bool RandomProbability() => GameEngine.Current.Random.NextSingle() <= Probability;

    public int RandomCount() => CountTo > CountFrom ? GameEngine.Current.Random.Next(CountFrom, CountTo) : CountFrom;
}

public sealed class LootDatabase(IEnumerable<LootInfo> entities) : Database<LootInfo>(entities);
