using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Terrain;

/// <summary>
/// Fits the ground to the undersides of buildings, with a ramp into the land around. The result follows from the buildings that stand and
/// from the natural land alone, in whatever order they came. Where a building is gone, the natural land returns.
/// </summary>
internal sealed class MatchTerrainToColliders : IPostInject
{
    /// <summary>
    /// How far below a point of a piece the ground may be for the piece to stand on it, in metres. Higher ground always counts, as it is
    /// dug away.
    /// </summary>
    private const float MaxGap = 1;

    /// <summary>
    /// How far below a piece on bare ground the land may have been before anything was built, in metres. Floors on steep hills raise the
    /// ground beside them by up to 2.5 metres. The limit keeps tampered games from raising high hills.
    /// </summary>
    private const float MaxRaisedGap = 4;

    /// <summary>
    /// Rise of the longer ramps on slopes, as height by distance. Players can climb a little more, as corners are steeper.
    /// </summary>
    private const float Climb = 0.9f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;

    /// <summary>The undersides of all pieces, by the x and z index of the land's sample.</summary>
    private readonly Dictionary<(int X, int Z), List<Underside>> undersides = [];

    private readonly Dictionary<AnchoredBuilding, List<((int X, int Z) Sample, Underside Underside)>> prints = [];

    /// <summary>The heights of the land before it was changed.</summary>
    private readonly Dictionary<LandTerrain, float[]> natural = [];

    private readonly GameEngine engine = GameEngine.Current;
    private GroundFollowers followers = null!;
    private (int X, int Z, int EndX, int EndZ)? changed;
    private long changedIn;

    /// <summary>Width of the ramp around buildings on even land, in samples of the land.</summary>
    public int PerimeterRampDistance { get; init; } = 2;

    /// <summary>Raised for each tile of land that was loaded.</summary>
    public event Action<LandRect>? LandCame;

    /// <summary>Metres between two samples of the land.</summary>
    private float Spacing => field > 0 ? field : field = SpacingOf(terrainManager.GetGeneratorRoot().Graph);

    public void PostInject()
    {
        followers = context.InjectDependenciesTo(new GroundFollowers());
        terrainManager.AddListener<TileEvent>(OnTerrainEvent, EventContextType.Scene);
    }

    /// <summary>Whether a piece at this place stands on the ground; null while that depends on land that is not loaded.</summary>
    /// <param name="aboveCellars">Whether ground counts that a lower floor has taken.</param>
    /// <param name="isOnBareGround">Whether the player looked at the ground when he placed the piece, not at another piece.</param>
    public bool? StandsOnGround(in Placed piece, bool aboveCellars, bool isOnBareGround)
    {
        var (isCertain, gap) = (true, isOnBareGround ? MaxRaisedGap : MaxGap);
        foreach (var local in piece.Plan.Places)
        {
            var place = piece.ToWorld(local);
            if (terrainManager.GetTerrainOnPoint(place) is not { } land)
                isCertain = false;
            else if (NaturalHeight(land, place) > place.Y - gap && (aboveCellars || !IsHollow(place)))
                return true;
        }
        return isCertain ? false : null;
    }

    /// <summary>
    /// Fits the ground to a floor or fence that stands on it. Other floors only keep away the ground that would come through them.
    /// </summary>
    public void Add(AnchoredBuilding piece)
    {
        if (!(piece.IsGrounded || piece.Plan.IsRealFloor) || prints.ContainsKey(piece))
            return;
        var print = Print(piece);
        prints.Add(piece, print);
        foreach (var (sample, underside) in print)
        {
            if (!undersides.TryGetValue(sample, out var all))
                undersides.Add(sample, all = new(1));
            all.Add(underside);
            Change(sample.X, sample.Z, sample.X, sample.Z);
        }
    }

    public void Remove(AnchoredBuilding piece)
    {
        if (!prints.Remove(piece, out var print))
            return;
        foreach (var (sample, underside) in print)
        {
            Change(sample.X, sample.Z, sample.X, sample.Z);
            if (undersides[sample].Remove(underside) && undersides[sample].Count == 0)
                undersides.Remove(sample);
        }
    }

    /// <summary>Called once a frame: updates the ground around pieces that came or went.</summary>
    public void Update()
    {
        // Destroyed pieces keep their colliders until the end of the frame. Things that move with the ground would end on top of them.
        if (engine.Clock.Frame > changedIn)
            BringTerrainToUndersideOfCollider();
    }

    private void BringTerrainToUndersideOfCollider()
    {
        if (changed is not { } part)
            return;
        changed = null;
        var reach = PerimeterRampDistance + GroundRamp.Extension;
        part = (part.X - reach, part.Z - reach, part.EndX + reach, part.EndZ + reach);
        foreach (var tile in terrainManager.GetGeneratorRoot().Tiles)
            if (tile is { IsReady: true, Terrain: { } land })
                Bend(land, part);
        // Only when all tiles are done: an item at the border of two may lie in a cellar that the other one would bury until then.
        worldInventoryManager.FollowGround(new(
            part.X * Spacing, part.Z * Spacing, (part.EndX - part.X) * Spacing, (part.EndZ - part.Z) * Spacing));
    }

    private void Bend(LandTerrain land, (int X, int Z, int EndX, int EndZ) part)
    {
        var (left, front) = Corner(land);
        var (x, z) = (Math.Max(part.X, left), Math.Max(part.Z, front));
        var (endX, endZ) = (Math.Min(part.EndX, left + land.Samples - 1), Math.Min(part.EndZ, front + land.Samples - 1));
        if (x > endX || z > endZ)
            return;
        if (!natural.TryGetValue(land, out var before))
            natural.Add(land, before = [.. land.Heights]);
        var ramp = new GroundRamp(sample => Wanted(sample, land), PerimeterRampDistance, Climb * Spacing, x, z, endX, endZ);
        var heights = new float[(endX - x + 1) * (endZ - z + 1)];
        for (var (row, at) = (z, 0); row <= endZ; row++)
            for (var column = x; column <= endX; column++, at++)
                heights[at] = ramp.Blend(column, row, before[(row - front) * land.Samples + column - left]);
        // Heights between two samples are interpolated, so that the ground changes up to the next samples.
        followers.Follow(land, new((x - 1) * Spacing, (z - 1) * Spacing, (endX - x + 2) * Spacing, (endZ - z + 2) * Spacing),
            () => land.SetHeights(x - left, z - front, endX - x + 1, heights));
    }

    private void OnTerrainEvent(TileEventData tile)
    {
        foreach (var land in natural.Keys.Where(land => !land.IsAlive()).ToArray())
            natural.Remove(land);
        if (tile.State != TileSate.Added || tile.Tile?.Terrain is not { } fresh)
            return;
        LandCame?.Invoke(tile.WorldRect);
        if (undersides.Count == 0)
            return;
        ChangeNearPieces(fresh);
        // Don't wait for the next frame: until then, the natural land would bury everything in cellars.
        BringTerrainToUndersideOfCollider();
    }

    /// <summary>Returns the height that the pieces above a sample want for the ground; null if the ground stays natural.</summary>
    /// <param name="near">Land that is used in place of the sample's own while that is not loaded.</param>
    private float? Wanted((int X, int Z) sample, LandTerrain near)
    {
        if (!undersides.TryGetValue(sample, out var all))
            return null;
        float? least = null;
        foreach (var (height, isGrounded) in all)
            if (!(height >= least) && (isGrounded || height < NaturalHeight(sample, near)))
                least = height;
        return least;
    }

    /// <summary>Whether a piece of a lower storey takes the ground at this place.</summary>
    private bool IsHollow(Vector3 place) =>
        undersides.TryGetValue(((int)MathF.Round(place.X / Spacing), (int)MathF.Round(place.Z / Spacing)), out var all)
            && all.Exists(one => one.Height < place.Y - MaxGap);

    private float NaturalHeight(LandTerrain land, Vector3 place) => HeightGrid.At(
        natural.GetValueOrDefault(land) ?? land.Heights, land.Samples,
        (place.X - land.Tile.Rect.X) / land.Tile.Rect.Width, (place.Z - land.Tile.Rect.Z) / land.Tile.Rect.Depth);

    private float NaturalHeight((int X, int Z) sample, LandTerrain near)
    {
        var place = new Vector3(sample.X, 0, sample.Z) * Spacing;
        return NaturalHeight(terrainManager.GetTerrainOnPoint(place) ?? near, place);
    }

    /// <summary>The samples under the boxes of a piece and those next to them, as no soil may come through between two samples.</summary>
    private List<((int X, int Z) Sample, Underside Underside)> Print(AnchoredBuilding piece)
    {
        var print = new Dictionary<(int X, int Z), float>();
        foreach (var box in piece.SceneObject.AllBelow<BoxCollider>())
        {
            if (box.IsTrigger)
                continue;
            var half = box.Size / 2;
            var reach = new Vector2(half.X, half.Z).Length() + Spacing;
            var middle = box.Transform.ToWorld(box.Offset);
            for (var x = (int)MathF.Ceiling((middle.X - reach) / Spacing); x <= (middle.X + reach) / Spacing; x++)
                for (var z = (int)MathF.Ceiling((middle.Z - reach) / Spacing); z <= (middle.Z + reach) / Spacing; z++)
                {
                    var local = box.Transform.ToLocal(new(x * Spacing, middle.Y, z * Spacing)) - box.Offset;
                    if (MathF.Abs(local.X) > half.X + Spacing || MathF.Abs(local.Z) > half.Z + Spacing)
                        continue;
                    var underside = middle.Y - half.Y;
                    print[(x, z)] = print.TryGetValue((x, z), out var other) ? MathF.Min(other, underside) : underside;
                }
        }
        return [.. print.Select(sample => (sample.Key, new Underside(sample.Value, piece.IsGrounded)))];
    }

    /// <summary>
    /// Has the ground of a new tile fitted to the pieces on it and right beside it. Most tiles have none, and fitting a whole one takes as
    /// long as a frame.
    /// </summary>
    private void ChangeNearPieces(LandTerrain fresh)
    {
        var reach = PerimeterRampDistance + GroundRamp.Extension;
        var (left, front) = Corner(fresh);
        var (right, back) = (left + fresh.Samples - 1, front + fresh.Samples - 1);
        foreach (var (x, z) in undersides.Keys)
            if (x >= left - reach && x <= right + reach && z >= front - reach && z <= back + reach)
            {
                var (nearX, nearZ) = (Math.Clamp(x, left, right), Math.Clamp(z, front, back));
                Change(nearX, nearZ, nearX, nearZ);
            }
    }

    private void Change(int x, int z, int endX, int endZ)
    {
        changed = changed is { } so
            ? (Math.Min(so.X, x), Math.Min(so.Z, z), Math.Max(so.EndX, endX), Math.Max(so.EndZ, endZ)) : (x, z, endX, endZ);
        changedIn = engine.Clock.Frame;
    }

    private static float SpacingOf(LandGraph land) => land.TileSize / (land.Samples - 1);

    private (int X, int Z) Corner(LandTerrain land) =>
        ((int)MathF.Round(land.Tile.Rect.X / Spacing), (int)MathF.Round(land.Tile.Rect.Z / Spacing));

    /// <param name="Height">Height of the underside in metres above the world's zero.</param>
    /// <param name="IsGrounded">
    /// Whether the piece stands on the ground. If so, lower ground is raised to it. Higher ground is always dug away.
    /// </param>
    private readonly record struct Underside(float Height, bool IsGrounded);
}
