namespace Drelan.Kesh.Mission.Map;

/// <summary>What shows a mark on the map.</summary>
public sealed class MapMarkUI : Component;
