using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Sources;

public interface INotRefreshableSourceInfo : IInfo;

/// <summary>What is gone for good once it is used up: stones.</summary>
public sealed record NotRefreshableSourceInfo([property: SelectiveString("NotRefreshableSources")] string SourceName) : INotRefreshableSourceInfo
{
    /// <summary>The fist stands for no tool.</summary>
    public const string Fist = "Items/Weapons/Fist";

    [SelectiveString("ResourceItemsTypes")]
    public string ResourceType { get; init; } = "";

    /// <summary>The very item that has to be held.</summary>
    [SelectiveString("WeaponTypes")]
    public string NeededToolType { get; init; } = Fist;

    public int ResourceCountPerBlockMin { get; init; } = 1;

    /// <summary>Belongs to what a block can give.</summary>
    public int ResourceCountPerBlockMax { get; init; } = 1;

    public int BlocksCount { get; init; } = 1;

    /// <summary>The work one block takes, in units of a tool's harvest damage.</summary>
    public float BlockDurability { get; init; } = 1;

    public string GetName() => SourceName;
}

public sealed class NotRefreshableSourcesDatabase(IEnumerable<NotRefreshableSourceInfo> entities) : Database<NotRefreshableSourceInfo>(entities);
