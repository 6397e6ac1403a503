namespace Drelan.Engine;

/// <summary>
/// How many of a crowd are drawn: at the viewer's feet all, further away fewer, down to a share that is seen everywhere. Each of
/// the others has a distance of its own at which it has shrunk to nothing, so none comes or goes at once.
/// </summary>
/// <param name="Share">0 to 1.</param>
/// <param name="Farthest">Metres at which that share ends, too.</param>
internal readonly record struct Thinning(float Share, float Farthest)
{
    /// <summary>How fast they grow fewer. The more, the nearer to the feet they stay.</summary>
    private const float Steepness = 1.25f;

    public int Everywhere(int count) => (int)MathF.Ceiling(count * Share);

    /// <summary>How many of them are there at all, so many metres away.</summary>
    public int At(float away, int count) =>
        Share >= 1 ? count : (int)(count * Math.Min(1, Share * MathF.Pow(Farthest / MathF.Max(away, 1), 1 / Steepness)));

    /// <summary>0 to 1.</summary>
    public float ScaleOf(int number, int count, float away)
    {
        var farthest = Farthest * MathF.Pow(Share * count / number, Steepness);
        return Maths.SmoothStep(farthest, farthest * 0.7f, away);
    }
}
