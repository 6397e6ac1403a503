namespace Drelan.Kesh.Content.Sounds;

/// <summary>Own tunes. A note is a key and its length in beats; key 0 is a rest.</summary>
public static class Melodies
{
    /// <summary>Morning in the village: strings with a drone of fifths.</summary>
    public static readonly Sound Village = new("Village tune", () =>
    {
        ReadOnlySpan<(int, float)> notes =
        [
            (69, 1), (72, 0.5f), (74, 0.5f), (76, 1), (74, 1), (72, 0.5f), (71, 0.5f), (69, 1), (67, 1), (69, 2),
            (69, 1), (72, 0.5f), (74, 0.5f), (76, 1), (79, 1), (77, 0.5f), (76, 0.5f), (74, 1), (72, 0.5f), (71, 0.5f), (74, 2),
            (77, 1), (76, 0.5f), (74, 0.5f), (76, 1), (72, 1), (74, 0.5f), (72, 0.5f), (71, 1), (69, 0.5f), (67, 0.5f), (69, 1),
            (65, 0.5f), (67, 0.5f), (69, 0.5f), (71, 0.5f), (72, 1), (71, 0.5f), (67, 0.5f), (69, 1), (62, 2),
        ];
        return Play(notes, [50, 57, 50, 55, 50, 57, 53, 48, 50, 57, 50], 0.36f, 41, pipe: false);
    });

    /// <summary>Night and spirits: a wooden pipe over few low strings.</summary>
    public static readonly Sound Spirits = new("Spirits' tune", () =>
    {
        ReadOnlySpan<(int, float)> notes =
        [
            (76, 2), (77, 0.5f), (76, 0.5f), (72, 1), (74, 2), (0, 1), (71, 1),
            (72, 1.5f), (71, 0.5f), (69, 1), (68, 1), (69, 3), (0, 1),
            (69, 1), (72, 1), (76, 1.5f), (74, 0.5f), (77, 2), (76, 1), (74, 1),
            (72, 1), (71, 0.5f), (72, 0.5f), (68, 2), (69, 3.5f),
        ];
        return Play(notes, [45, 45, 53, 52, 45, 50, 45, 52, 53, 52, 45], 0.52f, 42, pipe: true);
    });

    private static float[] Play(ReadOnlySpan<(int Key, float Beats)> notes, ReadOnlySpan<int> drones, float beat, int seed, bool pipe)
    {
        var beats = 0f;
        foreach (var note in notes)
            beats += note.Beats;
        var end = beats * beat;
        var tape = new Tape(end + 2.4f, seed);
        var time = 0.05f;
        foreach (var (key, length) in notes)
        {
            if (key > 0 && pipe)
                Blow(tape, time, key, length * beat);
            else if (key > 0)
            {
                Gusli.Pluck(tape, MathF.Max(0, time + tape.Noise() * 0.006f), key, 0.34f + 0.05f * tape.Noise(), 2.2f);
                if (length >= 1)
                    Gusli.Pluck(tape, time + 0.018f, key - 12, 0.12f, 2);
            }
            time += length * beat;
        }
        var bar = 0;
        var bars = pipe ? 4 : 2;
        for (var bass = 0.05f; bass < end - 0.2f; bass += beat * bars)
        {
            var root = drones[bar++ % drones.Length];
            Gusli.Pluck(tape, bass, root - (pipe ? 0 : 12), 0.30f, 3);
            Gusli.Pluck(tape, bass + 0.03f, root + (pipe ? 7 : -5), 0.20f, 2.6f);
            Gusli.Pluck(tape, bass + beat * bars / 2, root + (pipe ? 12 : 0), 0.14f, 2);
        }
        return tape.Room(pipe ? 1.2f : 0.6f).FadeOut(1).Finish(0.73f);
    }

    private static void Blow(Tape tape, float at, int key, float length)
    {
        var frequency = Gusli.Key(key);
        var played = length * 0.96f;
        tape.Sing(
            at,
            played,
            share => frequency * (1 - 0.02f * MathF.Exp(-share * played * 40) + 0.006f * Maths.SmoothStep(0.3f, 0.8f,
                share) * MathF.Sin(share * played * 33)),
            share => 0.20f * Maths.SmoothStep(0, 0.05f / played, share) * Maths.SmoothStep(1, 1 - 0.08f / played, share),
            0.28f, 0.16f, 0.04f);
        tape.Burst(at, played, frequency * 2, frequency * 2, 3, 0.035f, 0.05f);
    }
}
