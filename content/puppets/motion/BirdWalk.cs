using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The waddling walk of birds. At each step the head stays behind and then catches up.</summary>
internal sealed class BirdWalk(string name, float speed, float tuck) : Clip(name, 1)
{
    private static readonly Stride foot = new(0.5f, 0.55f, 0.22f, 30, 0);

    public override float RoundsPerSecond(in ClipMoment moment) =>
        1 / MathF.Max(0.22f, foot.Period(moment.Amount * speed, moment.Rig.LegLength));

    public override Vector3 Velocity(in ClipMoment moment) => new(0, 0, moment.Amount * speed);

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        pose.Clear();
        pose[Pose.HandL] = pose[Pose.HandR] = 1;
        pose[Pose.HandL + 2] = pose[Pose.HandR + 2] = -tuck;
        (pose[Pose.FootL + 1], pose[Pose.FootL + 2], pose[Pose.FootL + 3]) = foot.At(moment.Time);
        (pose[Pose.FootR + 1], pose[Pose.FootR + 2], pose[Pose.FootR + 3]) = foot.At(moment.Time + 0.5f);
        var sway = MathF.Cos(MathF.Tau * (moment.Time - 0.27f));
        pose[Pose.HipPlace + 1] = -0.06f;
        pose[Pose.HipTurn + 2] = 7 * sway;
        pose[Pose.Head + 2] = -7 * sway;
        pose[Pose.Head] = 9 * MathF.Sin(2 * MathF.Tau * moment.Time);
    }
}
