using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Terrain;

public enum TileSate
{
    Added = 0,
    Removed = 1,
}

/// <summary>Told when a tile is ready and when it goes.</summary>
public abstract class TileEvent : BaseEvent;

/// <param name="FullLaded">After this, all tiles around the player are there.</param>
public readonly record struct TileEventData(
    bool FullLaded, bool IsMain, TileSate State, LandRect WorldRect, LandTile? Tile, TileCoord Coord);
