using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Global.Sound;

/// <summary>
/// Limits how many sounds of a kind play at once. If a channel is full, stops its farthest sound, if that is far enough from the
/// player. Otherwise stops the sound that ends first.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class ChannelManager : Component, IChannelManager, IPostResolved
{
    /// <summary>
    /// Sounds younger than this many seconds are not stopped, so that sounds which start together don't replace each other.
    /// </summary>
    private const float MinSoundLifeTimeIntervalToStop = 0.01f;

    [Inject] private readonly ISoundManager soundManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private readonly Dictionary<Template, Channel> sourceToChannel = [];
    private IPlayerManager? playerManager;

    /// <summary>The limit for sources that <see cref="ChannelsSetting"/> does not contain.</summary>
    public int DefaultQuantityLimit { get; set; } = 8;

    /// <summary>Sounds within this distance of the player are not stopped for ending soon. In metres.</summary>
    public float MinCriticalRadius { get; set; } = 0.8f;

    /// <summary>Sounds beyond this distance from the player can be stopped for being far. In metres.</summary>
    public float MaxCriticalRadius { get; set; } = 1.5f;

    public IReadOnlyList<SoundChannelSetting> ChannelsSetting { get; set; } = [];

    public void PostResolved()
    {
        loadSceneManager.AddListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Global);
        loadSceneManager.AddListener<UnloadSceneEvent>(OnSceneUnloaded, EventContextType.Global);
    }

    public bool FillChannelWith(RuntimeSoundInfo runtimeSoundInfo, int soundId, Vector3 position)
    {
        var channel = ChannelOf(runtimeSoundInfo.SourcePrefab);
        if (channel.SoundsIds.Count >= channel.Limit)
        {
            if (channel.Limit <= 0 || FindSoundToStop(channel, runtimeSoundInfo.SourcePrefab, position) is not { } given)
                return false;
            channel.SoundsIds.Remove(given);
            soundManager.Stop(given);
        }
        channel.SoundsIds.Add(soundId);
        return true;
    }

    public void CleatChannelFrom(int soundId)
    {
        foreach (var channel in sourceToChannel.Values)
            if (channel.SoundsIds.Remove(soundId))
                return;
    }

    private Channel ChannelOf(Template source)
    {
        if (!sourceToChannel.TryGetValue(source, out var channel))
        {
            var limit = DefaultQuantityLimit;
            foreach (var setting in ChannelsSetting)
                if (setting.SourceIdentifier == source)
                    limit = setting.QuantityLimit;
            sourceToChannel.Add(source, channel = new(limit));
        }
        return channel;
    }

    private int? FindSoundToStop(Channel channel, Template source, Vector3 position)
    {
        var spatial = source.Model.Get<AudioSource>()!.SpatialBlend;
        var player = playerManager is not null && spatial > 0.5f ? playerManager.GetLocalPlayerPosition() : (Vector3?)null;
        var farthest = Math.Max(spatial * MaxCriticalRadius, player is { } ears ? spatial * Vector3.Distance(position, ears) : 0);
        var shortest = float.PositiveInfinity;
        int? far = null, ending = null;
        foreach (var id in channel.SoundsIds)
        {
            if (Engine.Clock.UnscaledTime - soundManager.GetCreationTime(id) < MinSoundLifeTimeIntervalToStop)
                continue;
            var distance = player is { } at ? soundManager.GetDistanceToPoint(id, at) : float.PositiveInfinity;
            if (player is not null && distance > farthest)
                (far, farthest) = (id, distance);
            if (distance > spatial * MinCriticalRadius && soundManager.GetTimeToEnd(id) is var left && left < shortest)
                (ending, shortest) = (id, left);
        }
        return far ?? ending;
    }

    private void OnSceneLoaded(SceneEventParametrs scene)
    {
        if (scene.Info.IsGameScene)
            playerManager = SceneContext.Instance.GetBeans<IPlayerManager>().FirstOrDefault();
    }

    private void OnSceneUnloaded(SceneEventParametrs scene)
    {
        if (scene.Info.IsGameScene)
            playerManager = null;
    }

    /// <param name="Limit">The most sounds that can play at once.</param>
    private sealed record Channel(int Limit)
    {
        /// <summary>Ids of the playing sounds, the oldest first.</summary>
        public List<int> SoundsIds { get; } = [];
    }
}
