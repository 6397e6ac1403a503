using Drelan.Kesh.Content.Sounds;

namespace Drelan.Kesh.Bench;

internal static class AudioBenchmarks
{
    private const int Voices = 64;

    [Benchmark]
    public static IEnumerable<Figure> Mixer()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        for (var i = 0; i < Voices; i++)
        {
            var source =
                new SceneObject("Source").Add<AudioSource>(s => (s.Sound, s.Loops, s.Pitch) = (NatureSounds.Wind, true, 0.8f + i * 0.006f));
            engine.Scenes.Active.Add(source.SceneObject);
            source.Play();
        }
        var output = new float[1024 * 2];
        var audio = engine.Module<Audio>();
        yield return new("64 voices mixed into 1,024 frames", Measure.Milliseconds(() => audio.Mix(output), 2000), "ms", 0.3);
        yield return new("64 voices mixed, allocated", Measure.Allocation(() => audio.Mix(output)), "bytes", 0);
    }
}
