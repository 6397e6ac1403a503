using System.Numerics;

namespace Drelan.Engine;

/// <summary>The ground of a tile and the many small things on it: trees, mushrooms, grass.</summary>
public sealed class LandTerrain : Component
{
    private readonly List<Template> prototypes = [];
    private List<TreeInstance> trees = [];

    public LandTile Tile { get; private set; } = null!;

    /// <summary>Height samples along a side.</summary>
    public int Samples { get; private set; }

    /// <summary>Heights of all samples, in metres above the world's zero. Only change them through <see cref="SetHeights"/>.</summary>
    public float[] Heights { get; private set; } = [];

    /// <summary>Ground colour of each sample, see <see cref="TileWork.Colors"/>.</summary>
    public uint[] Colors { get; private set; } = [];

    /// <summary>The size that positions of tree instances are multiplied with, in metres.</summary>
    public Vector3 Size { get; private set; }

    public IReadOnlyList<Template> Prototypes => prototypes;

    public IReadOnlyList<TreeInstance> Trees => trees;

    /// <summary>Raised when heights have changed, with the first and last column and row that did.</summary>
    public event Action<(int Column, int Row, int EndColumn, int EndRow)>? HeightsChanged;

    /// <summary>Raised for each tree instance that was raised or lowered with the ground, with its index.</summary>
    public event Action<int>? TreeMoved;

    /// <summary>Raised for each tree instance that has changed, with its index and whether the change happens right now.</summary>
    public event Action<int, bool>? TreeChanged;

    /// <summary>Height of the ground at a place in the world; the nearest edge's when it lies outside.</summary>
    public float HeightAt(float x, float z) =>
        HeightGrid.At(Heights, Samples, (x - Tile.Rect.X) / Tile.Rect.Width, (z - Tile.Rect.Z) / Tile.Rect.Depth);

    /// <summary>The ground's colour at the nearest sample, and how well grass grows there, 0 to 1.</summary>
    public (Color Color, float Cover) ColorAt(float x, float z)
    {
        var color = Colors[SampleAt((z - Tile.Rect.Z) / Tile.Rect.Depth) * Samples + SampleAt((x - Tile.Rect.X) / Tile.Rect.Width)];
        return (new((color & 255) / 255f, (color >> 8 & 255) / 255f, (color >> 16 & 255) / 255f), (color >> 24) / 255f);
    }

    /// <summary>Changes the template of a tree instance, or hides it.</summary>
    /// <param name="place">The index in <see cref="Trees"/>, which stays the same.</param>
    /// <param name="happensNow">
    /// Whether the change happens right now, so that players see a felled tree fall. False if an earlier state is restored.
    /// </param>
    public void SetTree(int place, int prototype, bool isShown, bool happensNow = false)
    {
        trees[place] = trees[place] with { Prototype = prototype, IsHidden = !isShown };
        TreeChanged?.Invoke(place, happensNow);
    }

    /// <summary>Returns the index of a template in <see cref="Prototypes"/>. An unknown template is added.</summary>
    public int PrototypeOf(Template template)
    {
        if (prototypes.IndexOf(template) is >= 0 and var known)
            return known;
        prototypes.Add(template);
        return prototypes.Count - 1;
    }

    /// <summary>
    /// Replaces the heights of a part of the grid, row by row. Tree instances, stones and the like that stand on the ground move with it.
    /// </summary>
    public void SetHeights(int column, int row, int columns, ReadOnlySpan<float> heights)
    {
        var rows = heights.Length / columns;
        var (x, z, endX, endZ) = (
            (column - 1) / (Samples - 1f), (row - 1) / (Samples - 1f), (column + columns) / (Samples - 1f), (row + rows) / (Samples - 1f));
        var (moved, things) = (FindTrees(x, z, endX, endZ), FindThings(x, z, endX, endZ));
        for (var i = 0; i < rows; i++)
            heights.Slice(i * columns, columns).CopyTo(Heights.AsSpan((row + i) * Samples + column));
        foreach (var place in moved)
            trees[place] = trees[place] with { Position = trees[place].Position with { Y = HeightShare(trees[place]) } };
        foreach (var thing in things)
            thing.Position = thing.Position with { Y = HeightAt(thing.Position.X, thing.Position.Z) };
        HeightsChanged?.Invoke((column, row, column + columns - 1, row + rows - 1));
        foreach (var place in moved)
            TreeMoved?.Invoke(place);
    }

    /// <summary>
    /// Finds the tree instances that stand on the ground in an area, given in shares of the tile. Those that float on water are left out.
    /// </summary>
    private List<int> FindTrees(float x, float z, float endX, float endZ)
    {
        var found = new List<int>();
        for (var place = 0; place < trees.Count; place++)
            if (trees[place].Position is var at && at.X > x && at.X < endX && at.Z > z && at.Z < endZ
                && MathF.Abs(at.Y - HeightShare(trees[place])) * SizeY < 0.05f)
                found.Add(place);
        return found;
    }

    /// <summary>
    /// Finds the objects that stand on the ground in an area, given in shares of the tile. Camps and the like, whose colliders are on
    /// children, are left out: whoever lives there would not move with them.
    /// </summary>
    private List<Transform> FindThings(float x, float z, float endX, float endZ)
    {
        var found = new List<Transform>();
        foreach (var thing in Tile.Objects?.Children ?? [])
            if (thing.Transform.LocalPosition / Size is var at && at.X > x && at.X < endX && at.Z > z && at.Z < endZ
                && thing.Transform.Position is var place && MathF.Abs(place.Y - HeightAt(place.X, place.Z)) < 0.05f
                && (thing.GetBelow<Collider>() is not { } solid || solid.SceneObject == thing))
                found.Add(thing.Transform);
        return found;
    }

    private float HeightShare(in TreeInstance tree) => HeightGrid.At(Heights, Samples, tree.Position.X, tree.Position.Z) / SizeY;

    public Vector3 ToWorld(in TreeInstance tree) => new Vector3(Tile.Rect.X, 0, Tile.Rect.Z) + tree.Position * Size;

    private int SampleAt(float share) => Math.Clamp((int)(share * (Samples - 1) + 0.5f), 0, Samples - 1);

    internal void Fill(LandTile tile, TileWork work)
    {
        Tile = tile;
        Samples = work.Graph.Samples;
        Heights = work.Heights;
        Colors = work.Colors;
        Size = new(work.Rect.Width, SizeY, work.Rect.Depth);
        prototypes.AddRange(work.Graph.Prototypes);
        trees = work.Trees;
    }

    /// <summary>Height in metres that a y of 1 in <see cref="TreeInstance.Position"/> stands for.</summary>
    public const float SizeY = 64;
}
