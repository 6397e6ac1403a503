namespace Drelan.Kesh.Mission.Map;

/// <summary>The fog over one tile of the map: cells that nobody of the room has been near.</summary>
public sealed class TileFog : Component;
