using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>A kind of source that refills after others of its kind were emptied: trees, bushes, hives.</summary>
public sealed record RefreshableSourceInfo(string TerrainTreeType) : TerrainTreeInfo(TerrainTreeType)
{
    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    [SelectiveString("RefreshableSources")]
    public string SourceName { get; init; } = "";

    [SelectiveString("LootTypes")]
    public string LootType { get; init; } = "";

    public ToolType RequiredToolType { get; init; }

    /// <summary>How many sources of the kind may be empty at once. If there are more, the one that was emptied first refills.</summary>
    public int InactiveSourcesLimit { get; init; }

    /// <summary>The work that gathering takes, in units of a tool's harvest damage.</summary>
    public float BlockDurability { get; init; } = 1;
}

public sealed class RefreshableSourcesDatabase(IEnumerable<RefreshableSourceInfo> entities) : Database<RefreshableSourceInfo>(entities);

/// <summary>Marks the templates of sources that refill.</summary>
public sealed class RefreshableSource : TreeHandler;
