namespace Drelan.Engine;

/// <summary>
/// Something to be heard: one channel of samples from -1 to 1. It is made by code when first needed and then shared by all
/// games, so its recipe must depend on nothing but itself.
/// </summary>
public sealed class Sound(string name, Func<float[]> recipe)
{
    /// <summary>Samples a second of everything that is played.</summary>
    public const int SampleRate = 48_000;

    /// <summary>What a sample of 1 is kept as.</summary>
    internal const float Full = short.MaxValue;

    // Half the size of what the recipe gives, and as fine as anybody can hear.
    private readonly Lazy<short[]> samples = new(() => Array.ConvertAll(recipe(), static sample => (short)MathF.Round(Math.Clamp(sample, -1, 1) * Full)));

    public string Name { get; } = name;

    /// <summary>A copy of all its samples.</summary>
    public float[] ToSamples() => Array.ConvertAll(samples.Value, static sample => sample / Full);

    /// <summary>Seconds at its own pitch.</summary>
    public float Length => (float)samples.Value.Length / SampleRate;

    /// <summary>Makes it ahead of time, on another thread. A long melody takes a tenth of a second.</summary>
    public Task Prepare() => samples.IsValueCreated ? Task.CompletedTask : Task.Run(() => samples.Value);

    internal short[] Data => samples.Value;

    public override string ToString() => Name;
}
