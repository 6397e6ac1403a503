using System.Numerics;

namespace Drelan.Engine;

/// <summary>Plays sounds from the position of its object. All settings can be changed during playback.</summary>
public sealed class AudioSource : Component
{
    private readonly List<(Playback Playback, float Volume)> oneShots = [];
    private Playback playback;
    private float startAt;
    private float pitch = 1;
    private bool loops;

    public Sound? Sound { get; set; }

    /// <summary>The name of the source's <see cref="AudioGroup"/>.</summary>
    public string Group { get; set; } = Audio.Master;

    /// <summary>The source's own volume, 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Speed and pitch: 1 plays as recorded, 2 plays an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => pitch;
        set
        {
            pitch = MathF.Max(0, value);
            if (Current is { } playing)
                playing.Rate = pitch;
        }
    }

    public bool Loops
    {
        get => loops;
        set
        {
            loops = value;
            if (Current is { } playing)
                playing.Loops = value;
        }
    }

    /// <summary>Balance between left (-1) and right (1). The direction to the source is added for sounds in the world.</summary>
    public float Pan { get; set; }

    /// <summary>How much the position in the world affects volume and balance: from 0, as for music and the interface, to 1.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Up to this distance in metres, the source is heard at full volume.</summary>
    public float NearDistance { get; set; } = 2;

    /// <summary>From this distance in metres, the source is not heard any more.</summary>
    public float FarDistance { get; set; } = 40;

    /// <summary>Whether <see cref="Sound"/> starts each time the source is enabled. Loops start anywhere in the sound.</summary>
    public bool PlaysOnEnable { get; set; }

    public bool IsPlaying => Current is not null;

    /// <summary>Position in the sound, in seconds. If set while nothing plays, the next <see cref="Play"/> starts there.</summary>
    public float Time
    {
        get => (float)(Current?.Position / Sound.SampleRate ?? startAt);
        set
        {
            value = MathF.Max(0, value);
            if (Current is { } playing)
                playing.Position = value * Sound.SampleRate;
            else
                startAt = value;
        }
    }

    private Voice? Current => playback.Playing;

    private Audio Audio => Engine.Module<Audio>();

    /// <summary>Plays <see cref="Sound"/> from its beginning, or from the <see cref="Time"/> that was set while nothing played.</summary>
    public void Play()
    {
        Current?.Stop();
        playback = default;
        if (Sound is null || !IsActive)
            return;
        playback = Start(Sound, Volume, startAt, loops);
        startAt = 0;
    }

    /// <summary>Plays a sound once, in addition to everything that already plays.</summary>
    public void PlayOnce(Sound sound, float volume = 1)
    {
        if (IsActive)
            oneShots.Add((Start(sound, volume * Volume, 0, false), volume));
    }

    public void Stop()
    {
        Current?.Stop();
        playback = default;
        startAt = 0;
        foreach (var (oneShot, _) in oneShots)
            oneShot.Playing?.Stop();
        oneShots.Clear();
    }

    protected override void OnEnabled()
    {
        Audio.Add(this);
        // Without sound, nothing has to be generated.
        if (!PlaysOnEnable || !Engine.Options.HasSound)
            return;
        // All fires of a village are loaded in the same frame. If they crackled in unison, they would sound like a single one that is far
        // too loud.
        if (loops && Sound is not null)
            startAt = new SeededRandom((uint)SceneObject.Id).Next() * Sound.Length;
        Play();
    }

    protected override void OnDisabled()
    {
        Stop();
        Audio.Remove(this);
    }

    /// <summary>Updates the volume of all playing sounds for the left and the right ear.</summary>
    internal void Place(Vector3 ears, Vector3 right)
    {
        if (Current is null && oneShots.Count == 0)
            return;
        var (left, toRight) = EarVolumes(ears, right);
        if (Current is { } playing)
            (playing.Left, playing.Right) = (left * Volume, toRight * Volume);
        for (var i = oneShots.Count - 1; i >= 0; i--)
        {
            var (oneShot, volume) = oneShots[i];
            if (oneShot.Playing is { } heard)
                (heard.Left, heard.Right) = (left * Volume * volume, toRight * Volume * volume);
            else
                oneShots.RemoveAt(i);
        }
    }

    private Playback Start(Sound sound, float volume, float from, bool loop)
    {
        if (Audio.TakeVoice() is not { } free)
            return default;
        var listener = Audio.Listener;
        var (left, right) = EarVolumes(listener?.Position ?? Vector3.Zero, listener?.Right ?? Vector3.UnitX);
        (free.Left, free.Right, free.Rate, free.Loops) = (left * volume, right * volume, pitch, loop);
        free.Start(sound.Data, from * Sound.SampleRate);
        return new(free, free.Ticket);
    }

    private (float Left, float Right) EarVolumes(Vector3 ears, Vector3 right)
    {
        var gain = Audio.Group(Group).Gain;
        var pan = Pan;
        if (SpatialBlend > 0)
        {
            var way = Transform.Position - ears;
            var distance = way.Length();
            gain *= Maths.Lerp(1, Falloff(distance), SpatialBlend);
            // A sound close to the listener is heard in both ears.
            if (distance > 0.01f)
                pan += Vector3.Dot(way / distance, right) * 0.8f * Maths.SmoothStep(0, NearDistance, distance) * SpatialBlend;
        }
        // Equal power panning, as the volume would drop in the middle otherwise.
        var angle = (Math.Clamp(pan, -1, 1) + 1) * MathF.PI / 4;
        return (gain * MathF.Cos(angle), gain * MathF.Sin(angle));
    }

    /// <summary>
    /// Returns the volume at a distance in metres. It halves with each doubling of the distance and reaches 0 at <see cref="FarDistance"/>.
    /// </summary>
    private float Falloff(float distance)
    {
        if (distance <= NearDistance)
            return 1;
        return distance >= FarDistance ? 0 : NearDistance / distance * (1 - Maths.SmoothStep(NearDistance, FarDistance, distance));
    }
}
