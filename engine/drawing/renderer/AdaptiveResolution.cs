namespace Drelan.Engine;

/// <summary>
/// Adapts the resolution of the world's picture to the speed of the machine. It changes in small steps, seconds apart, and gets
/// finer only if the machine will keep up. So it settles, and players don't notice the changes.
/// </summary>
/// <param name="lines">Height of the window in pixels.</param>
/// <param name="displayRate">Pictures a second of a display that each frame waits for, or 0. A frame that waits does not tell what a finer
/// picture would take, so a resolution that was too fine once is not tried again.</param>
internal sealed class AdaptiveResolution(Quality quality, int lines, int displayRate)
{
    private const float Step = 0.05f;

    /// <summary>Height in pixels of a picture that looks sharp on any display.</summary>
    private const float SharpLines = 1080;

    /// <summary>Seconds between two decisions.</summary>
    private const double DecisionSeconds = 5;

    /// <summary>Fewest frames for a decision, so that single long ones do not count.</summary>
    private const int FewestFrames = 10;

    /// <summary>A frame that takes this many times the wanted time counts as unplayable.</summary>
    private const double UnplayableFactor = 1.6;

    /// <summary>The machine is too slow after this many decisions in a row at which the coarsest picture was unplayable.</summary>
    private const int UnplayableDecisions = 3;

    /// <summary>Longest time that a frame should take, in seconds.</summary>
    private readonly double wanted = 1.0 / (displayRate > 0 ? Math.Min(45, displayRate) : 45);
    private readonly float least = MathF.Min(quality.LeastScale, SharpLines / lines);
    private readonly List<double> frames = [];
    private float most = quality.MostScale;
    private double passed;
    private int late;
    private int unplayableInARow;

    public int Lines => lines;

    public float Value { get; private set; } = quality.RenderScale;

    /// <summary>Whether the machine is too slow for this quality, even with the coarsest picture.</summary>
    public bool IsTooSlow => unplayableInARow >= UnplayableDecisions;

    /// <param name="seconds">Seconds that the last frame took, without waiting for the next.</param>
    public void Note(double seconds)
    {
        if (!quality.ScaleFollowsPace)
            return;
        frames.Add(seconds);
        passed += seconds;
        if (passed < DecisionSeconds || frames.Count < FewestFrames)
            return;
        frames.Sort();
        Decide(frames[frames.Count / 2]);
        frames.Clear();
        passed = 0;
    }

    private void Decide(double usual)
    {
        var isUnplayable = usual > wanted * UnplayableFactor;
        unplayableInARow = isUnplayable && Value <= least ? unplayableInARow + 1 : 0;
        late = usual > wanted * 1.05 ? late + 1 : 0;
        var finer = MathF.Min(Value + Step, most);
        // The machine may have been busy with something else at the first decision.
        if (late > 1)
        {
            // The game is unplayable at this scale: go straight to the coarsest one.
            Value = isUnplayable ? least : MathF.Max(Value - Step, least);
            if (displayRate > 0)
                most = Value;
        }
        // At most half of the work grows with the number of pixels.
        else if (late == 0 && usual * (1 + finer * finer / (Value * Value)) / 2 < wanted)
            Value = finer;
    }
}
