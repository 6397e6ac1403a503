using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Terrain;

public enum TileSate
{
    Added = 0,
    Removed = 1,
}

/// <summary>Raised when a tile is ready, and when it is removed.</summary>
public abstract class TileEvent : BaseEvent;

/// <param name="FullLaded">Whether all tiles around the player are loaded after this change.</param>
public readonly record struct TileEventData(
    bool FullLaded, bool IsMain, TileSate State, LandRect WorldRect, LandTile? Tile, TileCoord Coord);
