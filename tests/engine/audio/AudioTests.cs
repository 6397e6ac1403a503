namespace Drelan.Kesh.Tests.Engine;

public sealed class AudioTests : IDisposable
{
    private static readonly Sound second = new("A second", () => [.. Enumerable.Repeat(0.1f, Sound.SampleRate)]);

    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;
    private readonly AudioSource source;

    public AudioTests()
    {
        visit = game.Engine.Enter();
        source = Source();
    }

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Sounds_advance_without_a_sound_device()
    {
        source.Time = 0.5f;
        source.Pitch = 2;
        source.Play();
        Assert.Equal(0.5f, source.Time);
        game.Step(10);
        Assert.Equal(0.9f, source.Time, 3);
        game.Step(5);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Pitch = 1;
        source.Play();
        game.Step(60);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.2f, source.Time, 2);
        source.SceneObject.SetActive(false);
        Assert.Equal(0, source.Time);
    }

    [Fact]
    public void A_source_does_not_stop_a_voice_that_now_plays_another_sound()
    {
        source.Play();
        game.Step(60);
        var other = Source();
        other.Play();
        game.Step();
        Assert.False(source.IsPlaying);
        source.Stop();
        game.Step();
        Assert.True(other.IsPlaying);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(20, 0.001f, 0.1f)]
    [InlineData(60, 0, 0)]
    public void Sounds_get_quieter_with_distance(float metres, float atLeast, float atMost)
    {
        source.SpatialBlend = 1;
        source.Transform.Position = new(0, 0, metres);
        var (left, right) = Hear();
        Assert.Equal(left, right, 4);
        var full = 0.1f * MathF.Cos(MathF.PI / 4);
        Assert.InRange(left, atLeast * full * 0.95f, atMost * full * 1.001f);
    }

    [Fact]
    public void A_sound_to_the_right_of_the_listener_is_louder_on_the_right()
    {
        source.SpatialBlend = 1;
        source.Transform.Position = new(5, 0, 0);
        var (left, right) = Hear();
        Assert.True(right > left * 3);

        var ears = new SceneObject("Ears");
        ears.Transform.Rotation = Maths.Yaw(180);
        ears.Add<AudioListener>();
        game.Engine.Scenes.Active.Add(ears);
        (left, right) = Hear();
        Assert.True(left > right * 3);
    }

    [Fact]
    public void Too_many_loud_sounds_are_turned_down_and_not_cut_off()
    {
        const int Period = 96;
        var tone = new Sound("Tone", () => [.. Enumerable.Range(0, Sound.SampleRate).Select(i => MathF.Sin(MathF.Tau * i / Period))]);
        for (var i = 0; i < 12; i++)
            source.PlayOnce(tone);
        var output = new float[9600];
        game.Engine.Module<Audio>().Mix(output);
        var highest = output.Max(MathF.Abs);
        Assert.InRange(highest, 0.9f, 1);
        // A tone is close to its highest value for an eighth of the time; one whose peaks are cut off, much longer.
        Assert.InRange(output.Count(sample => MathF.Abs(sample) > 0.98f * highest) / (float)output.Length, 0, 0.2f);
    }

    /// <summary>A world may have more fires than there are voices.</summary>
    [Fact]
    public void Loops_out_of_hearing_do_not_silence_other_sounds()
    {
        var fires = Enumerable.Range(0, 150).Select(_ => Source()).ToArray();
        foreach (var fire in fires)
        {
            (fire.Loops, fire.SpatialBlend) = (true, 1);
            // Objects from a pool start once before they get their place.
            fire.Play();
            fire.Stop();
            fire.Transform.Position = new(1000, 0, 0);
            fire.Play();
        }
        Assert.All(fires, fire => Assert.True(fire.IsPlaying));
        Assert.NotEqual(0, Hear().Left);
        Assert.Equal(0, Mix()[^1]);
        fires[^1].Transform.Position = default;
        game.Step();
        Assert.NotEqual(0, Mix()[^1]);
    }

    /// <param name="fires">How many loops play out of hearing. They may have made more voices than can be heard at once.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(150)]
    public void Hundreds_of_sounds_that_start_together_do_not_all_play(int fires)
    {
        for (var i = 0; i < fires; i++)
            PlayAt(1000, loops: true);
        var crowd = Enumerable.Range(0, 300).Select(_ => Source()).ToArray();
        foreach (var one in crowd)
            one.Play();
        Assert.InRange(crowd.Count(one => one.IsPlaying), 32, 64);
    }

    [Fact]
    public void Sounds_are_heard_beside_any_number_of_fires()
    {
        foreach (var place in Enumerable.Repeat(1000, 150).Concat(Enumerable.Repeat(0, 150)))
            PlayAt(place, loops: true);
        Assert.True(PlayAt(0).IsPlaying);
    }

    [Fact]
    public void A_sound_takes_the_place_of_one_that_is_heard()
    {
        foreach (var place in Enumerable.Repeat(1000, 64).Concat(Enumerable.Repeat(0, 64)))
            PlayAt(place);
        Assert.False(PlayAt(0).IsPlaying);
        Mix();
        Assert.True(PlayAt(0).IsPlaying);
    }

    [Fact]
    public void Loops_start_without_a_click()
    {
        source.Loops = true;
        source.Play();
        var output = Mix();
        Assert.InRange(output.Zip(output.Skip(2), (one, next) => MathF.Abs(next - one)).Max(), 0, 0.001f);
    }

    [Fact]
    public void Fires_that_are_loaded_together_do_not_crackle_in_unison()
    {
        var fires = Enumerable.Range(0, 8).Select(_ => Source()).ToArray();
        foreach (var fire in fires)
        {
            (fire.Loops, fire.PlaysOnEnable, fire.Enabled) = (true, true, false);
            fire.Enabled = true;
        }
        Assert.InRange(fires.Max(fire => fire.Time) - fires.Min(fire => fire.Time), 0.2f, 1);
    }

    [Fact]
    public void Groups_and_snapshots_lower_the_volume()
    {
        var audio = game.Engine.Module<Audio>();
        var loud = Hear().Left;
        source.Group = "Music";
        audio.Group("Music").Volume = -20;
        Assert.Equal(loud / 10, Hear().Left, 2);
        audio.Group("Music").Volume = 0;
        audio.Group(Audio.Master).Volume = AudioGroup.Silent;
        Assert.Equal(0, Hear().Left);
        audio.Group(Audio.Master).Volume = 0;

        audio.AddSnapshot(new("Pause", new Dictionary<string, float> { ["Music"] = AudioGroup.Silent }));
        audio.FadeTo("Pause", 0.1f);
        game.Step(2);
        Assert.InRange(Hear().Left, loud * 0.1f, loud * 0.9f);
        game.Step(5);
        Assert.Equal(0, Hear().Left);
        audio.FadeTo("Main", 0);
        Assert.Equal(loud, Hear().Left, 3);
    }

    private AudioSource Source()
    {
        var made = new SceneObject("Source").Add<AudioSource>(s => s.Sound = second);
        game.Engine.Scenes.Active.Add(made.SceneObject);
        return made;
    }

    /// <param name="metres">Distance from the listener. 1000 metres are out of hearing.</param>
    private AudioSource PlayAt(float metres, bool loops = false)
    {
        var made = Source();
        (made.Loops, made.SpatialBlend, made.Transform.Position) = (loops, 1, new(metres, 0, 0));
        made.Play();
        return made;
    }

    private (float Left, float Right) Hear()
    {
        source.Play();
        var output = Mix();
        source.Stop();
        game.Step();
        return (output[^2], output[^1]);
    }

    private float[] Mix()
    {
        var output = new float[1024];
        game.Engine.Module<Audio>().Mix(output);
        return output;
    }
}
