using System.Numerics;

namespace Drelan.Kesh.Global.Sound;

/// <summary>A playing sound, with an audio source from the pool.</summary>
internal sealed class Playback
{
    private readonly double expireTime;
    private readonly (float Pitch, float Volume, float SpatialBlend) defaults;

    public Playback(int id, AudioSource source, RuntimeSoundInfo sound, float additionalClipLength)
    {
        (Id, Source) = (id, source);
        defaults = (source.Pitch, source.Volume, source.SpatialBlend);
        CreationTime = source.Engine.Clock.UnscaledTime;
        expireTime = CreationTime + sound.Clip.Length + additionalClipLength;
        source.Sound = sound.Clip;
        source.Time = sound.UseRandomSoundInterval ? Random.Shared.NextSingle() * sound.Clip.Length / 2 : 0;
    }

    public int Id { get; }

    public AudioSource Source { get; }

    /// <summary>When the sound started, in unscaled seconds.</summary>
    public double CreationTime { get; }

    public Transform? Target { get; set; }

    public bool IsStopped { get; set; }

    /// <summary>
    /// Whether the sound has ended and its source has returned to the pool. Whoever still refers to this object must not use the
    /// source any more.
    /// </summary>
    public bool IsRemoved { get; set; }

    public float TimeToEnd => Source.Loops ? float.PositiveInfinity : (float)Math.Max(0, expireTime - Source.Engine.Clock.UnscaledTime);

    public bool IsExpired => IsRemoved || !Source.IsAlive() || TimeToEnd <= 0;

    public void Follow()
    {
        if (Target is { } target && target.SceneObject.IsAlive())
            Source.Transform.Position = target.Position;
    }

    /// <summary>Stops the source and restores its settings, before it returns to the pool.</summary>
    public void Reset()
    {
        Source.Stop();
        Source.Sound = null;
        (Source.Pitch, Source.Volume, Source.SpatialBlend) = defaults;
    }

    public float DistanceTo(Vector3 point) => Vector3.Distance(Source.Transform.Position, point) * Source.SpatialBlend;
}
