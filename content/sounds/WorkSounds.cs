namespace Drelan.Kesh.Content.Sounds;

/// <summary>Gathering, crafting and fighting.</summary>
public static class WorkSounds
{
    /// <summary>An axe in a trunk, with chips flying off.</summary>
    public static readonly Sound Chop = new("Chop", () =>
    {
        var tape = new Tape(0.75f, 11);
        tape.Burst(0.002f, 0.016f, 2600, 2600, 0.8f, 1.1f, 0.05f);
        foreach (var (frequency, decay, loudness) in (ReadOnlySpan<(float, float, float)>)
            [(92, 0.055f, 0.9f), (188, 0.05f, 0.7f), (331, 0.036f, 0.8f), (547, 0.028f, 0.75f), (862, 0.019f, 0.55f),
                (1390, 0.012f, 0.4f), (2210, 0.006f, 0.18f)])
            tape.Ring(0.002f, frequency * (1 + 0.01f * tape.Noise()), decay, loudness);
        for (var chip = 0; chip < 7; chip++)
            tape.Ring(0.05f + 0.22f * tape.Dice(), 1500 + 2600 * tape.Dice(), 0.004f, 0.07f);
        return tape.FadeOut(0.1f).Finish(0.85f);
    });

    /// <summary>Stone on stone, with grit.</summary>
    public static readonly Sound Mine = new("Mine", () =>
    {
        var tape = new Tape(0.8f, 12);
        tape.Burst(0, 0.03f, 5200, 3000, 0.9f, 0.9f, 0.03f);
        foreach (var (frequency, decay, loudness) in (ReadOnlySpan<(float, float, float)>)
            [(240, 0.03f, 0.6f), (1130, 0.045f, 0.4f), (2370, 0.07f, 0.34f), (3910, 0.05f, 0.22f), (5630, 0.03f, 0.12f)])
            tape.Ring(0.001f, frequency, decay, loudness);
        for (var crumb = 0; crumb < 14; crumb++)
            tape.Burst(0.06f + 0.4f * tape.Dice(), 0.012f, 1800 + 2600 * tape.Dice(), 1500, 1.4f, 0.12f);
        return tape.FadeOut(0.1f).Finish(0.8f);
    });

    /// <summary>Leaves and stalks that are pulled off.</summary>
    public static readonly Sound Pick = new("Pick", () =>
    {
        var tape = new Tape(0.5f, 13);
        tape.Burst(0, 0.16f, 2400, 5200, 0.7f, 0.5f, 0.6f);
        tape.Burst(0.14f, 0.03f, 1500, 900, 1.2f, 1, 0.05f);
        tape.Burst(0.18f, 0.2f, 4200, 2600, 0.6f, 0.3f, 0.2f);
        return tape.Finish(0.5f);
    });

    /// <summary>Something long cuts the air.</summary>
    public static readonly Sound Swing = new("Swing", () =>
    {
        var tape = new Tape(0.34f, 14);
        tape.Burst(0, 0.30f, 420, 1250, 2.2f, 0.8f, 0.55f);
        tape.Burst(0.03f, 0.24f, 900, 2600, 1.4f, 0.3f, 0.55f);
        return tape.Finish(0.45f);
    });

    /// <summary>A weapon meets a body.</summary>
    public static readonly Sound Hit = new("Hit", () =>
    {
        var tape = new Tape(0.4f, 15);
        tape.Sing(0, 0.2f, share => 70 + 110 * MathF.Exp(-share * 9), share => MathF.Exp(-share * 5));
        tape.Burst(0, 0.07f, 900, 320, 0.8f, 1.3f, 0.04f);
        tape.Burst(0.005f, 0.03f, 3400, 2000, 0.8f, 0.35f, 0.1f);
        return tape.Finish(0.8f);
    });

    /// <summary>A shield takes a blow.</summary>
    public static readonly Sound Block = new("Block", () =>
    {
        var tape = new Tape(0.6f, 16);
        tape.Burst(0, 0.02f, 2200, 1200, 0.8f, 1);
        foreach (var (frequency, decay, loudness) in (ReadOnlySpan<(float, float, float)>)
            [(142, 0.06f, 0.9f), (296, 0.045f, 0.6f), (1210, 0.10f, 0.22f), (1874, 0.08f, 0.18f), (2990, 0.05f, 0.1f)])
            tape.Ring(0, frequency, decay, loudness);
        return tape.FadeOut(0.1f).Finish(0.8f);
    });

    /// <summary>A body falls to the ground.</summary>
    public static readonly Sound Fall = new("Fall", () =>
    {
        var tape = new Tape(0.7f, 17);
        foreach (var (at, strength) in (ReadOnlySpan<(float, float)>)[(0, 1), (0.13f, 0.5f)])
        {
            tape.Sing(at, 0.24f, share => 48 + 60 * MathF.Exp(-share * 8), share => strength * MathF.Exp(-share * 5));
            tape.Burst(at, 0.16f, 520, 260, 0.7f, strength);
        }
        return tape.Finish(0.75f);
    });

    public static readonly Sound Clap = new("Clap", () =>
    {
        var tape = new Tape(0.25f, 18);
        tape.Burst(0, 0.012f, 1400, 1100, 1.2f, 1, 0.05f);
        tape.Burst(0.009f, 0.07f, 1250, 900, 1.1f, 0.9f, 0.05f);
        return tape.Finish(0.6f);
    });

    /// <summary>Hammer blows: something has been built or crafted.</summary>
    public static readonly Sound Build = new("Build", () =>
    {
        var tape = new Tape(0.9f, 19);
        foreach (var at in (ReadOnlySpan<float>)[0, 0.19f, 0.36f])
        {
            tape.Burst(at, 0.014f, 3000, 1600, 0.8f, 0.8f);
            foreach (var (frequency, decay) in (ReadOnlySpan<(float, float)>)[(156, 0.05f), (342, 0.032f), (640, 0.022f), (1180, 0.012f)])
                tape.Ring(at, frequency * (1 + at * 0.16f), decay, 0.6f);
        }
        return tape.FadeOut(0.1f).Finish(0.75f);
    });
}
