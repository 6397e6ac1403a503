using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>The visible ground, water and trees of a tile, with their colliders. They are prepared on the tile's worker thread.</summary>
public sealed class TileVisuals
{
    private readonly LandRect rect;
    private readonly int samples;
    private readonly float[] heights;
    private readonly float[][] rim;
    private readonly uint[] colors;
    private readonly TerrainSurface surface = new();
    private readonly WaterSurface? water;
    private readonly TreeRenderer stand;

    // Keep only these parts of the tile: this object lives as long as the ground.
    public TileVisuals(TileWork tile, IReadOnlyList<TreeLook> looks)
    {
        (rect, samples, heights, rim, colors) = (tile.Rect, tile.Graph.Samples, tile.Heights, tile.Rim, tile.Colors);
        surface.Fill(new(rect.X, 0, rect.Z), rect.Width, samples, HeightAround, ColorAt);
        if (Array.Exists(heights, height => height < LandShape.WaterLevel))
        {
            water = new();
            water.Fill(new(rect.X, rect.Z), new(rect.EndX, rect.EndZ), 2, (x, z) => LandShape.WaterLevel - tile.HeightAt(x, z));
        }
        stand = new(looks, new(rect.X, 0, rect.Z), new(rect.Width, LandTerrain.SizeY, rect.Depth));
        stand.Plant(tile.Trees);
    }

    public void PutOn(LandTerrain terrain)
    {
        var ground = terrain.SceneObject;
        ground.Add(surface);
        ground.Add<TerrainCollider>(collider => collider.Follow(terrain));
        (ground.Tag, ground.Layer) = (ObjectTags.Terrain, ground.Engine.Layers.Find(GameLayers.Terrain));
        if (water is not null)
        {
            var pond = new SceneObject("Water");
            pond.Transform.LocalPosition = Vector3.UnitY * LandShape.WaterLevel;
            pond.Add(water);
            pond.SetParent(ground, keepWorldPose: false);
        }
        stand.PutOn(terrain);
        terrain.HeightsChanged += Refresh;
    }

    /// <summary>Updates the look of ground that was levelled for a building.</summary>
    private void Refresh((int Column, int Row, int EndColumn, int EndRow) part)
    {
        var step = rect.Width / (samples - 1);
        var middle = new Vector3(part.Column + part.EndColumn, 0, part.Row + part.EndRow) * (step / 2) + new Vector3(rect.X, 0, rect.Z);
        surface.Refresh(middle, Math.Max(part.EndColumn - part.Column, part.EndRow - part.Row) * step / 2 + step, HeightAround, ColorAt);
    }

    /// <summary>Returns the height of the ground, also one step beyond the tile's sides.</summary>
    private float HeightAround(float x, float z)
    {
        var last = samples - 1;
        var (column, row) = (Sample((x - rect.X) / rect.Width), Sample((z - rect.Z) / rect.Depth));
        var (side, along) = column < 0 ? (0, row) : column > last ? (1, row) : row < 0 ? (2, column) : row > last ? (3, column) : (-1, 0);
        return side < 0 ? heights[row * samples + column] : rim[side][Math.Clamp(along, 0, last)];
    }

    private Color ColorAt(float x, float z, float height, float flatness)
    {
        var color = colors[Sample((z - rect.Z) / rect.Depth) * samples + Sample((x - rect.X) / rect.Width)];
        return new((color & 255) / 255f, (color >> 8 & 255) / 255f, (color >> 16 & 255) / 255f);
    }

    private int Sample(float share) => (int)MathF.Round(share * (samples - 1));
}
