namespace Drelan.Kesh.Content.Sounds;

/// <summary>Small wooden noises for buttons and panels.</summary>
public static class InterfaceSounds
{
    public static readonly Sound Click = Knock("Click", 31, 1, (410, 0.012f, 0.6f), (1040, 0.008f, 0.5f), (1730, 0.005f, 0.3f),
        (2950, 0.0025f, 0.2f));

    public static readonly Sound Select = Knock("Select", 32, 0.6f, (620, 0.009f, 0.6f), (1560, 0.006f, 0.4f), (3100, 0.003f, 0.2f));

    public static readonly Sound Refuse = Knock("Refuse", 33, 1, (148, 0.05f, 0.8f), (236, 0.035f, 0.5f), (470, 0.012f, 0.3f));

    public static readonly Sound Open = Strings("Open", 34, 62, 69, 74);

    public static readonly Sound Close = Strings("Close", 35, 74, 69, 62);

    /// <summary>Something was finished, learned or won.</summary>
    public static readonly Sound Success = Strings("Success", 36, 62, 66, 69, 74, 78);

    private static Sound Knock(string name, int seed, float noise, params (float Frequency, float Decay, float Loudness)[] tones) =>
        new(name, () =>
    {
        var tape = new Tape(0.2f, seed);
        foreach (var (frequency, decay, loudness) in tones)
            tape.Ring(0.001f, frequency, decay, loudness);
        tape.Burst(0.001f, 0.003f, 2400, 2400, 0.7f, 0.3f * noise);
        return tape.FadeOut(0.02f).Finish(0.42f);
    });

    private static Sound Strings(string name, int seed, params int[] keys) => new(name, () =>
    {
        var tape = new Tape(1.4f, seed);
        for (var i = 0; i < keys.Length; i++)
            Gusli.Pluck(tape, 0.005f + i * 0.055f, keys[i], 0.4f, 1.1f);
        return tape.Room(0.6f).FadeOut(0.5f).Finish(0.4f);
    });
}
