namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// A stretch of sound in the making. All sounds are bursts of noise and fading sine waves laid onto it; its dice fall alike
/// every time.
/// </summary>
internal sealed class Tape(float seconds, int seed)
{
    private readonly Random random = new(seed);

    public float[] Samples { get; private set; } = new float[(int)(seconds * Sound.SampleRate)];

    /// <summary>-1 to 1.</summary>
    public float Noise() => random.NextSingle() * 2 - 1;

    /// <summary>0 to 1.</summary>
    public float Dice() => random.NextSingle();

    public void Add(int at, float value)
    {
        if ((uint)at < (uint)Samples.Length)
            Samples[at] += value;
    }

    /// <summary>One of the tones a struck thing rings with.</summary>
    /// <param name="decay">Seconds after which a third of it is left.</param>
    /// <param name="glide">Share of the frequency by which it rises until then.</param>
    public void Ring(float at, float frequency, float decay, float loudness, float glide = 0)
    {
        var start = Place(at);
        var phase = 0f;
        for (var i = 0; i < decay * 7 * Sound.SampleRate; i++)
        {
            var age = (float)i / Sound.SampleRate;
            Add(start + i, loudness * MathF.Exp(-age / decay) * MathF.Sin(phase) * MathF.Min(1, i / 24f));
            phase += MathF.Tau * frequency * (1 + glide * age / decay) / Sound.SampleRate;
        }
    }

    /// <summary>A burst of noise round a frequency, which may move from one value to another.</summary>
    public void Burst(float at, float length, float from, float to, float sharpness, float loudness, float attack = 0.1f)
    {
        var start = Place(at);
        var count = length * Sound.SampleRate;
        var filter = new Filter();
        for (var i = 0; i < count; i++)
        {
            var share = i / count;
            var shape = share < attack ? share / attack : MathF.Pow(1 - (share - attack) / (1 - attack), 2);
            filter.Run(Noise(), from + (to - from) * share, sharpness);
            Add(start + i, loudness * shape * filter.Middle);
        }
    }

    /// <summary>A voice: a tone with overtones whose height and strength follow two curves over its time from 0 to 1.</summary>
    public void Sing(float at, float length, Func<float, float> height, Func<float, float> strength, params ReadOnlySpan<float> overtones)
    {
        var start = Place(at);
        var count = (int)(length * Sound.SampleRate);
        var phase = 0f;
        for (var i = 0; i < count; i++)
        {
            var share = (float)i / count;
            phase += MathF.Tau * height(share) / Sound.SampleRate;
            var value = MathF.Sin(phase);
            for (var tone = 0; tone < overtones.Length; tone++)
                value += overtones[tone] * MathF.Sin(phase * (tone + 2));
            Add(start + i, value * strength(share));
        }
    }

    /// <summary>Lays the end over the beginning with equal power, so that it can be repeated without a seam.</summary>
    public Tape Loop(float overlap)
    {
        var count = (int)(overlap * Sound.SampleRate);
        var length = Samples.Length - count;
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(i / (float)count * MathF.PI / 2);
            Samples[i] = Samples[i] * sine + Samples[length + i] * cosine;
        }
        Samples = Samples[..length];
        return this;
    }

    /// <summary>A small wooden room.</summary>
    public Tape Room(float strength)
    {
        foreach (var (delay, share) in (ReadOnlySpan<(float, float)>)[(0.0217f, 0.28f), (0.0371f, 0.22f), (0.0533f, 0.17f),
            (0.0791f, 0.12f)])
        {
            var late = (int)(delay * Sound.SampleRate);
            for (var i = late; i < Samples.Length; i++)
                Samples[i] += Samples[i - late] * share * strength;
        }
        return this;
    }

    public Tape FadeOut(float seconds)
    {
        var count = Math.Min((int)(seconds * Sound.SampleRate), Samples.Length);
        for (var i = 0; i < count; i++)
            Samples[^(i + 1)] *= i / (float)count;
        return this;
    }

    /// <summary>The finished sound, as loud as asked for at its loudest.</summary>
    public float[] Finish(float peak)
    {
        var loudest = 0f;
        foreach (var sample in Samples)
            loudest = MathF.Max(loudest, MathF.Abs(sample));
        if (loudest > 0)
            for (var i = 0; i < Samples.Length; i++)
                Samples[i] *= peak / loudest;
        return Samples;
    }

    private static int Place(float seconds) => (int)(seconds * Sound.SampleRate);
}
