namespace Drelan.Engine;

/// <summary>
/// Thins out a crowd, such as the grass, with distance: all are drawn at the viewer's feet, and a fixed share everywhere. Each of
/// the others shrinks to nothing at a distance of its own, so none appears or vanishes at once.
/// </summary>
/// <param name="Share">The share that is drawn everywhere, 0 to 1.</param>
/// <param name="Farthest">Distance in metres at which that share ends, too.</param>
internal readonly record struct Thinning(float Share, float Farthest)
{
    /// <summary>How fast the crowd gets thinner. With a larger value, the others stay nearer to the viewer.</summary>
    private const float Steepness = 1.25f;

    public int CountEverywhere(int count) => (int)MathF.Ceiling(count * Share);

    /// <summary>Returns how many of the crowd are drawn at a distance in metres.</summary>
    public int CountAt(float away, int count) =>
        (int)MathF.Ceiling(count * Math.Min(1, Share * MathF.Pow(Farthest / MathF.Max(away, 1), 1 / Steepness)));

    /// <summary>Returns the scale of a single one at a distance in metres, 0 to 1.</summary>
    public float ScaleOf(int number, int count, float away)
    {
        var farthest = Farthest * MathF.Pow(Share * count / number, Steepness);
        return Maths.SmoothStep(farthest, farthest * 0.7f, away);
    }
}
