using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Another clip whose poses are changed, for instance to hold something long in one hand.</summary>
internal sealed class CarriedClip : Clip
{
    private readonly Clip clip;
    private readonly PoseFunction carry;

    public CarriedClip(Clip clip, PoseFunction carry) : base(clip.Name, clip.Length)
    {
        (this.clip, this.carry) = (clip, carry);
        (Loops, Events, Travel) = (clip.Loops, clip.Events, clip.Travel);
    }

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        clip.Sample(moment, pose);
        carry(moment.Time, pose);
    }

    public override float RoundsPerSecond(in ClipMoment moment) => clip.RoundsPerSecond(moment);

    public override Vector3 Velocity(in ClipMoment moment) => clip.Velocity(moment);
}
