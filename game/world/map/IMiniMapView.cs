namespace Drelan.Kesh.Mission.Map;

/// <summary>The small map on the game's screen.</summary>
public interface IMiniMapView;
