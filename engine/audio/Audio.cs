using System.Numerics;

namespace Drelan.Engine;

/// <summary>All sounds of a game.</summary>
public sealed class Audio(GameEngine engine) : EngineModule(engine)
{
    public const string Master = "Master";

    private readonly Mixer mixer = new();
    private readonly List<AudioSource> sources = [];
    private readonly Dictionary<string, AudioGroup> groups = [];
    private readonly Dictionary<string, AudioSnapshot> snapshots = [];
    private AudioDevice? device;
    private bool isDeviceWanted = engine.Options is { Headless: false, HasSound: true };

    /// <summary>The listener's transform. If null, the sounds of the world are heard from its origin.</summary>
    public Transform? Listener { get; set; }

    /// <summary>Called at the end of each frame if there is no sound device, with the pairs of left and right samples to play.</summary>
    public Action<ReadOnlySpan<float>>? Recorder { get; set; }

    /// <summary>Sets whether all sound pauses. Sounds go on where they stopped.</summary>
    internal bool IsPaused
    {
        set => device?.Pause(value);
    }

    /// <summary>Returns the group with this name. A new group is created below the master.</summary>
    public AudioGroup Group(string name)
    {
        if (!groups.TryGetValue(name, out var group))
            groups.Add(name, group = new(name, name == Master ? null : Group(Master)));
        return group;
    }

    /// <summary>Adds a snapshot, or replaces the one with the same name.</summary>
    public void AddSnapshot(AudioSnapshot snapshot) => snapshots[snapshot.Name] = snapshot;

    /// <summary>
    /// Fades to the volumes of a snapshot. Groups that the snapshot doesn't name fade back to their own volume; so do all groups if the
    /// snapshot is unknown.
    /// </summary>
    public void FadeTo(string snapshot, float seconds)
    {
        if (!snapshots.TryGetValue(snapshot, out var found))
            found = new(snapshot, new Dictionary<string, float>());
        foreach (var name in found.Volumes.Keys)
            Group(name);
        foreach (var group in groups.Values)
            group.FadeTo(found.Volumes.GetValueOrDefault(group.Name), seconds);
    }

    public override void BeginFrame()
    {
        // Opening the device takes as long as some frames, so the first picture is shown before.
        if (!isDeviceWanted || !Engine.Module<Presenter>().HasShown)
            return;
        isDeviceWanted = false;
        device = AudioDevice.Open(mixer);
    }

    public override void EndFrame()
    {
        var seconds = Engine.Clock.UnscaledDelta;
        foreach (var group in groups.Values)
            group.Advance(seconds);
        var (ears, right) = Listener is { } listener && listener.SceneObject.IsAlive()
            ? (listener.Position, listener.Right)
            : (Vector3.Zero, Vector3.UnitX);
        foreach (var source in sources)
            source.Place(ears, right);
        if (device is null)
            PlayToNobody(seconds);
    }

    public override void Dispose()
    {
        device?.Dispose();
        base.Dispose();
    }

    /// <summary>Fills the output with what the device plays next, as pairs of left and right samples.</summary>
    internal void Mix(Span<float> output) => mixer.Mix(output);

    internal Voice? TakeVoice() => mixer.Take();

    internal void Add(AudioSource source) => sources.Add(source);

    internal void Remove(AudioSource source) => sources.Remove(source);

    private void PlayToNobody(double seconds)
    {
        if (Recorder is null)
        {
            mixer.Skip(seconds);
            return;
        }
        var played = new float[(int)Math.Round(seconds * Sound.SampleRate) * 2];
        mixer.Mix(played);
        Recorder(played);
    }
}
