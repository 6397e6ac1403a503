using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Raised when a thing on a loaded tile has changed.</summary>
public abstract class TerrainExistingTreeEvent : BaseEvent;

public readonly record struct TerrainExistingTreeEventData(TreeInstanceInfo Info);

/// <summary>Raised when a thing on a tile that is not loaded has changed.</summary>
public abstract class TerrainAwayTreeEvent : BaseEvent;

public readonly record struct TerrainAwayTreeEventData(TreeSaveData Data);

/// <summary>Raised when all things on a tile are known, and when the tile is removed.</summary>
public abstract class TerrainTreeTileEvent : BaseEvent;

public readonly record struct TerrainTreeTileEventData(TileCoord Coord, TileSate State);

/// <summary>
/// Manages everything that is scattered over the land, such as trees, bushes and stones. Changes of these things are shared by all players.
/// </summary>
public interface ITerrainTreesManager
    : IBean,
        IEventController<TerrainExistingTreeEvent, TerrainExistingTreeEventData>,
        IEventController<TerrainAwayTreeEvent, TerrainAwayTreeEventData>,
        IEventController<TerrainTreeTileEvent, TerrainTreeTileEventData>
{
    /// <summary>
    /// Adds all things on loaded tiles whose kind is described by exactly this class, including those that were picked up.
    /// </summary>
    void GetTreesOfType<T>(List<TreeInstanceInfo> trees) where T : TerrainTreeInfo;

    /// <summary>Adds the things on one tile whose kind is described by exactly this class, including those that were picked up.</summary>
    void GetTreesOfType<T>(TileCoord coord, List<TreeInstanceInfo> trees) where T : TerrainTreeInfo;

    /// <summary>Asks the host to change a thing. The host refuses if the thing is no longer as this client knows it.</summary>
    /// <param name="handOver">What the player gets by the change; null if nothing.</param>
    void SetTree(TreeInstanceInfo tree, Action<bool>? callback, HandOver? handOver = null);

    /// <inheritdoc cref="SetTree(TreeInstanceInfo, Action{bool}, HandOver)"/>
    void SetTree(TreeSaveData tree, Action<bool>? callback, HandOver? handOver = null);

    /// <summary>Brings a thing back for everybody, full again.</summary>
    void ResetTree(string id);
}
