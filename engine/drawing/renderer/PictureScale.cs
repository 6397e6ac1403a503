namespace Drelan.Engine;

/// <summary>
/// Chooses how fine the world's picture is, so that the game keeps its pace: by steps that are seconds apart, and up only if the
/// pace will hold there too. So it comes to rest, and nobody sees it change.
/// </summary>
/// <param name="lines">Height of the window.</param>
/// <param name="displayRate">
/// Pictures a second of a display that holds each frame back until it shows it. Then a frame tells only whether it was in time, not
/// what a finer picture would take, so what was too much once is not tried again. 0 when nothing holds them back.
/// </param>
internal sealed class PictureScale(Quality quality, int lines, int displayRate)
{
    private const float Step = 0.05f;

    /// <summary>Lines of a picture that looks sharp on any display.</summary>
    private const float SharpLines = 1080;

    /// <summary>Seconds between two decisions.</summary>
    private const double Period = 5;

    /// <summary>Among so many frames, single long ones tell nothing about the picture.</summary>
    private const int FewestFrames = 10;

    /// <summary>So many times what a frame may take, and playing is no pleasure.</summary>
    private const double Unbearable = 1.6;

    /// <summary>So many times in a row the coarsest picture has to be unbearable.</summary>
    private const int Patience = 3;

    /// <summary>Seconds that a frame may take.</summary>
    private readonly double wanted = 1.0 / (displayRate > 0 ? Math.Min(45, displayRate) : 45);
    private readonly float least = MathF.Min(quality.LeastScale, SharpLines / lines);
    private readonly List<double> frames = [];
    private float most = quality.MostScale;
    private double passed;
    private int late;
    private int unbearable;

    public int Lines => lines;

    public float Value { get; private set; } = quality.RenderScale;

    /// <summary>The machine is too slow for this quality, however coarse the picture.</summary>
    public bool IsTooMuch => unbearable >= Patience;

    /// <param name="seconds">What the last frame took, without waiting for the next.</param>
    public void Note(double seconds)
    {
        if (!quality.ScaleFollowsPace)
            return;
        frames.Add(seconds);
        passed += seconds;
        if (passed < Period || frames.Count < FewestFrames)
            return;
        frames.Sort();
        Decide(frames[frames.Count / 2]);
        frames.Clear();
        passed = 0;
    }

    private void Decide(double usual)
    {
        var isUnbearable = usual > wanted * Unbearable;
        unbearable = isUnbearable && Value <= least ? unbearable + 1 : 0;
        late = usual > wanted * 1.05 ? late + 1 : 0;
        var finer = MathF.Min(Value + Step, most);
        // The first time, the machine may have been busy with something else.
        if (late > 1)
        {
            // Who sees single pictures minds no coarser one.
            Value = isUnbearable ? least : MathF.Max(Value - Step, least);
            if (displayRate > 0)
                most = Value;
        }
        // Half of the work grows with the pixels, or less.
        else if (late == 0 && usual * (1 + finer * finer / (Value * Value)) / 2 < wanted)
            Value = finer;
    }
}
