using System.Numerics;

namespace Drelan.Kesh.Mission.IndirectDraw.GrassRender;

/// <summary>The place of a patch of grass. Kept small, as there are sixty thousand around a player.</summary>
/// <param name="Lods">The meshes of the patch's tufts, the most common one first.</param>
public readonly record struct GrassPatch(float X, float Z, IReadOnlyList<Mesh> Lods)
{
    public static GrassPatch Of(DrawInstance patch) => new(patch.Position.X, patch.Position.Z, patch.Lods);
}

/// <summary>The grass of one tile. It may be grown on any thread, until <see cref="PutOn"/> shows it.</summary>
/// <param name="cuts">Places where no grass must stand.</param>
public sealed class GrassField(LandTerrain ground, GrassCuts cuts)
{
    /// <summary>The number of patches along a tile's side. Each has a small square of its own.</summary>
    public const int PatchesAlong = 83;

    /// <summary>How far a tuft may stand outside its tile, in metres.</summary>
    private const float TuftOverhang = 0.2f;

    /// <summary>Seconds in which new grass comes up around the player.</summary>
    public const float RiseTime = 0.9f;

    /// <summary>
    /// The distance at which tall plants have shrunk to nothing, and the height from which a plant counts as tall. In metres.
    /// </summary>
    private const float FarthestTall = 150;
    private const float Tall = 1.05f;

    private const int TuftsOfPatch = 7;

    /// <summary>The distance at which grass has shrunk to nothing, in metres.</summary>
    public const float Farthest = 62;

    private readonly Dictionary<Mesh, InstanceField> fields = [];
    private SceneObject? holder;
    private float risenShare;

    public bool IsShown => holder is not null;

    public void PutOn(SceneObject parent)
    {
        holder = new SceneObject($"Grass {ground.Tile.Coord}");
        foreach (var field in fields.Values)
            holder.Add(field);
        holder.SetParent(parent, keepWorldPose: false);
        ground.HeightsChanged += Follow;
    }

    private void Follow((int Column, int Row, int EndColumn, int EndRow) part)
    {
        var (rect, step) = (ground.Tile.Rect, ground.Tile.Rect.Width / (ground.Samples - 1));
        var low = new Vector2(rect.X + (part.Column - 1) * step, rect.Z + (part.Row - 1) * step);
        var high = new Vector2(rect.X + (part.EndColumn + 1) * step, rect.Z + (part.EndRow + 1) * step);
        foreach (var field in fields.Values)
            field.Change(low, high, tuft =>
            {
                var place = tuft.Position with { Y = ground.HeightAt(tuft.Position.X, tuft.Position.Z) };
                return tuft.AtHeight(place.Y, SlopeAt(place));
            });
    }

    /// <summary>Lets new grass come up from near to far. Must be called once a frame.</summary>
    public void Rise(float seconds)
    {
        if (risenShare >= 1 || !IsShown)
            return;
        risenShare = MathF.Min(1, risenShare + seconds / RiseTime);
        foreach (var (mesh, field) in fields)
            field.Farthest = (IsTall(mesh) ? FarthestTall : Farthest) * risenShare;
    }

    public void Destroy()
    {
        ground.HeightsChanged -= Follow;
        holder?.Destroy();
    }

    /// <summary>Creates the tufts of all patches of the tile.</summary>
    public void Grow(IReadOnlyList<GrassPatch> patches)
    {
        // Add one tuft of each patch, then the second of each, and so on. Slow machines leave out the tufts that were added last, and this
        // must not leave bare squares.
        for (var number = 0; number < TuftsOfPatch; number++)
            foreach (var patch in patches)
                Grow(patch, number);
        foreach (var field in fields.Values)
            field.Settle();
    }

    private void Grow(in GrassPatch patch, int number)
    {
        var seed = (uint)(StableHash.Of(patch.X) * 31 + StableHash.Of(patch.Z));
        var random = new SeededRandom(seed * 16 + (uint)number * 2 + 1);
        var rect = ground.Tile.Rect;
        var side = rect.Width / PatchesAlong;
        // These steps spread any number of points evenly over a square, so that no bare ground remains between the tufts.
        var (shareX, shareZ) = ((seed % 97 / 97f + number * 0.7549f) % 1, (seed % 89 / 89f + number * 0.5698f) % 1);
        var place = new Vector3(
            rect.X + (MathF.Floor((patch.X - rect.X) / side) + shareX) * side + random.Spread(0.2f), 0,
            rect.Z + (MathF.Floor((patch.Z - rect.Z) / side) + shareZ) * side + random.Spread(0.2f));
        var (color, cover) = ground.ColorAt(place.X, place.Z);
        if (random.Next() > cover * 1.25f)
            return;
        place.Y = ground.HeightAt(place.X, place.Z);
        if (cuts.Contains(place))
            return;
        // Now and then, use something other than blades, such as a flower. The later a mesh stands in the list, the rarer it is.
        var others = patch.Lods.Count - 1;
        var mesh = patch.Lods[others > 0 && random.Next() < 0.085f ? 1 + (int)(MathF.Pow(random.Next(), 3) * others) : 0];
        var isBlades = mesh == patch.Lods[0];
        var scale = random.Between(0.8f, 1.25f) * (isBlades ? 0.55f + 0.45f * cover : 1);
        FieldOf(mesh).Add(new(
            place, scale, random.Next() * 360, isBlades ? color * (1.03f * (1 + random.Spread(0.06f))) : null, SlopeAt(place)));
    }

    private Vector2 SlopeAt(Vector3 place)
    {
        const float Step = 0.5f;
        return new Vector2(ground.HeightAt(place.X + Step, place.Z), ground.HeightAt(place.X, place.Z + Step)) / Step
            - new Vector2(place.Y / Step);
    }

    public void Cut(DrawInstanceRemover remover)
    {
        var (place, radius) = (remover.Position, remover.Radius);
        if (!ground.Tile.Rect.Grow(radius + TuftOverhang).Contains(place.X, place.Z))
            return;
        var middle = new Vector2(place.X, place.Z);
        foreach (var field in fields.Values)
            field.Change(
                middle - new Vector2(radius), middle + new Vector2(radius), tuft => remover.Clears(tuft.Position) ? null : tuft);
    }

    private static bool IsTall(Mesh mesh) => mesh.Data.High.Y > Tall;

    private InstanceField FieldOf(Mesh mesh)
    {
        var isTall = IsTall(mesh);
        if (!fields.TryGetValue(mesh, out var field))
            fields.Add(mesh, field = new() { Mesh = mesh, Farthest = 0, CastsShadow = isTall, IsReflected = false, MayThinOut = true });
        return field;
    }
}
