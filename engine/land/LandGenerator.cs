using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Keeps generated land around a point, in square tiles. Tiles are generated on other threads, turned into objects one a frame, and removed
/// when they are too far away. Does nothing while its object is inactive.
/// </summary>
public sealed class LandGenerator : Component
{
    /// <summary>
    /// How many metres the focus may leave the middle tile before another tile becomes the middle. Stops tiles from coming and going when a
    /// player walks along a border.
    /// </summary>
    private const float BorderTolerance = 6;

    private readonly Dictionary<TileCoord, LandTile> tiles = [];
    private readonly Queue<(LandTile Tile, TileWork Work)> made = new();
    private readonly Queue<LandTile> far = new();
    private (TileCoord Middle, int Range)? surrounded;
    private bool isForced;

    public LandGraph Graph { get; set; } = new();

    /// <summary>How many rings of tiles lie round the one in the middle: 0 makes one tile, 1 makes nine.</summary>
    public int MainRange { get; set; }

    /// <summary>Returns the point around which land is kept. Called each frame.</summary>
    public Func<Vector3> Focus { get; set; } = () => Vector3.Zero;

    /// <summary>
    /// Adds the components that show a new tile's ground and make it solid. Runs on the main thread before the tile is ready, so slow work
    /// belongs in a <see cref="LandStage"/>.
    /// </summary>
    public Action<LandTerrain, TileWork>? AddGroundComponents { get; set; }

    public IReadOnlyCollection<LandTile> Tiles => tiles.Values;

    /// <summary>Raised on the main thread when a tile's data is generated, before its objects are created.</summary>
    public event Action<TileWork>? Generated;

    /// <summary>Raised when a tile and all objects on it are created.</summary>
    public event Action<LandTile>? TileReady;

    /// <summary>Raised when a tile that was ready is removed.</summary>
    public event Action<LandTile>? TileDropped;

    /// <summary>Returns the tile at this point of the world, ready or not, or null.</summary>
    public LandTile? FindTile(Vector3 point) => FindTile(CoordOf(point));

    public LandTile? FindTile(TileCoord coord) => tiles.GetValueOrDefault(coord);

    public TileCoord CoordOf(Vector3 point) =>
        new((int)MathF.Floor(point.X / Graph.TileSize + 0.5f), (int)MathF.Floor(point.Z / Graph.TileSize + 0.5f));

    /// <summary>Makes the next update check which tiles are needed, even if the focus has not moved.</summary>
    public void ForceUpdate() => isForced = true;

    protected override void OnUpdate()
    {
        var middle = FindMiddle();
        if (isForced || (middle, MainRange) != surrounded)
            Surround(middle);
        isForced = false;
        // One tile a frame, as more would make the game stutter. Behind a loading screen, all finished tiles are created at once.
        if (far.TryDequeue(out var tile))
            Drop(tile);
        else
            while (TakeOver() && Engine.IsCurtainDrawn)
                Engine.ShowLoadingFrame();
    }

    protected override void OnDestroyed() => tiles.Clear();

    /// <summary>Returns the tile that the land is kept around. Doesn't change close to a border, unless the next tile is missing.</summary>
    private TileCoord FindMiddle()
    {
        var focus = Focus();
        if (surrounded is { } now && tiles.TryGetValue(now.Middle, out var tile) && FindTile(focus) is not null
            && tile.Rect.Grow(BorderTolerance).Contains(focus.X, focus.Z))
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
        // The nearest tiles first, as the player stands on them.
        foreach (var coord in Ring(middle, MainRange).OrderBy(coord => Distance(coord, middle)))
            if (!tiles.ContainsKey(coord))
                Begin(coord);
    }

    private void Begin(TileCoord coord)
    {
        var tile = new LandTile(this, coord);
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
        // Deactivate the tile now, not at the end of the frame: listeners look for what is still there.
        tile.SceneObject.SetActive(false);
        if (wasReady)
            TileDropped?.Invoke(tile);
        tile.SceneObject.Destroy();
    }

    /// <summary>Creates the objects of one generated tile. Returns false if none is waiting.</summary>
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
        AddGroundComponents?.Invoke(tile.Terrain, work);
        tile.Objects = new SceneObject("Objects");
        tile.Objects.SetParent(tile.SceneObject, keepWorldPose: false);
        ground.SetParent(tile.SceneObject, keepWorldPose: false);
        foreach (var placed in work.Objects)
            placed.Template.Instantiate(
                tile.Objects, placed.Position, Maths.Yaw(placed.Yaw), made => made.Transform.LocalScale *= placed.Scale);
        tile.IsReady = true;
        TileReady?.Invoke(tile);
    }
}
