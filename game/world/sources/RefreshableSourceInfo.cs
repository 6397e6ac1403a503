using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>What can be gathered again after others of its kind have been: trees, bushes, hives.</summary>
public sealed record RefreshableSourceInfo(string TerrainTreeType) : TerrainTreeInfo(TerrainTreeType)
{
    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    [SelectiveString("RefreshableSources")]
    public string SourceName { get; init; } = "";

    [SelectiveString("LootTypes")]
    public string LootType { get; init; } = "";

    public ToolType RequiredToolType { get; init; }

    /// <summary>How many of the kind may be empty at once; then the one emptied first is full again.</summary>
    public int InactiveSourcesLimit { get; init; }

    /// <summary>The work it takes, in units of a tool's harvest damage.</summary>
    public float BlockDurability { get; init; } = 1;
}

public sealed class RefreshableSourcesDatabase(IEnumerable<RefreshableSourceInfo> entities) : Database<RefreshableSourceInfo>(entities);

/// <summary>On the templates of these sources.</summary>
public sealed class RefreshableSource : TreeHandler;
