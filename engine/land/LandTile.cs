namespace Drelan.Engine;

/// <summary>A tile of the generated land around the player.</summary>
public sealed class LandTile
{
    internal LandTile(LandGenerator generator, TileCoord coord)
    {
        Coord = coord;
        var size = generator.Graph.TileSize;
        Rect = LandRect.OfTile(coord, size);
        SceneObject = new SceneObject($"Tile {coord}");
        SceneObject.Transform.LocalPosition = new(Rect.X, 0, Rect.Z);
    }

    public TileCoord Coord { get; }

    public LandRect Rect { get; }

    /// <summary>Stands at the tile's corner of least x and z. All that belongs to the tile is below it.</summary>
    public SceneObject SceneObject { get; }

    /// <summary>Its ground and all that stands on it are there.</summary>
    public bool IsReady { get; internal set; }

    public bool IsGenerating { get; internal set; }

    /// <summary>The ground, once there is one.</summary>
    public LandTerrain? Terrain { get; internal set; }

    /// <summary>Holds the objects that the land placed here.</summary>
    public SceneObject? Objects { get; internal set; }
}
