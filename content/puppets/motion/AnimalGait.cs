using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>How an animal uses its legs.</summary>
internal enum AnimalLegs
{
    /// <summary>Walks, trots and gallops.</summary>
    Common,

    /// <summary>Pushes with both hind feet at once at every speed, like a hare.</summary>
    Hopping,

    /// <summary>Walks, trots, and flees in leaps, like a deer.</summary>
    Leaping,
}

/// <summary>
/// Walking, trotting and galloping on four legs. Like <see cref="HumanGait"/>, this clip blends the numbers of the gaits,
/// not their poses.
/// </summary>
/// <param name="speed">Speed at an amount of 1, in metres per second.</param>
internal sealed class AnimalGait(string name, float speed, AnimalLegs legs = AnimalLegs.Common) : Clip(name, 1)
{
    /// <summary>
    /// Shortest time of a round, in seconds. Legs can't go faster: a quicker animal stays longer in the air between two touches.
    /// </summary>
    private const float ShortestPeriod = 0.30f;

    private static readonly Gait[] hopping =
    [
        new(new(0.30f, 0.62f, 0.30f, 40, 0), 1.2f, 0, 0.02f, 0.42f, 0.48f)
        {
            Drop = 0.30f, Bob = 0.10f, Pitch = 10, Flex = 10, HeadBob = 3,
        },
        new(new(0.50f, 0.44f, 0.32f, 40, 0), 4.5f, 0, 0.03f, 0.44f, 0.52f)
        {
            Drop = 0.20f, Bob = 0.16f, Pitch = 14, Flex = 18, HeadBob = 5,
        },
        new(new(0.80f, 0.26f, 0.34f, 40, 0), 16, 0, 0.04f, 0.46f, 0.56f) { Drop = 0.10f, Bob = 0.26f, Pitch = 15, Flex = 30, HeadBob = 8 },
    ];

    private static readonly Gait[] walking =
    [
        new(new(0.34f, 0.64f, 0.13f, 34, 0), 1.06f, 0, 0.50f, 0.25f, 0.75f) { Drop = 0.085f, Bob = 0.010f, HeadBob = 3 },
        new(new(0.42f, 0.46f, 0.20f, 34, 0), 2.94f, 0, 0.50f, 0.50f, 1.00f) { Drop = 0.10f, Bob = 0.02f, HeadBob = 2 },
        new(new(0.66f, 0.30f, 0.26f, 34, 0), 9.56f, 0, -0.10f, 0.44f, 0.54f) { Drop = 0.13f, Bob = 0.07f, Pitch = 9, Flex = 20,
            HeadBob = 7 },
    ];

    /// <summary>The gaits of deer. In flight they are more in the air than on the ground.</summary>
    private static readonly Gait[] leaping =
    [
        .. walking[..2],
        new(new(0.74f, 0.25f, 0.42f, 34, 0), 8.4f, 0, 0.05f, 0.45f, 0.54f)
        {
            Drop = 0.05f, Bob = 0.17f, Pitch = 12, Flex = 14, HeadBob = 5,
        },
    ];

    private readonly Gait[] gaits = legs switch { AnimalLegs.Hopping => hopping, AnimalLegs.Leaping => leaping, _ => walking };

    public override float RoundsPerSecond(in ClipMoment moment) => 1 / PeriodOf(GaitFor(moment), moment);

    public override Vector3 Velocity(in ClipMoment moment) => new(0, 0, moment.Amount * speed);

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        pose.Clear();
        var gait = GaitFor(moment);
        var touch = 2 * gait.Foot.Reach * moment.Rig.LegLength / (PeriodOf(gait, moment) * MathF.Max(moment.Amount * speed, 0.05f));
        var foot = gait.Foot with { OnGround = Math.Clamp(touch, 0.1f, 0.8f) };
        var time = moment.Time;

        PlaceHind(pose, Pose.FootL, foot.At(time + gait.HindL));
        PlaceHind(pose, Pose.FootR, foot.At(time + gait.HindR));
        PlaceFront(pose, Pose.HandL, foot.At(time + gait.FrontL));
        PlaceFront(pose, Pose.HandR, foot.At(time + gait.FrontR));

        var angle = MathF.Tau * time;
        var (sine, cosine) = MathF.SinCos(angle);
        // At higher speed the back works more and the hips sway less.
        var galloping = MathF.Min(1, gait.Pitch / 9);
        var rock = MathF.Cos(angle + 0.4f);
        pose[Pose.HipPlace + 1] = -gait.Drop + gait.Bob * Maths.Lerp(MathF.Cos(2 * angle), MathF.Sin(angle + 0.4f), galloping);
        pose[Pose.HipTurn] = gait.Pitch * rock;
        pose[Pose.HipTurn + 1] = 3 * cosine * (1 - galloping);
        pose[Pose.Spine] = gait.Flex * sine - gait.Pitch * 0.6f * rock;
        pose[Pose.Spine + 1] = -3 * cosine * (1 - galloping);
        pose[Pose.Head] = gait.HeadBob * MathF.Sin(angle + 1) - gait.Pitch * 0.8f * rock;
        pose[Pose.Tail] = Maths.Lerp(4 * sine, -20 + 14 * sine, galloping);
        pose[Pose.Tail + 1] = 12 * sine * (1 - galloping);
        pose[Pose.Ears] = -28 * galloping;
    }

    private static void PlaceHind(Span<float> pose, int foot, (float Up, float Forward, float Pitch) place) =>
        (pose[foot + 1], pose[foot + 2], pose[foot + 3]) = place;

    private static void PlaceFront(Span<float> pose, int hand, (float Up, float Forward, float Pitch) place) =>
        (pose[hand + 1], pose[hand + 2], pose[hand + 4]) = place;

    private float PeriodOf(in Gait gait, in ClipMoment moment) =>
        MathF.Max(ShortestPeriod, gait.Foot.Period(moment.Amount * speed, moment.Rig.LegLength));

    private Gait GaitFor(in ClipMoment moment)
    {
        var legs = moment.Amount * speed / moment.Rig.LegLength;
        var i = legs > gaits[1].Legs ? 1 : 0;
        return Gait.Lerp(gaits[i], gaits[i + 1], Maths.Between(gaits[i].Legs, gaits[i + 1].Legs, legs));
    }

    /// <param name="Legs">The speed that the gait is made for, in leg lengths per second.</param>
    /// <param name="HindL">When the left hind foot lands, as a share of the round. The next three are for the other feet.</param>
    private readonly record struct Gait(Stride Foot, float Legs, float HindL, float HindR, float FrontL, float FrontR)
    {
        public float Drop { get; init; }

        public float Bob { get; init; }

        public float Pitch { get; init; }

        public float Flex { get; init; }

        public float HeadBob { get; init; }

        public static Gait Lerp(in Gait a, in Gait b, float share) => new(
            Stride.Lerp(a.Foot, b.Foot, share),
            Mix(a.Legs, b.Legs, share),
            Mix(a.HindL, b.HindL, share),
            Mix(a.HindR, b.HindR, share),
            Mix(a.FrontL, b.FrontL, share),
            Mix(a.FrontR, b.FrontR, share))
        {
            Drop = Mix(a.Drop, b.Drop, share),
            Bob = Mix(a.Bob, b.Bob, share),
            Pitch = Mix(a.Pitch, b.Pitch, share),
            Flex = Mix(a.Flex, b.Flex, share),
            HeadBob = Mix(a.HeadBob, b.HeadBob, share),
        };

        private static float Mix(float a, float b, float share) => a + (b - a) * share;
    }
}
