using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Keeps the generated land around a point: tiles are made on other threads, taken over one a frame while the player sees it, and
/// dropped when they are too far. Nothing begins before the object is active.
/// </summary>
public sealed class LandGenerator : Component
{
    /// <summary>Metres beyond a tile's border at which the next tile becomes the middle.</summary>
    private const float Slack = 6;

    private readonly Dictionary<TileCoord, LandTile> tiles = [];
    private readonly Queue<(LandTile Tile, TileWork Work)> made = new();
    private readonly Queue<LandTile> far = new();
    private (TileCoord Middle, int Range)? surrounded;
    private bool isForced;

    public LandGraph Graph { get; set; } = new();

    /// <summary>How many rings of tiles lie round the one in the middle: 0 makes one tile, 1 makes nine.</summary>
    public int MainRange { get; set; }

    /// <summary>The point whose surroundings are wanted, read each frame.</summary>
    public Func<Vector3> Focus { get; set; } = () => Vector3.Zero;

    /// <summary>Adds to a new ground what shows it and bears feet. Runs before the tile is ready; what takes long belongs into a stage.</summary>
    public Action<LandTerrain, TileWork>? Dress { get; set; }

    public IReadOnlyCollection<LandTile> Tiles => tiles.Values;

    /// <summary>Told on the main thread for each tile made, before it is ready: its biome masks and all else about it.</summary>
    public event Action<TileWork>? Generated;

    /// <summary>Told when a tile is there with all that stands on it.</summary>
    public event Action<LandTile>? TileReady;

    /// <summary>Told when a tile that was ready goes.</summary>
    public event Action<LandTile>? TileDropped;

    /// <summary>The tile at that place in the world, ready or not.</summary>
    public LandTile? FindTile(Vector3 point) => FindTile(CoordOf(point));

    public LandTile? FindTile(TileCoord coord) => tiles.GetValueOrDefault(coord);

    public TileCoord CoordOf(Vector3 point) =>
        new((int)MathF.Floor(point.X / Graph.TileSize + 0.5f), (int)MathF.Floor(point.Z / Graph.TileSize + 0.5f));

    /// <summary>Looks at the range again in this frame, whether or not the point has moved.</summary>
    public void ForceUpdate() => isForced = true;

    protected override void OnUpdate()
    {
        var middle = FindMiddle();
        if (isForced || (middle, MainRange) != surrounded)
            Surround(middle);
        isForced = false;
        // One tile a frame, be it that it goes or that it comes: more could be felt.
        if (far.TryDequeue(out var tile))
            Drop(tile);
        else
            while (TakeOver() && Engine.IsCurtainDrawn)
                Engine.ShowWaiting();
    }

    protected override void OnDestroyed() => tiles.Clear();

    /// <summary>The tile below the focus. Who walks along a border does not change it at every step, unless there is no ground beyond.</summary>
    private TileCoord FindMiddle()
    {
        var focus = Focus();
        if (surrounded is { } now && tiles.TryGetValue(now.Middle, out var tile) && FindTile(focus) is not null
            && new LandRect(tile.Rect.X - Slack, tile.Rect.Z - Slack, tile.Rect.Width + 2 * Slack, tile.Rect.Depth + 2 * Slack).Contains(focus.X, focus.Z))
            return now.Middle;
        return CoordOf(focus);
    }

    private static int Distance(TileCoord a, TileCoord b) => Math.Max(Math.Abs(a.X - b.X), Math.Abs(a.Z - b.Z));

    private static IEnumerable<TileCoord> Ring(TileCoord middle, int range)
    {
        for (var z = -range; z <= range; z++)
            for (var x = -range; x <= range; x++)
                yield return new(middle.X + x, middle.Z + z);
    }

    private void Surround(TileCoord middle)
    {
        surrounded = (middle, MainRange);
        far.Clear();
        foreach (var tile in tiles.Values)
            if (Distance(tile.Coord, middle) > MainRange)
                far.Enqueue(tile);
        // The nearest first: the player stands on it.
        foreach (var coord in Ring(middle, MainRange).OrderBy(coord => Distance(coord, middle)))
            if (!tiles.ContainsKey(coord))
                Begin(coord);
    }

    private void Begin(TileCoord coord)
    {
        var tile = new LandTile(this, coord) { IsGenerating = true };
        tiles.Add(coord, tile);
        tile.SceneObject.SetParent(SceneObject, keepWorldPose: false);
        var variables = new Dictionary<string, object>(Graph.Variables);
        Engine.Background.Run(() => Make(coord, variables), done => made.Enqueue((tile, done)));
    }

    private TileWork Make(TileCoord coord, Dictionary<string, object> variables)
    {
        var work = new TileWork(Graph, coord, variables);
        foreach (var stage in Graph.Stages)
            stage.Run(work);
        work.Trees.TrimExcess();
        return work;
    }

    private void Drop(LandTile tile)
    {
        tiles.Remove(tile.Coord);
        var wasReady = tile.IsReady;
        tile.IsReady = false;
        // Told now, not at the end of the frame: listeners ask for what is left.
        tile.SceneObject.SetActive(false);
        if (wasReady)
            TileDropped?.Invoke(tile);
        tile.SceneObject.Destroy();
    }

    /// <summary>Turns one finished tile into objects, if there is one.</summary>
    private bool TakeOver()
    {
        while (made.TryDequeue(out var next))
        {
            if (tiles.GetValueOrDefault(next.Tile.Coord) != next.Tile)
                continue;
            Build(next.Tile, next.Work);
            return true;
        }
        return false;
    }

    private void Build(LandTile tile, TileWork work)
    {
        Generated?.Invoke(work);
        var ground = new SceneObject("Main Terrain");
        tile.Terrain = ground.Add<LandTerrain>(terrain => terrain.Fill(tile, work));
        Dress?.Invoke(tile.Terrain, work);
        tile.Objects = new SceneObject("Objects");
        tile.Objects.SetParent(tile.SceneObject, keepWorldPose: false);
        ground.SetParent(tile.SceneObject, keepWorldPose: false);
        foreach (var placed in work.Objects)
            placed.Template.Instantiate(
                tile.Objects, placed.Position, Maths.Yaw(placed.Yaw), made => made.Transform.LocalScale *= placed.Scale);
        tile.IsGenerating = false;
        tile.IsReady = true;
        TileReady?.Invoke(tile);
    }
}
