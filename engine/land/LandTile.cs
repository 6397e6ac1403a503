namespace Drelan.Engine;

/// <summary>A square tile of the generated land.</summary>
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

    /// <summary>The root of everything that belongs to the tile. Its origin is the corner with the smallest x and z.</summary>
    public SceneObject SceneObject { get; }

    /// <summary>Whether the ground and everything on it exist.</summary>
    public bool IsReady { get; internal set; }

    /// <summary>The tile's ground, or null while the tile is being generated.</summary>
    public LandTerrain? Terrain { get; internal set; }

    /// <summary>The parent of all objects that the land placed on this tile. Null while the tile is being generated.</summary>
    public SceneObject? Objects { get; internal set; }
}
