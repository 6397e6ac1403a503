using Drelan.Kesh.Content.Sounds;

namespace Drelan.Kesh.Tests.Content;

public sealed class SoundTests
{
    [Fact]
    public void All_sounds_are_clean()
    {
        foreach (var sound in GameSounds.All)
        {
            var samples = sound.Samples;
            var (peak, sum) = (0f, 0f);
            foreach (var sample in samples)
                (peak, sum) = (MathF.Max(peak, MathF.Abs(sample)), sum + sample);
            Assert.True(peak is > 0.3f and < 0.9f, $"{sound} is as loud as {peak}.");
            Assert.True(MathF.Abs(sum / samples.Count) < 0.01f, $"{sound} is off the middle.");
        }
    }

    [Fact]
    public void Loops_have_no_seam()
    {
        foreach (var sound in (Sound[])[NatureSounds.Fire, NatureSounds.Wind, NatureSounds.Brook, NatureSounds.Birds])
        {
            var samples = sound.Samples;
            var steepest = 0f;
            for (var i = 1; i < samples.Count; i++)
                steepest = MathF.Max(steepest, MathF.Abs(samples[i] - samples[i - 1]));
            Assert.True(MathF.Abs(samples[^1] - samples[0]) <= steepest, sound.Name);
        }
    }

    [Theory]
    [InlineData(45)]
    [InlineData(62)]
    [InlineData(81)]
    public void Strings_are_in_tune(int key)
    {
        var tape = new Tape(1, 1);
        Gusli.Pluck(tape, 0, key, 1, 4);
        // The string's own period fits the sound better than one a fiftieth of a semitone off.
        var period = Sound.SampleRate / Gusli.Key(key);
        var (right, low, high) = (Match(period), Match(period * 1.0012f), Match(period / 1.0012f));
        Assert.True(right > low && right > high, $"{low} {right} {high}");

        double Match(float length)
        {
            var (sum, rounds) = (0.0, (int)(12_000 / length));
            for (var i = 6000; i < 12_000; i++)
            {
                var place = i + length * rounds;
                var at = (int)place;
                sum += tape.Samples[i] * (tape.Samples[at] + (tape.Samples[at + 1] - tape.Samples[at]) * (place - at));
            }
            return sum;
        }
    }

    [Fact]
    public void Birds_sing_by_day_only()
    {
        using var game = new TestGame();
        using var visit = game.Engine.Enter();
        var woods = new SceneObject("Woods");
        woods.Add<Ambience>();
        game.Engine.Scenes.Active.Add(woods);
        var birds = woods.Child("Birds")!.Get<AudioSource>()!;
        var day = Renderer.Of(game.Engine).Day;
        day.Hour = 12;
        game.Step();
        Assert.True(birds.IsPlaying && birds.Volume > 0.5f);
        day.Hour = 1;
        game.Step();
        Assert.Equal(0, birds.Volume);
    }
}
