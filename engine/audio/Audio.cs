using System.Numerics;

namespace Drelan.Engine;

/// <summary>Everything that is heard in one game.</summary>
public sealed class Audio(GameEngine engine) : EngineModule(engine)
{
    public const string Master = "Master";

    private readonly Mixer mixer = new();
    private readonly List<AudioSource> sources = [];
    private readonly Dictionary<string, AudioGroup> groups = [];
    private readonly Dictionary<string, AudioSnapshot> snapshots = [];
    private AudioDevice? device;

    /// <summary>Whose ears hear the sounds of the world; none hears them from the middle of the world.</summary>
    public Transform? Listener { get; set; }

    /// <summary>In a game without a sound device, is given what one would play: pairs of left and right, at the end of each frame.</summary>
    public Action<ReadOnlySpan<float>>? Recorder { get; set; }

    /// <summary>Everything stands still in the middle of its sound.</summary>
    internal bool IsPaused
    {
        set => device?.Pause(value);
    }

    public override void Added()
    {
        if (Engine.Options is { Headless: false, HasSound: true })
            device = AudioDevice.Open(mixer);
    }

    /// <summary>The group of that name, made below the master when it is new.</summary>
    public AudioGroup Group(string name)
    {
        if (!groups.TryGetValue(name, out var group))
            groups.Add(name, group = new(name, name == Master ? null : Group(Master)));
        return group;
    }

    /// <summary>The snapshot of that name becomes known; one of the same name is replaced.</summary>
    public void AddSnapshot(AudioSnapshot snapshot) => snapshots[snapshot.Name] = snapshot;

    /// <summary>Fades to the volumes of a snapshot, and to the groups' own where it names none.</summary>
    public void FadeTo(string snapshot, float seconds)
    {
        if (!snapshots.TryGetValue(snapshot, out var found))
            found = new(snapshot, new Dictionary<string, float>());
        foreach (var name in found.Volumes.Keys)
            Group(name);
        foreach (var group in groups.Values)
            group.FadeTo(found.Volumes.GetValueOrDefault(group.Name), seconds);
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

    /// <summary>What the device would play next, as pairs of left and right.</summary>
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
