using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Terrain;

/// <summary>
/// Fits the ground to the undersides of buildings, with a ramp into the land around. Land is adapted again when it is loaded, and goes back
/// when a building is gone.
/// </summary>
internal sealed class MatchTerrainToColliders : IPostInject
{
    /// <summary>
    /// How far below a point of a piece the ground may be for the piece to stand on it, in metres. Higher ground always counts, as it is
    /// dug away.
    /// </summary>
    private const float MaxGap = 1;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    /// <summary>The heights that pieces want, by the x and z index of the land's sample.</summary>
    private readonly Dictionary<(int X, int Z), List<float>> undersides = [];

    private readonly Dictionary<AnchoredBuilding, List<((int X, int Z) Sample, float Height)>> prints = [];

    /// <summary>The heights of the land before it was changed.</summary>
    private readonly Dictionary<LandTerrain, float[]> natural = [];

    private GroundFollowers followers = null!;
    private (int X, int Z, int EndX, int EndZ)? changed;

    /// <summary>
    /// Rise of the longer ramps on slopes, as height by distance. Players can climb a little more, as corners are steeper.
    /// </summary>
    private const float Climb = 0.9f;

    /// <summary>Width of the ramp around buildings on even land, in samples of the land.</summary>
    public int PerimeterRampDistance { get; init; } = 2;

    /// <summary>Raised for each tile of land that was loaded.</summary>
    public event Action<LandRect>? LandCame;

    public void PostInject()
    {
        followers = context.InjectDependenciesTo(new GroundFollowers());
        terrainManager.AddListener<TileEvent>(OnTerrainEvent, EventContextType.Scene);
    }

    /// <summary>Whether a piece at this place stands on the ground; null while its land is not loaded.</summary>
    /// <param name="aboveCellars">Whether ground counts that a lower floor has taken.</param>
    public bool? StandsOnGround(in Placed piece, bool aboveCellars = false)
    {
        if (terrainManager.GetTerrainOnPoint(piece.Position) is not { } middle)
            return null;
        if (piece.Plan.Kind != PartType.Floor)
            return false;
        foreach (var local in piece.Plan.Places)
        {
            var place = piece.ToWorld(local);
            var land = terrainManager.GetTerrainOnPoint(place) ?? middle;
            if (NaturalHeight(land, place) > place.Y - MaxGap && (aboveCellars || !IsHollow(land, place)))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Fits the ground to a floor or fence that stands on it. Ground that would come through an upper floor is
    /// kept away, as it returns when the storey below is taken down.
    /// </summary>
    public void Add(AnchoredBuilding piece)
    {
        if (!(piece.IsGrounded || piece.Plan.IsRealFloor) || prints.ContainsKey(piece)
            || terrainManager.GetTerrainOnPoint(piece.Transform.Position) is not { } land)
            return;
        var print = Print(piece, Spacing(land));
        if (!piece.IsGrounded)
            print.RemoveAll(one => NaturalHeight(land, one.Sample) <= one.Height);
        prints.Add(piece, print);
        foreach (var (sample, height) in print)
        {
            if (!undersides.TryGetValue(sample, out var heights))
                undersides.Add(sample, heights = new(1));
            heights.Add(height);
            Change(sample.X, sample.Z, sample.X, sample.Z);
        }
    }

    public void Remove(AnchoredBuilding piece)
    {
        if (!prints.Remove(piece, out var print))
            return;
        foreach (var (sample, height) in print)
        {
            Change(sample.X, sample.Z, sample.X, sample.Z);
            if (undersides[sample].Remove(height) && undersides[sample].Count == 0)
                undersides.Remove(sample);
        }
    }

    /// <summary>Updates all ground that is affected by pieces that came or went since the last call.</summary>
    public void BringTerrainToUndersideOfCollider()
    {
        if (changed is not { } part)
            return;
        changed = null;
        var reach = PerimeterRampDistance + GroundRamp.Extension;
        part = (part.X - reach, part.Z - reach, part.EndX + reach, part.EndZ + reach);
        foreach (var tile in terrainManager.GetGeneratorRoot().Tiles)
            if (tile is { IsReady: true, Terrain: { } land })
                Bend(land, part);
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
        var spacing = Spacing(land);
        var ramp = new GroundRamp(undersides, PerimeterRampDistance, Climb * spacing, x, z, endX, endZ);
        var heights = new float[(endX - x + 1) * (endZ - z + 1)];
        for (var (row, at) = (z, 0); row <= endZ; row++)
            for (var column = x; column <= endX; column++, at++)
                heights[at] = ramp.Blend(column, row, before[(row - front) * land.Samples + column - left]);
        // Heights between two samples are interpolated, so that the ground changes up to the next samples.
        followers.Follow(land, new((x - 1) * spacing, (z - 1) * spacing, (endX - x + 2) * spacing, (endZ - z + 2) * spacing),
            () => land.SetHeights(x - left, z - front, endX - x + 1, heights));
    }

    private void OnTerrainEvent(TileEventData tile)
    {
        foreach (var land in natural.Keys.Where(land => !land.IsAlive()).ToArray())
            natural.Remove(land);
        if (tile.State != TileSate.Added || tile.Tile?.Terrain is not { } fresh)
            return;
        LandCame?.Invoke(tile.WorldRect);
        var (left, front) = Corner(fresh);
        if (undersides.Count > 0)
            Change(left, front, left + fresh.Samples - 1, front + fresh.Samples - 1);
    }

    /// <summary>Whether a piece of a lower storey stands on the ground at this place.</summary>
    private bool IsHollow(LandTerrain land, Vector3 place) => undersides.TryGetValue(
        ((int)MathF.Round(place.X / Spacing(land)), (int)MathF.Round(place.Z / Spacing(land))), out var heights)
            && heights.Min() < place.Y - MaxGap;

    private float NaturalHeight(LandTerrain land, Vector3 place) => HeightGrid.At(
        natural.GetValueOrDefault(land) ?? land.Heights, land.Samples,
        (place.X - land.Tile.Rect.X) / land.Tile.Rect.Width, (place.Z - land.Tile.Rect.Z) / land.Tile.Rect.Depth);

    private float NaturalHeight(LandTerrain middle, (int X, int Z) sample)
    {
        var place = new Vector3(sample.X, 0, sample.Z) * Spacing(middle);
        return NaturalHeight(terrainManager.GetTerrainOnPoint(place) ?? middle, place);
    }

    /// <summary>The samples under the boxes of a piece and those next to them, as no soil may come through between two samples.</summary>
    private static List<((int X, int Z) Sample, float Height)> Print(AnchoredBuilding piece, float spacing)
    {
        var print = new Dictionary<(int X, int Z), float>();
        foreach (var box in piece.SceneObject.AllBelow<BoxCollider>())
        {
            if (box.IsTrigger)
                continue;
            var half = box.Size / 2;
            var reach = new Vector2(half.X, half.Z).Length() + spacing;
            var middle = box.Transform.ToWorld(box.Offset);
            for (var x = (int)MathF.Ceiling((middle.X - reach) / spacing); x <= (middle.X + reach) / spacing; x++)
                for (var z = (int)MathF.Ceiling((middle.Z - reach) / spacing); z <= (middle.Z + reach) / spacing; z++)
                {
                    var local = box.Transform.ToLocal(new(x * spacing, middle.Y, z * spacing)) - box.Offset;
                    if (MathF.Abs(local.X) > half.X + spacing || MathF.Abs(local.Z) > half.Z + spacing)
                        continue;
                    var underside = middle.Y - half.Y;
                    print[(x, z)] = print.TryGetValue((x, z), out var other) ? MathF.Min(other, underside) : underside;
                }
        }
        return [.. print.Select(sample => (sample.Key, sample.Value))];
    }

    private void Change(int x, int z, int endX, int endZ) => changed = changed is { } so
        ? (Math.Min(so.X, x), Math.Min(so.Z, z), Math.Max(so.EndX, endX), Math.Max(so.EndZ, endZ)) : (x, z, endX, endZ);

    private static float Spacing(LandTerrain land) => land.Tile.Rect.Width / (land.Samples - 1);

    private static (int X, int Z) Corner(LandTerrain land) =>
        ((int)MathF.Round(land.Tile.Rect.X / Spacing(land)), (int)MathF.Round(land.Tile.Rect.Z / Spacing(land)));
}
