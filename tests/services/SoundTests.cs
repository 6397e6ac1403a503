using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Sound;
using NSubstitute;

namespace Drelan.Kesh.Tests.Services;

public sealed class SoundTests
{
    private static readonly Template once = new("Test/OnceSource", t => t.With<AudioSource>(source => source.Volume = 0.7f));
    private static readonly Template looped = new("Test/LoopedSource", t => t.With<AudioSource>(source =>
        (source.Loops, source.SpatialBlend) = (true, 1)));

    private static readonly SoundDatabase sounds = new(
    [
        new("Short", once, [new("short", () => new float[Sound.SampleRate])]),
        new("Long", once, [new("long", () => new float[Sound.SampleRate * 3])]),
        new("Loop", looped, [new("loop", () => new float[Sound.SampleRate])]),
    ]);

    [Fact]
    public void An_empty_sound_key_plays_nothing_and_an_unknown_one_is_logged()
    {
        using var game = Start();
        using var inside = game.Engine.Enter();
        var sound = game.Bean<ISoundManager>();
        Assert.Equal([-1, -1, -1], new[] { "", "None", "Nobody" }.Select(key => sound.Play(key)));
        Assert.NotEmpty(game.TakeErrors());
        Assert.Equal(1, sound.Play("Short"));
    }

    [Fact]
    public void A_sound_ends_after_its_length_and_a_stopped_one_on_the_next_frame()
    {
        using var game = Start();
        using var inside = game.Engine.Enter();
        var sound = game.Bean<ISoundManager>();
        var walker = new SceneObject("Walker").Transform;
        var (first, stopped, loop) = (sound.Play("Short", additionalClipLength: 1), sound.Play("Short"), sound.Play("Loop", walker));
        walker.Position = Vector3.UnitX;
        sound.Stop(stopped);
        Assert.True(sound.IsPlaying(stopped));
        game.Step();
        Assert.False(sound.IsPlaying(stopped));
        game.Step(frames: 15, seconds: 0.1);
        Assert.True(sound.IsPlaying(first));
        game.Step(frames: 6, seconds: 0.1);
        Assert.Equal((false, true), (sound.IsPlaying(first), sound.IsPlaying(loop)));
        Assert.Equal(0, sound.GetDistanceToPoint(loop, Vector3.UnitX));
    }

    [Fact]
    public void A_full_channel_stops_the_sound_that_would_end_first()
    {
        using var game = Start();
        using var inside = game.Engine.Enter();
        var sound = game.Bean<ISoundManager>();
        var (long1, short1) = (sound.Play("Long"), sound.Play("Short"));
        Assert.Equal(-1, sound.Play("Long"));
        game.Step();
        var long2 = sound.Play("Long");
        game.Step();
        Assert.Equal([true, false, true], new[] { long1, short1, long2 }.Select(sound.IsPlaying));
    }

    [Fact]
    public void Only_the_new_sound_plays_after_a_crossfade()
    {
        using var game = Start();
        using var inside = game.Engine.Enter();
        var sound = game.Bean<ISoundManager>();
        var old = sound.Play("Loop");
        var next = sound.CrossfadeTo(old, "Loop", 2);
        game.Step(frames: 10, seconds: 0.1);
        var volumes = game.Engine.Scenes.Persistent.Roots
            .Select(root => root.Get<AudioSource>())
            .OfType<AudioSource>()
            .Select(source => source.Volume);
        Assert.Equal([0.5f, 0.5f], volumes.Select(volume => MathF.Round(volume, 3)));
        game.Step(frames: 11, seconds: 0.1);
        Assert.Equal((false, true, -1), (sound.IsPlaying(old), sound.IsPlaying(next), sound.CrossfadeTo(old, "Loop", 1)));
        // The source must return to the pool with its original volume.
        Assert.Equal(1, game.Bean<IPoolManager>().GetFromPool(looped).Get<AudioSource>()!.Volume);
    }

    [Fact]
    public void Sounds_stop_when_their_scene_unloads()
    {
        Action<SceneEventParametrs> unload = _ => { };
        var scenes = Substitute.For<ILoadSceneManager>();
        using var game = Start(() => Mocks.Add<ILoadSceneManager>(scenes));
        using var inside = game.Engine.Enter();
        foreach (var call in scenes.ReceivedCalls())
            if (call.GetMethodInfo().GetGenericArguments() is [var marker] && marker == typeof(UnloadSceneEvent))
                unload += (Action<SceneEventParametrs>)call.GetArguments()[0]!;
        var sound = game.Bean<ISoundManager>();
        var playing = Enumerable.Range(0, 2).Select(_ => sound.Play("Short")).Append(sound.Play("Loop")).ToArray();
        game.In(() => unload(new(null, LoadMode.Replace, new("GameScene", SceneContextType.Local, true))));
        Assert.DoesNotContain(true, playing.Select(sound.IsPlaying));
        Assert.NotEqual(-1, sound.Play("Short"));
        game.Step(3);
    }

    [Theory]
    [InlineData(0f, -80f)]
    [InlineData(0.5f, -6.02f)]
    [InlineData(1f, 0f)]
    public void Volume_settings_apply_to_their_group_and_are_saved(float volume, float decibels)
    {
        using var game = Start();
        using var inside = game.Engine.Enter();
        game.Bean<ISoundManager>().SetMusicVolume(volume);
        Assert.Equal(decibels, game.Engine.Module<Audio>().Group(SoundManager.MusicGroup).Volume, 0.01f);
        game.Bean<IPreferenceManager>().Received().SaveValue(SoundManager.MusicVolumeKey, volume);
    }

    [Fact]
    public void Each_volume_is_kept_and_changes_only_its_own_group()
    {
        var kept = new Dictionary<string, object?>();
        using (var game = Start(kept: kept))
            game.In(() =>
            {
                var sound = game.Bean<ISoundManager>();
                sound.SetMusicVolume(1);
                sound.SetSoundVolume(0.5f);
                sound.SetEffectVolume(0.25f);
                sound.SetVoicesVolume(0.125f);
            });
        using var later = Start(kept: kept);
        Assert.Equal([0, -6, -12, -18], new[]
        {
            SoundManager.MusicGroup, SoundManager.SoundGroup, SoundManager.EffectGroup, SoundManager.VoicesGroup,
        }.Select(group => MathF.Round(later.Engine.Module<Audio>().Group(group).Volume)));
    }

    private static TestGame Start(Action? before = null, Dictionary<string, object?>? kept = null) => TestGame.WithBeans(beans =>
    {
        before?.Invoke();
        if (kept is not null)
            beans.With<MemoryPreferences>(made => made.Values = kept);
        beans.With<SoundManager>()
            .With<ChannelManager>(channels => channels.ChannelsSetting = [new(once, 2)])
            .With<PoolManager>()
            .With<DatabaseManager>(index => index.Databases = [sounds]);
    });
}
