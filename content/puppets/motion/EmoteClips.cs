namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// Emotes that players show each other. Each set replaces the clip of the state "Emote". Emotes that repeat end when the
/// player walks.
/// </summary>
public static class EmoteClips
{
    private const string Rest = "hips 0 -.015 0  tilt 0 0 0  spine 0 0 0  head 0 0 0  hands .10 -.95 .12 0 0 0 0  feet .03 0 0 0 12 0";

    public static readonly ClipSet Hi = Keyed("Hi", 1.8f, $"""
        0    s {Rest}
        .18  o handR .50 .55 .30 0 0 0 -10  spine 0 0 -5  head 0 8 -6
        .32  s handR .72 .50 .28 0 0 0 22
        .46  s handR .38 .60 .30 0 0 0 -22
        .60  s handR .72 .50 .28 0 0 0 22
        .74  s handR .40 .60 .30 0 0 0 -20
        1    s {Rest}
        """);

    public static readonly ClipSet Yes = Keyed("Yes", 1.5f, $"""
        0    s {Rest}
        .16  s head 24 0 0   spine 5 0 0  handR .10 -.50 .55 0 -30 0 60
        .32  s head -8 0 0
        .48  s head 22 0 0
        .64  s head -6 0 0
        .80  s head 16 0 0   handR .10 -.48 .55 0 -30 0 60
        1    s {Rest}
        """);

    public static readonly ClipSet No = Keyed("No", 1.6f, $"""
        0    s {Rest}
        .16  s head 4 30 0    handR .30 -.20 .55 0 -70 0 0   handL .30 -.20 .55 0 -70 0 0
        .34  s head 4 -30 0   hands -.10 -.22 .62 0 -70 0 0
        .52  s head 4 28 0    hands .40 -.20 .50 0 -70 0 0
        .70  s head 4 -22 0   hands -.06 -.24 .60 0 -70 0 0
        1    s {Rest}
        """);

    public static readonly ClipSet PointFinger = Keyed("PointFinger", 2, $"""
        0    s {Rest}
        .14  o spine -4 14 0  handR .30 -.10 .30 0 -30 0 0
        .26  b spine 6 -12 0  head -2 10 0  handR -.02 .02 1 0 0 0 0  handL .28 -.55 -.10  footR .04 0 .20 0 8
        .72  s spine 7 -12 0  handR -.02 .04 1 0 0 0 0
        1    s {Rest}
        """);

    public static readonly ClipSet Laugh = Formula("Laugh", 0.44f, (time, pose) =>
    {
        var shake = MathF.Sin(MathF.Tau * time);
        pose[Pose.HipPlace + 1] = -0.06f + 0.012f * shake;
        pose[Pose.Spine] = -10 + 5 * shake;
        pose[Pose.Head] = -16 + 6 * shake;
        pose[Pose.Jaw] = 10 + 8 * shake;
        Hands(pose, -0.10f, -0.62f + 0.015f * shake, 0.40f);
        Wrists(pose, -30);
    });

    public static readonly ClipSet Admiration = Keyed("Admiration", 2.4f, $"""
        0    s {Rest}
        .20  s head -10 0 8   spine -6 0 0  hands -.26 -.26 .42 0 -70 0 0
        .50  s head -12 0 -8  spine -8 0 0  hands -.26 -.22 .42 0 -70 0 0
        .68  o head -16 0 0   spine -12 0 0  hands .62 .12 .52 0 -20 0 0
        .84  s hands .66 .16 .50 0 -20 0 0
        1    s {Rest}
        """);

    public static readonly ClipSet Kick = Keyed("Kick", 1, $"""
        0    s {Rest}
        .26  o hips -.03 -.05 -.02  tilt 8 10 0  spine 10 -14 0  footR .04 .16 -.42 50 6  hands .34 -.55 .25
        .44  i hips -.03 -.02 .04   tilt -14 -6 0  spine -8 10 0  head 12 0 0  footR .00 .62 .78 -10 4  handL .50 -.40 .30  handR .40 -.60 -.35
        .56  o footR .00 .58 .74 -10 4
        .78  s footR .03 .10 .10 0 8  tilt 0 0 0
        1    s {Rest}
        """, new ClipEvent(0.38f, "Swing"));

    public static readonly ClipSet Talk = Looping("Talk", 3.2f, """
        0    s hands .06 -.55 .42 0 -20 0 30   head 0 6 0   spine 3 0 0
        .18  s handR .30 -.30 .60 0 -30 0 60   head 6 -4 2  jaw 6
        .34  s handR .05 -.52 .50 0 -20 0 30   handL .28 -.34 .58 0 -30 0 60  head -2 -8 0
        .50  s hands .34 -.28 .55 0 -30 0 70   head 4 4 -3  spine 5 0 0
        .68  s hands .02 -.50 .48 0 -20 0 30   head 8 0 0
        .84  s handL .22 -.42 .52 0 -20 0 50   head -2 10 0
        """);

    public static readonly ClipSet GuitarPlaying = Looping("GuitarPlaying", 1, """
        0    s handL .42 -.18 .60 0 -30 0 40  handR -.18 -.48 .42 0 -60 0 0  spine 6 10 -4  head 10 -16 0
        .25  s handR -.16 -.64 .42 0 -60 0 0  hips 0 -.03 0
        .50  s handL .36 -.22 .56 0 -30 0 40  handR -.18 -.48 .42 0 -60 0 0  spine 6 6 4  head 6 -10 6  hips 0 -.015 0
        .75  s handR -.16 -.64 .42 0 -60 0 0  hips 0 -.03 0
        """);

    public static readonly ClipSet HandRasing = Keyed("HandRasing", 2, $"""
        0    s {Rest}
        .22  b handR .14 .96 .10 0 0 0 0  spine 0 0 -6  head -8 8 0  hips 0 0 0
        .76  s handR .18 .95 .12 0 0 0 0  spine 0 0 -7
        1    s {Rest}
        """);

    public static readonly ClipSet Regret = Keyed("Regret", 2.6f, $"""
        0    s {Rest}
        .22  s hips 0 -.05 0  spine 16 0 0  head 24 -10 0  handR -.24 .16 .42 0 -60 0 0
        .40  s head 24 12 0
        .56  s head 26 -10 0  spine 18 0 0
        .76  s head 28 4 0    handR .10 -.90 .16 0 0 0 0
        1    s {Rest}
        """);

    public static readonly ClipSet Thinking = Looping("Thinking", 4, """
        0    s handR -.30 -.05 .44 0 -90 0 0  handL -.46 -.50 .40 0 0 0 0  head 10 -8 8  spine 4 0 0  hips .02 -.02 0
        .35  s head -10 14 6   handR -.28 -.03 .45 0 -90 0 0
        .65  s head -8 -12 4   spine 2 0 0
        .85  s head 12 0 8
        """);

    /// <summary>Squats with folded arms and throws out the legs in turn.</summary>
    public static readonly ClipSet Dance1 = Formula("Dance1", 0.9f, (time, pose) =>
    {
        var way = MathF.Cos(MathF.Tau * time);
        var kick = MathF.Abs(way) * MathF.Abs(way) * (3 - 2 * MathF.Abs(way));
        var (kicking, standing) = way > 0 ? (Pose.FootR, Pose.FootL) : (Pose.FootL, Pose.FootR);
        pose[Pose.HipPlace + 1] = -0.47f + 0.10f * (1 - kick);
        pose[Pose.HipPlace + 2] = -0.05f;
        pose[Pose.HipTurn] = -6;
        pose[Pose.Spine] = 12;
        pose[Pose.Head] = -8;
        pose[Pose.Head + 2] = 7 * way;
        (pose[kicking], pose[kicking + 1], pose[kicking + 2], pose[kicking + 3]) = (0.07f, 0.16f * kick, 0.16f + 0.46f * kick, -34 * kick);
        (pose[standing], pose[standing + 2], pose[standing + 3]) = (0.07f, 0.14f - 0.05f * kick, 20);
        pose[standing + 5] = pose[kicking + 5] = 24;
        Hands(pose, -0.52f, -0.28f, 0.50f);
        pose[Pose.HandL + 1] += 0.09f;
    });

    /// <summary>Steps from side to side with raised arms.</summary>
    public static readonly ClipSet Dance2 = Formula("Dance2", 1.2f, (time, pose) =>
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * time);
        var twice = MathF.Cos(2 * MathF.Tau * time);
        pose[Pose.HipPlace] = 0.10f * sine;
        pose[Pose.HipPlace + 1] = -0.05f + 0.03f * twice;
        pose[Pose.HipTurn + 2] = -6 * sine;
        pose[Pose.Spine + 2] = 10 * sine;
        pose[Pose.Head + 2] = -8 * sine;
        pose[Pose.FootL] = 0.10f + 0.06f * MathF.Max(0, -sine);
        pose[Pose.FootR] = 0.10f + 0.06f * MathF.Max(0, sine);
        pose[Pose.FootL + 1] = 0.12f * MathF.Max(0, cosine);
        pose[Pose.FootR + 1] = 0.12f * MathF.Max(0, -cosine);
        Hands(pose, 0.55f, 0.55f, 0.25f);
        pose[Pose.HandL + 1] += 0.14f * sine;
        pose[Pose.HandR + 1] -= 0.14f * sine;
        pose[Pose.HandL + 6] = pose[Pose.HandR + 6] = 20 * twice;
    });

    /// <summary>Whirls on the spot.</summary>
    public static readonly ClipSet Dance3 = Formula("Dance3", 1.6f, (time, pose) =>
    {
        var hop = MathF.Abs(MathF.Sin(2 * MathF.Tau * time));
        pose[Pose.FollowBody] = 1;
        pose[Pose.HipTurn + 1] = 360 * time;
        pose[Pose.HipPlace + 1] = 0.02f + 0.05f * hop;
        pose[Pose.FootL + 1] = 0.16f * MathF.Max(0, MathF.Sin(2 * MathF.Tau * time));
        pose[Pose.FootR + 1] = 0.16f * MathF.Max(0, -MathF.Sin(2 * MathF.Tau * time));
        pose[Pose.Head + 2] = 8;
        Hands(pose, 0.88f, 0.10f, 0.10f);
        pose[Pose.HandR + 1] = 0.72f;
        pose[Pose.HandR] = 0.45f;
    });

    /// <summary>Stamps and claps.</summary>
    public static readonly ClipSet Dance4 = Looping("Dance4", 1.1f, """
        0    s hands -.30 .02 .60 0 -60 0 0  footL .05 .16 .08 20 8  hips .05 -.05 0  head 0 -10 6  spine 4 -8 0
        .20  i hands .42 -.06 .46 0 -50 0 0  footL .05 0 .04 0 8     hips 0 -.09 0
        .50  s hands -.30 .10 .58 0 -60 0 0  footL .05 0 .04 0 8  footR .05 .16 .08 20 8  hips -.05 -.05 0  head 0 10 -6  spine 4 8 0
        .70  i hands .42 -.06 .46 0 -50 0 0  footR .05 0 .04 0 8     hips 0 -.09 0
        """, new ClipEvent(0.02f, "Clap"), new ClipEvent(0.52f, "Clap"), new ClipEvent(0.2f, "Step"), new ClipEvent(0.7f, "Step"));

    /// <summary>Lifts the knees high, with the hands on the hips.</summary>
    public static readonly ClipSet Dance5 = Formula("Dance5", 0.8f, (time, pose) =>
    {
        var way = MathF.Sin(MathF.Tau * time);
        pose[Pose.HipPlace + 1] = -0.02f + 0.04f * MathF.Abs(way);
        pose[Pose.HipTurn + 1] = 10 * way;
        pose[Pose.Spine + 1] = -16 * way;
        pose[Pose.Head + 2] = 8 * way;
        foreach (var (foot, lift) in (ReadOnlySpan<(int, float)>)[(Pose.FootL, MathF.Max(0, way)), (Pose.FootR, MathF.Max(0, -way))])
            (pose[foot + 1], pose[foot + 2], pose[foot + 3]) = (0.42f * lift, 0.24f * lift, 40 * lift);
        Hands(pose, 0.20f, -0.72f, -0.05f);
        Wrists(pose, 40);
    });

    private static ClipSet Keyed(string name, float length, string keys, params ClipEvent[] events) =>
        new(name) { ["Emote"] = new KeyedClip(name, length, keys, events) };

    private static ClipSet Looping(string name, float length, string keys, params ClipEvent[] events) =>
        new(name) { ["Emote"] = new KeyedClip(name, length, keys, events) { Loops = true } };

    private static ClipSet Formula(string name, float length, PoseFunction formula) =>
        new(name) { ["Emote"] = new FormulaClip(name, length, formula) { Loops = true,
            Events = [new(0.02f, "Step"), new(0.52f, "Step")] } };

    private static void Hands(Span<float> pose, float outwards, float up, float forward)
    {
        foreach (var hand in (ReadOnlySpan<int>)[Pose.HandL, Pose.HandR])
            (pose[hand], pose[hand + 1], pose[hand + 2]) = (outwards, up, forward);
    }

    private static void Wrists(Span<float> pose, float pitch) => pose[Pose.HandL + 4] = pose[Pose.HandR + 4] = pitch;
}
