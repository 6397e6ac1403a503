namespace Drelan.Kesh.Mission.TreesManager;

public sealed record GrassInfo(string TerrainTreeType) : TerrainTreeInfo(TerrainTreeType);

/// <summary>Marks the templates of grass.</summary>
public sealed class GrassHandler : TreeHandler;
