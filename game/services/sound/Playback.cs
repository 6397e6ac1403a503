using System.Numerics;

namespace Drelan.Kesh.Global.Sound;

/// <summary>One playing sound, on a source taken from the pool.</summary>
internal sealed class Playback
{
    private readonly float expireTime;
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

    /// <summary>Unscaled time.</summary>
    public float CreationTime { get; }

    public Transform? Target { get; set; }

    public bool IsStopped { get; set; }

    /// <summary>It is over and its source plays for somebody else; whoever still holds it lets go.</summary>
    public bool IsRemoved { get; set; }

    public float TimeToEnd => Source.Loops ? float.PositiveInfinity : Math.Max(0, expireTime - Source.Engine.Clock.UnscaledTime);

    public bool IsExpired => IsRemoved || !Source.IsAlive() || TimeToEnd <= 0;

    public void Follow()
    {
        if (Target is { } target && target.SceneObject.IsAlive())
            Source.Transform.Position = target.Position;
    }

    /// <summary>Gives the source back as it was taken.</summary>
    public void Reset()
    {
        Source.Stop();
        Source.Sound = null;
        (Source.Pitch, Source.Volume, Source.SpatialBlend) = defaults;
    }

    public float DistanceTo(Vector3 point) => Vector3.Distance(Source.Transform.Position, point) * Source.SpatialBlend;
}
