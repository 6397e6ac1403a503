using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Terrain;

/// <summary>The land around the player. Of a point in the world only x and z count.</summary>
public interface ITerrainManager : IBean, IEventController<TileEvent, TileEventData>
{
    LandGenerator GetGeneratorRoot();

    /// <summary>A tile is there and can be walked on.</summary>
    bool IsMainTile(Vector3 point);

    /// <summary>Metres along x and z.</summary>
    Vector2 GetTileSize();

    LandTerrain? GetTerrainOnPoint(Vector3 point);

    /// <summary>Index of the biome layer, or -1 where it isn't known.</summary>
    int BiomNum(Vector3 point);

    IBiomeInfo? GetBiom(Vector3 point);

    LandTile? GetTile(Vector3 point);

    LandTile? GetTile(TileCoord coord);

    TileCoord GetTileCoord(Vector3 point);

    /// <summary>Sets a variable of the land's graph, if it has one of that name.</summary>
    void SetExposedVariable(string name, object value);

    bool TryGetPointOnTerrain(Vector3 point, out Vector3 ground);

    /// <summary>All tiles that belong around the player are there.</summary>
    bool IsFullLoaded();
}
