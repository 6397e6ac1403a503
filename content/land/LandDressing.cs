using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>All that shows a tile and bears feet, made ready on the tile's worker thread.</summary>
public sealed class LandDressing
{
    private readonly TileWork tile;
    private readonly TerrainSurface surface = new();
    private readonly WaterSurface? water;
    private readonly TreeStand stand;

    public LandDressing(TileWork tile, IReadOnlyList<TreeLook> looks)
    {
        this.tile = tile;
        surface.Fill(new(tile.Rect.X, 0, tile.Rect.Z), tile.Rect.Width, tile.Graph.Samples, HeightAround, ColorAt);
        if (tile.Heights.Any(height => height < LandShape.WaterLevel))
        {
            water = new();
            water.Fill(new(tile.Rect.X, tile.Rect.Z), new(tile.Rect.EndX, tile.Rect.EndZ), 2, (x, z) => LandShape.WaterLevel - tile.HeightAt(x, z));
        }
        stand = new(looks, new(tile.Rect.X, 0, tile.Rect.Z), new(tile.Rect.Width, LandTerrain.SizeY, tile.Rect.Depth));
        stand.Plant(tile.Trees);
    }

    public void PutOn(LandTerrain terrain)
    {
        var ground = terrain.SceneObject;
        ground.Add(surface);
        ground.Add<TerrainCollider>(collider => collider.Follow(terrain));
        (ground.Tag, ground.Layer) = ("Terrain", Math.Max(ground.Engine.Layers.Find("Terrain"), 0));
        if (water is not null)
        {
            var pond = new SceneObject("Water");
            pond.Transform.LocalPosition = Vector3.UnitY * LandShape.WaterLevel;
            pond.Add(water);
            pond.SetParent(ground, keepWorldPose: false);
        }
        stand.PutOn(ground);
        terrain.TreesChanged += () => stand.Plant(terrain.Trees, terrain.Prototypes);
    }

    /// <summary>Also one step beyond the tile's sides.</summary>
    private float HeightAround(float x, float z)
    {
        var last = tile.Graph.Samples - 1;
        var column = (int)MathF.Round((x - tile.Rect.X) / tile.Rect.Width * last);
        var row = (int)MathF.Round((z - tile.Rect.Z) / tile.Rect.Depth * last);
        var (side, along) = column < 0 ? (0, row) : column > last ? (1, row) : row < 0 ? (2, column) : row > last ? (3, column) : (-1, 0);
        return side < 0 ? tile.Heights[row * (last + 1) + column] : tile.Rim[side][Math.Clamp(along, 0, last)];
    }

    private Color ColorAt(float x, float z, float height, float flatness)
    {
        var last = tile.Graph.Samples - 1;
        var column = (int)MathF.Round((x - tile.Rect.X) / tile.Rect.Width * last);
        var row = (int)MathF.Round((z - tile.Rect.Z) / tile.Rect.Depth * last);
        var color = tile.Colors[row * (last + 1) + column];
        return new((color & 255) / 255f, (color >> 8 & 255) / 255f, (color >> 16 & 255) / 255f);
    }
}
