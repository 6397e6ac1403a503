namespace Drelan.Kesh.Content.Sounds;

/// <summary>What is heard all round: most of it can be repeated without a seam.</summary>
public static class NatureSounds
{
    public static readonly Sound Fire = new("Fire", () =>
    {
        var tape = new Tape(9, 21);
        var (roar, hiss, flicker, brown) = (new Filter(), new Filter(), new Filter(), 0f);
        for (var i = 0; i < tape.Samples.Length; i++)
        {
            var white = tape.Noise();
            brown = brown * 0.996f + white * 0.06f;
            flicker.Run(tape.Noise(), 3.5f, 0.7f);
            var flame = 1 + MathF.Max(-0.7f, flicker.Low * 26);
            roar.Run(brown, 210, 0.7f);
            hiss.Run(white, 5200, 0.6f);
            tape.Samples[i] = (roar.Low * 0.34f + hiss.Middle * 0.022f) * flame;
        }
        // About fourteen crackles a second, most of them faint.
        for (var time = 0f; time < 8.9f; time -= MathF.Log(1 - tape.Dice()) / 14)
        {
            var frequency = 900 + 3800 * tape.Dice();
            tape.Burst(time, 0.006f + 0.02f * tape.Dice(), frequency, frequency, 2.2f, 0.1f + 1.2f * MathF.Pow(tape.Dice(), 5), 0.04f);
        }
        return tape.Loop(1).Finish(0.7f);
    });

    public static readonly Sound Wind = new("Wind", () =>
    {
        var tape = new Tape(14, 22);
        var (howl, whistle, rustle, dark) = (new Filter(), new Filter(), new Filter(), 0f);
        var (strength, flutter, wanted, wantedFlutter) = (0f, 0f, 0f, 0f);
        for (var i = 0; i < tape.Samples.Length; i++)
        {
            if (i % (Sound.SampleRate * 3 / 4) == 0)
                wanted = tape.Dice();
            if (i % (Sound.SampleRate / 3) == 0)
                wantedFlutter = tape.Dice();
            strength += (wanted - strength) * 0.000035f;
            flutter += (wantedFlutter - flutter) * 0.00008f;
            var white = tape.Noise();
            dark = dark * 0.985f + white * 0.15f;
            var frequency = 190 + 520 * strength + 110 * flutter;
            howl.Run(dark, frequency, 1.8f);
            whistle.Run(dark, frequency * 2.3f, 4.5f);
            rustle.Run(white, 1800 + 1500 * strength, 0.6f);
            tape.Samples[i] = (howl.Middle * 1.2f + whistle.Middle * 0.16f * strength) * (0.25f + strength * 1.1f)
                + rustle.Middle * 0.03f * strength * flutter;
        }
        return tape.Loop(2).Finish(0.5f);
    });

    public static readonly Sound Brook = new("Brook", () =>
    {
        var tape = new Tape(9, 23);
        for (var time = 0f; time < 8.9f; time -= MathF.Log(1 - tape.Dice()) / 95)
        {
            var size = tape.Dice();
            tape.Ring(time, 380 + 2300 * size * size, 0.006f + 0.035f * (1 - size), 0.05f + 0.35f * MathF.Pow(tape.Dice(), 3),
                0.05f + 0.4f * tape.Dice());
        }
        var murmur = new Filter();
        for (var i = 0; i < tape.Samples.Length; i++)
        {
            murmur.Run(tape.Noise(), 900, 0.5f);
            tape.Samples[i] += murmur.Middle * 0.05f;
        }
        return tape.Loop(1).Finish(0.5f);
    });

    /// <summary>A summer morning: three kinds of birds that answer each other.</summary>
    public static readonly Sound Birds = new("Birds", () =>
    {
        var tape = new Tape(17, 24);
        for (var time = 0.3f; time < 15.4f; time += 0.5f + 1.5f * tape.Dice())
            switch ((int)(tape.Dice() * 3))
            {
                case 0: Tit(tape, time); break;
                case 1: Finch(tape, time); break;
                default: Thrush(tape, time); break;
            }
        return tape.Room(0.8f).Loop(1).Finish(0.35f);
    });

    /// <summary>A summer night: one cricket near, one further away, each in its own time.</summary>
    public static readonly Sound Crickets = new("Crickets", () =>
    {
        var tape = new Tape(9, 27);
        foreach (var (height, pause, loudness) in (ReadOnlySpan<(float, float, float)>)[(4350, 0.46f, 0.5f), (4810, 0.61f, 0.22f)])
            for (var time = 0.05f; time < 8.6f; time += pause * (0.94f + 0.12f * tape.Dice()))
                for (var pulse = 0; pulse < 4; pulse++)
                    Whistle(tape, time + pulse * 0.036f, 0.024f, height, height * 0.985f, loudness * (0.7f + 0.1f * pulse));
        return tape.Room(0.5f).Loop(1).Finish(0.35f);
    });

    public static readonly Sound Owl = new("Owl", () =>
    {
        var tape = new Tape(3.4f, 25);
        foreach (var (at, length, height) in (ReadOnlySpan<(float, float, float)>)[(0.05f, 0.42f, 372), (1.1f, 0.16f, 360),
            (1.34f, 0.16f, 362), (1.62f, 0.85f, 368)])
            tape.Sing(
                at, length, share => height * (1 - 0.06f * share + 0.008f * MathF.Sin(share * length * 38)), share =>
                    MathF.Pow(MathF.Sin(MathF.PI * share), 0.7f), 0.16f, 0.05f);
        return tape.Room(1.5f).FadeOut(0.3f).Finish(0.5f);
    });

    /// <summary>One wolf begins, two more fall in.</summary>
    public static readonly Sound Wolves = new("Wolves", () =>
    {
        var tape = new Tape(8, 26);
        foreach (var (at, length, height, loudness) in (ReadOnlySpan<(float, float, float, float)>)[(0.05f, 3.6f, 430, 1),
            (1.7f, 4.1f, 520, 0.6f), (2.9f, 4.4f, 365, 0.7f)])
            tape.Sing(
                at,
                length,
                share => height * (0.62f + 0.38f * Maths.SmoothStep(0, 0.22f, share) - 0.26f * Maths.SmoothStep(0.65f, 1,
                    share)) * (1 + 0.007f * MathF.Sin(share * length * 31)),
                share => loudness * Maths.SmoothStep(0, 0.12f, share) * Maths.SmoothStep(1, 0.7f, share),
                0.5f, 0.26f, 0.1f, 0.05f);
        return tape.Room(2).FadeOut(0.5f).Finish(0.5f);
    });

    private static void Tit(Tape tape, float at)
    {
        var high = 4300 + 700 * tape.Dice();
        for (var i = 0; i < 6; i++)
            Whistle(tape, at + i * 0.13f, 0.09f, i % 2 == 0 ? high : high * 0.78f, i % 2 == 0 ? high * 0.97f : high * 0.76f, 0.5f);
    }

    private static void Finch(Tape tape, float at)
    {
        var high = 5200 + 500 * tape.Noise();
        for (var i = 0; i < 10; i++)
            Whistle(tape, at + i * (0.105f - 0.003f * i), 0.06f, high * (1 - i * 0.035f), high * (0.72f - i * 0.02f), 0.3f + 0.03f * i);
        Whistle(tape, at + 0.95f, 0.16f, high * 0.5f, high * 0.72f, 0.6f);
    }

    private static void Thrush(Tape tape, float at)
    {
        for (var i = 0; i < 4; i++)
        {
            var height = 1900 + 1500 * tape.Dice();
            Whistle(tape, at + i * 0.24f, 0.17f, height, height * (0.8f + 0.5f * tape.Dice()), 0.5f);
        }
    }

    private static void Whistle(Tape tape, float at, float length, float from, float to, float loudness) =>
        tape.Sing(at, length, share => from + (to - from) * share, share => loudness * MathF.Sin(MathF.PI * share), 0.06f);
}
