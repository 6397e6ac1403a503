namespace Drelan.Kesh.Content.Sounds;

public enum Footing
{
    Grass,
    Earth,
    Stone,
    Wood,
    Water,
}

/// <summary>Steps by what is trodden on. No two of a kind are alike.</summary>
public static class Footsteps
{
    private const int Variants = 5;

    private static readonly Sound[][] steps = [.. Enum.GetValues<Footing>().Select(footing => MakeAll(footing))];

    /// <param name="number">Which of the variants; any number will do.</param>
    public static Sound On(Footing footing, int number) => steps[(int)footing][(number % Variants + Variants) % Variants];

    public static IReadOnlyList<Sound> AllOn(Footing footing) => steps[(int)footing];

    private static Sound[] MakeAll(Footing footing) =>
        [.. Enumerable.Range(0, Variants).Select(number => new Sound($"Step on {footing} {number}", () => Make(footing, number)))];

    private static float[] Make(Footing footing, int number)
    {
        var tape = new Tape(0.42f, 100 * (int)footing + number + 1);
        switch (footing)
        {
            case Footing.Grass: Tread(tape, 620, 0.24f, 0.55f); break;
            case Footing.Earth: Tread(tape, 430, 0.10f, 0.9f); break;
            case Footing.Stone: Knock(tape, [(310, 0.012f), (760, 0.008f), (1480, 0.006f), (2900, 0.003f)], 0.5f); break;
            case Footing.Wood: Knock(tape, [(118, 0.050f), (236, 0.034f), (410, 0.022f), (690, 0.012f)], 0.25f); break;
            case Footing.Water: Splash(tape); break;
        }
        return tape.FadeOut(0.05f).Finish(0.7f);
    }

    /// <summary>Heel and toe in soft ground.</summary>
    private static void Tread(Tape tape, float frequency, float rustle, float thud)
    {
        frequency *= 1 + 0.22f * tape.Noise();
        var (body, crunch) = (new Filter(), new Filter());
        for (var i = 0; i < Sound.SampleRate / 4; i++)
        {
            var age = (float)i / Sound.SampleRate;
            var toe = (age - 0.085f) / 0.022f;
            var shape = MathF.Min(1, age / 0.006f) * MathF.Exp(-age / 0.035f) + 0.45f * MathF.Exp(-toe * toe);
            var grit = tape.Dice() < 0.02f ? tape.Noise() * 5 : 0;
            body.Run(tape.Noise() * 0.8f + grit, frequency * (1 + 0.6f * MathF.Exp(-age / 0.02f)), 0.9f);
            crunch.Run(tape.Noise() + grit, 3200, 0.7f);
            tape.Add(i, shape * (body.Middle * 0.9f + crunch.Middle * rustle));
        }
        tape.Sing(0, 0.12f, share => 62 + 55 * MathF.Exp(-share * 10), share => thud * MathF.Exp(-share * 4.3f));
    }

    private static void Knock(Tape tape, ReadOnlySpan<(float Frequency, float Decay)> tones, float scrape)
    {
        var pitch = 1 + 0.08f * tape.Noise();
        foreach (var (at, strength) in (ReadOnlySpan<(float, float)>)[(0.002f, 1), (0.085f + 0.01f * tape.Noise(), 0.45f)])
        {
            foreach (var (frequency, decay) in tones)
                tape.Ring(at, frequency * pitch, decay, strength * (0.6f + 0.3f * tape.Dice()));
            tape.Burst(at, 0.035f, 2600, 1500, 0.7f, scrape * strength);
        }
    }

    private static void Splash(Tape tape)
    {
        tape.Burst(0, 0.22f, 1900, 700, 0.6f, 0.7f, 0.08f);
        for (var i = 0; i < 16; i++)
            tape.Ring(0.01f + 0.22f * tape.Dice(), 420 + 1900 * tape.Dice(), 0.008f + 0.02f * tape.Dice(), 0.12f + 0.15f * tape.Dice(),
                0.4f);
    }
}
