using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// Walking, running and sprinting as one clip. It blends the numbers of the gaits by speed, not their poses, and the length of a
/// round follows from the speed. Both keep the feet from sliding.
/// </summary>
/// <param name="pace">Speeds of a person of common size in metres per second, for amounts in steps of 0.5 from 0 on.</param>
public sealed class HumanGait(string name, params float[] pace) : Clip(name, 1)
{
    /// <summary>The gaits for a slow walk, a walk, a run and a sprint.</summary>
    private static readonly Gait[] gaits =
    [
        new(new(0.24f, 0.66f, 0.06f, 20, -16), 0.53f) { Lean = 1, Drop = 0.022f, Bob = 0.008f, ArmSwing = 10, ArmBend = 10, Twist = 3 },
        new(new(0.46f, 0.60f, 0.10f, 40, -16), 1.33f) { Lean = 4, Drop = 0.038f, Bob = 0.016f, ArmSwing = 26, ArmBend = 14, Twist = 6 },
        new(new(0.58f, 0.36f, 0.30f, 58, -16), 4.03f) { Lean = 13, Drop = 0.10f, Bob = 0.035f, ArmSwing = 44, ArmBend = 78, Twist = 9 },
        new(new(0.66f, 0.30f, 0.38f, 66, -16), 6.77f) { Lean = 22, Drop = 0.13f, Bob = 0.04f, ArmSwing = 62, ArmBend = 88, Twist = 11 },
    ];

    private const float CommonLeg = 0.8f;

    /// <summary>
    /// Returns the pace to pass to the constructor, so that a figure with this rig moves at the given speed in metres per second.
    /// </summary>
    public static float PaceFor(Rig rig, float speed) => speed * CommonLeg / rig.LegLength;

    public override float RoundsPerSecond(in ClipMoment moment)
    {
        var speed = SpeedOf(Way(moment).Length());
        return 1 / GaitFor(speed).Foot.Period(speed, CommonLeg);
    }

    public override Vector3 Velocity(in ClipMoment moment)
    {
        var way = Way(moment);
        return Maths.Normal(way) * (SpeedOf(way.Length()) * moment.Rig.LegLength / CommonLeg);
    }

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        Pose.Standing.CopyTo(pose);
        var way = Way(moment);
        var gait = GaitFor(SpeedOf(way.Length()));
        // The pace of a player who has stopped approaches 0 for seconds. Vector3.Normalize returns NaN for so short a vector.
        way = way.Length() < 1e-5f ? Vector3.UnitZ : Vector3.Normalize(way);
        var time = moment.Time;
        var cosine = MathF.Cos(MathF.Tau * time);
        // The sway of the body follows the middle of each foot's time on the ground.
        var phase = MathF.Tau * (time - gait.Foot.OnGround * 0.5f);
        var (sway, twice) = (MathF.Cos(phase), MathF.Cos(2 * phase));
        var running = Math.Clamp((0.56f - gait.Foot.OnGround) * 8, 0, 1);

        PlaceFoot(pose, Pose.FootL, -way.X, way.Z, gait.Foot.At(time));
        PlaceFoot(pose, Pose.FootR, way.X, way.Z, gait.Foot.At(time + 0.5f));
        pose[Pose.HipPlace] = (0.02f * running - 0.03f) * sway;
        pose[Pose.HipPlace + 1] = -gait.Drop + gait.Bob * twice * (1 - 2 * running);
        pose[Pose.HipTurn] = gait.Lean * 0.35f;
        pose[Pose.HipTurn + 1] = gait.Twist * cosine;
        pose[Pose.HipTurn + 2] = 3 * sway;

        pose[Pose.Spine] = gait.Lean * 0.65f + 2 * twice;
        pose[Pose.Spine + 1] = -gait.Twist * 2.1f * cosine;
        pose[Pose.Spine + 2] = -4 * sway;
        pose[Pose.Head] = -gait.Lean * 0.8f;
        pose[Pose.Head + 1] = gait.Twist * cosine;
        pose[Pose.Jaw] = 4 * MathF.Sin(2 * phase) + gait.Lean * 0.5f;
        SwingArm(pose, Pose.HandL, gait, -cosine);
        SwingArm(pose, Pose.HandR, gait, cosine);
    }

    private static Vector3 Way(in ClipMoment moment) => new(moment.Side, 0, moment.Amount);

    private static void PlaceFoot(Span<float> pose, int foot, float outwards, float forwards, (float Up, float Way, float Pitch) place)
    {
        // Feet that go sideways stand wider apart, so that they don't pass through each other.
        pose[foot] = place.Way * outwards - 0.04f + 0.12f * MathF.Abs(outwards);
        pose[foot + 1] = place.Up;
        pose[foot + 2] = place.Way * forwards;
        pose[foot + 3] = place.Pitch * forwards;
        pose[foot + 4] = 4;
    }

    private static void SwingArm(Span<float> pose, int hand, in Gait gait, float swing)
    {
        var upper = gait.ArmSwing * (swing - 0.1f) * Maths.ToRadians;
        var lower = upper + gait.ArmBend * (1 + 0.15f * swing) * Maths.ToRadians;
        pose[hand] = 0.12f;
        pose[hand + 1] = -0.52f * MathF.Cos(upper) - 0.48f * MathF.Cos(lower);
        pose[hand + 2] = 0.52f * MathF.Sin(upper) + 0.48f * MathF.Sin(lower);
        // The elbow of the front arm hangs. Otherwise the figure would seem to point at something.
        pose[hand + 3] = -18 * (1 + swing);
    }

    private static Gait GaitFor(float speed)
    {
        var i = 0;
        while (i < gaits.Length - 2 && gaits[i + 1].Speed < speed)
            i++;
        return Gait.Lerp(gaits[i], gaits[i + 1], Maths.Between(gaits[i].Speed, gaits[i + 1].Speed, speed));
    }

    private float SpeedOf(float amount)
    {
        var place = Math.Clamp(amount * 2, 0, pace.Length - 1);
        var i = Math.Min((int)place, pace.Length - 2);
        return pace[i] + (pace[i + 1] - pace[i]) * (place - i);
    }

    /// <param name="Speed">The speed that the gait is made for, in metres per second.</param>
    private readonly record struct Gait(Stride Foot, float Speed)
    {
        public float Lean { get; init; }

        public float Drop { get; init; }

        public float Bob { get; init; }

        public float ArmSwing { get; init; }

        public float ArmBend { get; init; }

        public float Twist { get; init; }

        public static Gait Lerp(in Gait a, in Gait b, float share) => new(
            Stride.Lerp(a.Foot, b.Foot, share),
            Mix(a.Speed, b.Speed, share))
        {
            Lean = Mix(a.Lean, b.Lean, share),
            Drop = Mix(a.Drop, b.Drop, share),
            Bob = Mix(a.Bob, b.Bob, share),
            ArmSwing = Mix(a.ArmSwing, b.ArmSwing, share),
            ArmBend = Mix(a.ArmBend, b.ArmBend, share),
            Twist = Mix(a.Twist, b.Twist, share),
        };

        private static float Mix(float a, float b, float share) => a + (b - a) * share;
    }
}
