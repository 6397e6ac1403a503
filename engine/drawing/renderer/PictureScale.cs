namespace Drelan.Engine;

/// <summary>
/// Chooses how fine the world's picture is, so that the game keeps its pace: by small steps that are seconds apart, and up only if
/// the pace will hold there too. So it comes to rest, and nobody sees it change.
/// </summary>
internal sealed class PictureScale(float start)
{
    /// <summary>Against the window. Below, edges get soft; above, nobody sees a difference.</summary>
    public const float Least = 0.55f;
    public const float Most = 0.8f;

    private const float Step = 0.05f;

    /// <summary>Seconds that a frame may take.</summary>
    private const double Wanted = 1 / 45.0;

    /// <summary>Seconds between two decisions.</summary>
    private const double Period = 5;

    private readonly List<double> frames = [];
    private double passed;

    public float Value { get; private set; } = start;

    /// <param name="seconds">What the last frame took, without waiting for the next.</param>
    public void Note(double seconds)
    {
        frames.Add(seconds);
        passed += seconds;
        if (passed < Period)
            return;
        frames.Sort();
        // Single long frames tell nothing about the picture.
        var usual = frames[frames.Count / 2];
        frames.Clear();
        passed = 0;
        var finer = MathF.Min(Value + Step, Most);
        if (usual > Wanted * 1.05)
            Value = MathF.Max(Value - Step, Least);
        // Half of the work grows with the pixels, or less.
        else if (usual * (1 + finer * finer / (Value * Value)) / 2 < Wanted)
            Value = finer;
    }
}
