using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Sources;

public interface INotRefreshableSourceInfo : IInfo;

/// <summary>A kind of source that never refills, such as a stone.</summary>
public sealed record NotRefreshableSourceInfo([property: SelectiveString("NotRefreshableSources")] string SourceName)
    : INotRefreshableSourceInfo
{
    /// <summary>Stands for no tool.</summary>
    public const string Fist = "Items/Weapons/Fist";

    [SelectiveString("ResourceItemsTypes")]
    public string ResourceType { get; init; } = "";

    /// <summary>Tag of the item that the player must hold. No other item will do.</summary>
    [SelectiveString("WeaponTypes")]
    public string NeededToolType { get; init; } = Fist;

    public int ResourceCountPerBlockMin { get; init; } = 1;

    /// <summary>The most items that a block can give, this number included.</summary>
    public int ResourceCountPerBlockMax { get; init; } = 1;

    public int BlocksCount { get; init; } = 1;

    /// <summary>The work for one block, in units of a tool's harvest damage.</summary>
    public float BlockDurability { get; init; } = 1;

    public string GetName() => SourceName;
}

public sealed class NotRefreshableSourcesDatabase(IEnumerable<NotRefreshableSourceInfo> entities)
    : Database<NotRefreshableSourceInfo>(entities);
