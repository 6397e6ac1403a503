using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Told when something on a tile that is loaded here has changed.</summary>
public abstract class TerrainExistingTreeEvent : BaseEvent;

public readonly record struct TerrainExistingTreeEventData(TreeInstanceInfo Info);

/// <summary>Told when something far from here has changed.</summary>
public abstract class TerrainAwayTreeEvent : BaseEvent;

public readonly record struct TerrainAwayTreeEventData(TreeSaveData Data);

/// <summary>Told when everything on a tile is known, and when the tile is gone.</summary>
public abstract class TerrainTreeTileEvent : BaseEvent;

public readonly record struct TerrainTreeTileEventData(TileCoord Coord, TileSate State);

/// <summary>Everything that the land is strewn with, each with a record that all players share.</summary>
public interface ITerrainTreesManager
    : IBean,
        IEventController<TerrainExistingTreeEvent, TerrainExistingTreeEventData>,
        IEventController<TerrainAwayTreeEvent, TerrainAwayTreeEventData>,
        IEventController<TerrainTreeTileEvent, TerrainTreeTileEventData>
{
    /// <summary>Adds all things whose kind's record is exactly of that class, also those that are picked up.</summary>
    void GetTreesOfType<T>(List<TreeInstanceInfo> trees) where T : TerrainTreeInfo;

    /// <summary>The same for one tile.</summary>
    void GetTreesOfType<T>(TileCoord coord, List<TreeInstanceInfo> trees) where T : TerrainTreeInfo;

    /// <summary>Asks the host for a change. It refuses when the thing is no longer as this client knows it.</summary>
    /// <param name="handOver">What the player gets by it.</param>
    void SetTree(TreeInstanceInfo tree, Action<bool>? callback, HandOver? handOver = null);

    /// <inheritdoc cref="SetTree(TreeInstanceInfo, Action{bool}, HandOver)"/>
    void SetTree(TreeSaveData tree, Action<bool>? callback, HandOver? handOver = null);

    /// <summary>Brings it back, full and for everybody.</summary>
    void ResetTree(string id);
}
