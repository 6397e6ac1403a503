namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of four-legged animals. Their hands are the front feet, so "hands 0 0 0" puts these on the ground.</summary>
public static class AnimalClips
{
    internal const string Stand =
        "hands 0 0 0 0 0 0 0  feet 0 0 0 0 0 0  hips 0 -.08 0  tilt 0 0 0  spine 0 0 0  head 0 0 0  jaw 0  ear 0  tail 0 0 0";

    /// <summary>Keys of a pose whose head reaches the ground.</summary>
    private const string HeadDown = "hips 0 -.10 0  tilt 4 0 0  spine 14 0 0  head 62 0 0  handL 0 0 .16  handR 0 0 -.04";

    public static readonly ClipSet Graze = Action("Graze", 4.5f, $"""
        0    s {Stand}
        .14  s {HeadDown}
        .30  s head 66 8 0  jaw 12
        .38  s head 60 6 0  jaw 0
        .48  s head 66 -8 0  jaw 12
        .58  s head 60 -6 0  jaw 0
        .70  s head 66 4 0  jaw 12
        .82  s head 58 0 0  jaw 0
        1    s {Stand}
        """);

    public static readonly ClipSet LookRound = Action("LookRound", 3.4f, $"""
        0    s {Stand}
        .16  o head -18 30 0  spine -4 6 0  ear 10
        .42  s head -16 34 0  ear -12
        .58  s head -18 -34 0  spine -4 -6 0  ear 10
        .84  s head -14 -30 0  ear -6
        1    s {Stand}
        """);

    /// <summary>Sniffs along the ground.</summary>
    public static readonly ClipSet Sniff = Action("Sniff", 3, $"""
        0    s {Stand}
        .18  s {HeadDown} tail -10 12 0
        .34  s head 56 16 0  tail -10 -12 0
        .48  s head 60 -14 0  tail -10 12 0
        .62  s head 55 12 0  tail -10 -12 0
        .80  s head 58 -6 0
        1    s {Stand}
        """);

    /// <summary>Raises head and tail at a noise, and stamps with a forefoot to warn the others.</summary>
    public static readonly ClipSet Stamp = Action("Stamp", 2.6f, $"""
        0    s {Stand}
        .10  o hips 0 -.04 0  tilt -4 0 0  spine -8 0 0  head -22 8 0  ear 14  tail 50 0 0
        .30  s head -22 -14 0
        .40  o handR 0 .34 .18
        .45  i handR 0 0 .04
        .56  o handR 0 .34 .18
        .61  i handR 0 0 .04
        .86  s head -20 10 0  ear -6
        1    s {Stand}
        """);

    public static readonly ClipSet Howl = Action("Howl", 4, $"""
        0    s {Stand}
        .20  s hips 0 -.42 -.16  tilt -26 0 0  spine -8 0 0  head -34 0 0  feet 0 0 .10  tail 20 0 0  ear -30
        .34  s head -56 0 0  jaw 26
        .70  s head -58 4 0  jaw 30
        .82  s head -30 0 0  jaw 0
        1    s {Stand}
        """);

    /// <param name="speed">Speed of the fastest run, in metres per second.</param>
    internal static ClipSet For(float speed, AnimalLegs legs = AnimalLegs.Common) =>
    [
        new FormulaClip("Idle", 3, Breathe) { Loops = true, FromZero = true },
        new AnimalGait("Move", speed, legs) { Loops = true, Events = [new(0.02f, "Step"), new(0.5f, "Step")] },
        new KeyedClip("Dead", 1.2f, $"""
            0    s {Stand}
            .30  o hips -.05 -.34 0  tilt -6 0 -10  spine 12 -8 0  head 18 0 0  hands .12 0 .10
            .70  i lie 1  hips -.30 -1.0 0  tilt 0 0 -88  spine 4 0 0  head 4 0 -4  feet 0 .10 .18  hands 0 .10 .16  ear -30
            .80  o hips -.30 -.84 0  tilt 0 0 -84
            1    s hips -.30 -1.0 0  tilt 0 0 -88
            """, new ClipEvent(0.7f, "Fall")) { StraightHands = true },
        new KeyedClip("Hit", 0.4f, $"0 s {Stand} hips 0 -.30 -.34  tilt -6 0 6  spine -8 16 0  head -20 -26 16  ear -45  jaw 22")
        {
            Loops = true, StraightHands = true,
        },
        .. LookRound,
        .. BeastAttacks.Bite,
    ];

    private static ClipSet Action(string name, float length, string keys) =>
        new(name) { ["IdleAction"] = new KeyedClip("IdleAction", length, keys) { StraightHands = true } };

    private static void Breathe(float time, Span<float> pose)
    {
        var sine = MathF.Sin(MathF.Tau * time);
        pose[Pose.HipPlace + 1] = -0.075f + 0.004f * sine;
        pose[Pose.Spine] = 0.8f * sine;
        pose[Pose.Head] = 2 * sine;
        pose[Pose.Head + 1] = -12 * MathF.Sin(MathF.Tau * time + 1);
        pose[Pose.Tail + 1] = 14 * MathF.Sin(2 * MathF.Tau * time);
        pose[Pose.Ears] = time > 0.8f ? -14 * MathF.Sin((time - 0.8f) * 5 * MathF.PI) : 0;
        pose[Pose.FootL + 2] = -0.10f;
        pose[Pose.FootR + 2] = 0.02f;
        pose[Pose.HandL + 2] = 0.03f;
        pose[Pose.HandR + 2] = -0.03f;
    }
}
