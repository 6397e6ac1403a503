using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Sound;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IPoolManager), typeof(ILoadSceneManager), typeof(IDatabaseManager))]
public sealed class SoundManager : Component, ISoundManager, IPostResolved
{
    /// <summary>Names of the groups that audio sources belong to.</summary>
    public const string SoundGroup = "Sound";
    public const string MusicGroup = "Music";
    public const string EffectGroup = "Effect";
    public const string VoicesGroup = "Voices";

    public const string MusicVolumeKey = "MusicVolume";

    private const int MaxSoundHandlesPerUpdate = 20;
    private const int MaxCrossfadeHandlesPerUpdate = 20;
    private const float SnapshotTransitionTime = 0.1f;
    private const string MainSnapshotName = "Main";
    private const string PauseSnapshotName = "Pause";
    private const string EnabledKey = "MasterVolume";

    /// <summary>
    /// Gain of the whole game, in decibels. Compensates for the default volumes of a quarter, which would make this game quieter
    /// than others.
    /// </summary>
    private const float Loudness = 14;

    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IChannelManager channelManager = null!;

    private readonly SoundVolume music = new(MusicVolumeKey, MusicGroup, 0.25f);
    private readonly SoundVolume sound = new("SoundVolume", SoundGroup, 0.5f);
    private readonly SoundVolume effect = new("EffectVolume", EffectGroup, 0.25f);
    private readonly SoundVolume voices = new("VoicesVolume", VoicesGroup, 0.25f);

    private readonly Dictionary<int, Playback> activePlaybackMap = [];
    private readonly Queue<Playback> playbackQueue = new();
    private readonly Queue<Crossfade> crossfadeQueue = new();
    private readonly HashSet<ISoundPauseChanger> pauseChangers = [];
    private AudioSource uiSoundEmitter = null!;
    private int playbackIdCounter;
    private bool soundStatus;

    /// <summary>Change of each group's volume while quieter sound is requested, in decibels.</summary>
    public IReadOnlyDictionary<string, float> PausedVolumes { get; set; } =
        new Dictionary<string, float> { [SoundGroup] = -12, [EffectGroup] = -18, [VoicesGroup] = -18, [MusicGroup] = -6 };

    private Audio Audio => Engine.Module<Audio>();

    public void PostResolved()
    {
        loadSceneManager.AddListener<UnloadSceneEvent>(OnSceneUnload, EventContextType.Global);
        Audio.AddSnapshot(new(MainSnapshotName, new Dictionary<string, float> { [Audio.Master] = Loudness }));
        Audio.AddSnapshot(new(PauseSnapshotName, new Dictionary<string, float>(PausedVolumes) { [Audio.Master] = Loudness }));
        Audio.FadeTo(MainSnapshotName, 0);
        uiSoundEmitter = SceneObject.Add<AudioSource>(source => source.Group = SoundGroup);
        SetEnableSoundsStatus(preferenceManager.LoadValue(EnabledKey, true));
        foreach (var volume in new[] { music, sound, effect, voices })
            volume.Load(preferenceManager, Audio);
    }

    public void PlayOneShotUI(string type)
    {
        if (Pick(type) is { } picked)
            uiSoundEmitter.PlayOnce(picked.Clip);
    }

    public int Play(string type, float additionalClipLength = 0) => Play(type, Vector3.Zero, null, additionalClipLength);

    public int Play(string type, Vector3 position, float additionalClipLength = 0) => Play(type, position, null, additionalClipLength);

    public int Play(string type, Transform targetTransform, float additionalClipLength = 0) =>
        Play(type, targetTransform.Position, targetTransform, additionalClipLength);

    public int CrossfadeTo(int playbackId, string type, float time)
    {
        if (Find(playbackId) is not { } from || Pick(type) is not { } picked)
            return -1;
        var to = Start(++playbackIdCounter, picked, Vector3.Zero, null, 0);
        crossfadeQueue.Enqueue(new(0, time, from, to));
        return to.Id;
    }

    public float GetDistanceToPoint(int playbackId, Vector3 point) => Find(playbackId)?.DistanceTo(point) ?? float.PositiveInfinity;

    public float GetTimeToEnd(int playbackId) => Find(playbackId)?.TimeToEnd ?? 0;

    public float GetCreationTime(int playbackId) => (float)(Find(playbackId)?.CreationTime ?? 0);

    public bool IsPlaying(int playbackId) => activePlaybackMap.ContainsKey(playbackId);

    public void Stop(int playbackId)
    {
        if (Find(playbackId) is { } playback)
            playback.IsStopped = true;
    }

    public void StopAll()
    {
        foreach (var playback in activePlaybackMap.Values)
            playback.IsStopped = true;
    }

    public void SetPitch(int playbackId, float pitch) => Change(playbackId, playback => playback.Source.Pitch = pitch);

    public void SetVolume(int playbackId, float volume) => Change(playbackId, playback => playback.Source.Volume = volume);

    public void SetSpatialBlend(int playbackId, float spatialBlend) =>
        Change(playbackId, playback => playback.Source.SpatialBlend = spatialBlend);

    public void SetParams(int playbackId, float volume, float pitch) =>
        Change(playbackId, playback => (playback.Source.Volume, playback.Source.Pitch) = (volume, pitch));

    public void SetTarget(int playbackId, Transform target) => Change(playbackId, playback => playback.Target = target);

    public void SetPosition(int playbackId, Vector3 position) =>
        Change(playbackId, playback => playback.Source.Transform.Position = position);

    public void SetPlayTime(int playbackId, float time) => Change(playbackId, playback => playback.Source.Time = time);

    public float GetPlayTime(int playbackId) => Find(playbackId)?.Source.Time ?? 0;

    public void SetPause(ISoundPauseChanger pauseChanger, bool isPaused)
    {
        if (isPaused ? pauseChangers.Add(pauseChanger) : pauseChangers.Remove(pauseChanger))
            Audio.FadeTo(pauseChangers.Count > 0 ? PauseSnapshotName : MainSnapshotName, SnapshotTransitionTime);
    }

    public float GetMusicVolume() => music.Value;

    public float GetSoundVolume() => sound.Value;

    public float GetVoicesVolume() => voices.Value;

    public float GetEffectVolume() => effect.Value;

    public bool GetEnableSoundStatus() => soundStatus;

    public void SetMusicVolume(float volume) => music.Set(volume, preferenceManager, Audio);

    public void SetSoundVolume(float volume) => sound.Set(volume, preferenceManager, Audio);

    public void SetVoicesVolume(float volume) => voices.Set(volume, preferenceManager, Audio);

    public void SetEffectVolume(float volume) => effect.Set(volume, preferenceManager, Audio);

    public void SetEnableSoundsStatus(bool status)
    {
        soundStatus = status;
        Audio.Group(Audio.Master).Volume = status ? 0 : AudioGroup.Silent;
        preferenceManager.SaveValue(EnabledKey, status);
    }

    protected override void OnUpdate()
    {
        for (var left = Math.Min(MaxSoundHandlesPerUpdate, playbackQueue.Count); left > 0; left--)
            Handle(playbackQueue.Dequeue());
        for (var left = Math.Min(MaxCrossfadeHandlesPerUpdate, crossfadeQueue.Count); left > 0; left--)
            Handle(crossfadeQueue.Dequeue());
    }

    private Playback? Find(int playbackId) => activePlaybackMap.GetValueOrDefault(playbackId);

    private void Change(int playbackId, Action<Playback> change)
    {
        if (Find(playbackId) is { } playback && playback.Source.IsAlive())
            change(playback);
    }

    private RuntimeSoundInfo? Pick(string type) =>
        type is "" or "None" || databaseManager.GetInfo<SoundInfo>(type) is not { Clips.Count: > 0 } info
            ? null
            : new(info.Clips[Random.Shared.Next(info.Clips.Count)], info.SourcePrefab, info.UseRandomSoundInterval);

    private int Play(string type, Vector3 position, Transform? target, float additionalClipLength)
    {
        if (Pick(type) is not { } picked || !channelManager.FillChannelWith(picked, playbackIdCounter + 1, position))
            return -1;
        return Start(++playbackIdCounter, picked, position, target, additionalClipLength).Id;
    }

    private Playback Start(int id, RuntimeSoundInfo picked, Vector3 position, Transform? target, float additionalClipLength)
    {
        var source = poolManager.GetFromPool(picked.SourcePrefab, position, Quaternion.Identity);
        Engine.Scenes.KeepAcrossLoads(source);
        var playback = new Playback(id, source.Get<AudioSource>()!, picked, additionalClipLength) { Target = target };
        playback.Source.Play();
        activePlaybackMap.Add(id, playback);
        playbackQueue.Enqueue(playback);
        return playback;
    }

    private void Handle(Playback playback)
    {
        if (playback.IsRemoved)
            return;
        if (playback.IsStopped || playback.IsExpired)
        {
            Remove(playback);
            return;
        }
        playback.Follow();
        playbackQueue.Enqueue(playback);
    }

    private void Handle(Crossfade crossfade)
    {
        var progress = crossfade.Time <= 0 ? 1 : Math.Min(1, crossfade.Progress + Engine.Clock.UnscaledDelta / crossfade.Time);
        if (!crossfade.To.IsExpired)
            crossfade.To.Source.Volume = progress;
        if (!crossfade.From.IsExpired)
            crossfade.From.Source.Volume = 1 - progress;
        if (progress < 1)
            crossfadeQueue.Enqueue(crossfade with { Progress = progress });
        else
            Remove(crossfade.From);
    }

    private void Remove(Playback playback)
    {
        if (playback.IsRemoved)
            return;
        playback.IsRemoved = true;
        channelManager.CleatChannelFrom(playback.Id);
        activePlaybackMap.Remove(playback.Id);
        if (!playback.Source.IsAlive())
            return;
        playback.Reset();
        poolManager.ReturnToPool(playback.Source);
    }

    private void OnSceneUnload(SceneEventParametrs scene)
    {
        foreach (var playback in activePlaybackMap.Values.ToArray())
            Remove(playback);
        playbackQueue.Clear();
        crossfadeQueue.Clear();
    }

    private readonly record struct Crossfade(float Progress, float Time, Playback From, Playback To);
}
