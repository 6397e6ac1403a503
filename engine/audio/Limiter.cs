namespace Drelan.Engine;

/// <summary>
/// Keeps all samples below 1. Turns the sound down just before a loud moment and up again afterwards, so that nothing is distorted. For
/// that, the limiter looks ahead, and delays the sound by two blocks, which are 3 ms.
/// </summary>
internal sealed class Limiter
{
    /// <summary>Number of samples that are judged together: 64 for each ear.</summary>
    private const int Block = 128;

    private const float Highest = 0.97f;

    /// <summary>How far the volume recovers with each block, as a share of what is missing: mostly within a fifth of a second.</summary>
    private const float Recovery = 0.01f;

    private readonly float[] delayed = new float[2 * Block];
    private int place;
    private float peak;
    private float allowed = 1;
    private float gain = 1;
    private float step;

    /// <param name="samples">Pairs of left and right samples.</param>
    public void Run(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            if (place % Block == 0)
                BeginBlock();
            var sample = samples[i];
            peak = MathF.Max(peak, MathF.Abs(sample));
            samples[i] = delayed[place] * gain;
            delayed[place] = sample;
            gain += step;
            place = (place + 1) % delayed.Length;
        }
    }

    /// <summary>Chooses the volume at the end of the block that is heard next. The block after it has to bear this volume, too.</summary>
    private void BeginBlock()
    {
        var later = peak > Highest ? Highest / peak : 1;
        step = (MathF.Min(MathF.Min(allowed, later), gain + (1 - gain) * Recovery) - gain) / Block;
        (allowed, peak) = (later, 0);
    }
}
