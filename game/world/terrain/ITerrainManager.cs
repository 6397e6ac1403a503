using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Terrain;

/// <summary>The land around the player. The height of a point in the world does not matter here.</summary>
public interface ITerrainManager : IBean, IEventController<TileEvent, TileEventData>
{
    LandGenerator GetGeneratorRoot();

    /// <summary>Whether there is a tile at this point that can be walked on.</summary>
    bool IsMainTile(Vector3 point);

    /// <summary>The size of a tile along x and z, in metres.</summary>
    Vector2 GetTileSize();

    LandTerrain? GetTerrainOnPoint(Vector3 point);

    /// <summary>Index of the biome layer at this point; -1 if it is not known.</summary>
    int BiomNum(Vector3 point);

    IBiomeInfo? GetBiom(Vector3 point);

    LandTile? GetTile(Vector3 point);

    LandTile? GetTile(TileCoord coord);

    TileCoord GetTileCoord(Vector3 point);

    /// <summary>Sets a variable of the graph that generates the land, if there is one with that name.</summary>
    void SetExposedVariable(string name, object value);

    bool TryGetPointOnTerrain(Vector3 point, out Vector3 ground);

    /// <summary>Whether all tiles around the player are loaded.</summary>
    bool IsFullLoaded();
}
