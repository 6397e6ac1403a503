namespace Drelan.Kesh.Content.Puppets;

/// <summary>The basic clips of people. Weapons, tools and emotes have sets that replace some of them.</summary>
public static class HumanClips
{
    /// <summary>Speeds in metres per second for amounts of 0, 0.5, 1 (running) and 1.5 (sprinting).</summary>
    private static readonly float[] pace = [0, 1.8f, 4.5f, 6.5f];

    /// <summary>Keys of the pose with a weapon in the right hand, ready to strike. Most blows start from it.</summary>
    internal const string Guard =
        "hips 0 -.07 0  tilt 0 18 0  spine 8 6 0  head 0 -20 0  handL .25 -.45 .55  handR .10 -.35 .62 0 20 0 0  footL .06 0 .24 0 8  footR .08 0 -.20 12 34";

    internal static readonly Clip Idle = new FormulaClip("Idle", 4, Breathe) { Loops = true };

    internal static readonly Clip Move = new HumanGait("Move", pace) { Loops = true, Events = [new(0.02f, "Step"), new(0.52f, "Step")] };

    internal const string DeathKeys = """
        0    s hips 0 -.02 0
        .18  o spine -16 -14 0  head -18 0 0  hands .45 -.4 .3  hips 0 -.06 -.04
        .45  s hips 0 -.42 -.06  tilt 8 0 0  spine 30 -8 -6  head 24 0 0  hands .30 -.70 .45  footL .05 0 .10 40 8  footR .05 0 -.28 62 6
        .78  i lie 1 hips 0 -.88 .15  tilt 84 -12 0  spine 4 0 0  head -12 -40 0  handL .65 .45 .12  handR .62 -.42 .06  footL .10 0 -.02 50 20  footR .12 .08 -.05 50 20  lid 1
        .86  o hips 0 -.87 .15  spine -4 0 0
        1    s spine 4 0 0
        """;

    internal static readonly Clip Death = new KeyedClip("Die", 1.4f, DeathKeys, new ClipEvent(0.78f, "Fall"));

    public static readonly ClipSet All =
    [
        Idle,
        Move,

        new KeyedClip("FightIdle", 2.4f, $"""
            0    s {Guard}
            .5   s hips 0 -.085 0  spine 10 6 0  handL .25 -.43 .57  handR .10 -.33 .64 0 24 0 0
            """) { Loops = true },

        new KeyedClip("Hit", 0.4f, "0 s tilt -8 -8 0  spine -18 -22 8  head -20 24 0") { Loops = true },

        new KeyedClip("Dash", 0.45f, """
            0    s spine 5 0 0
            .16  o hips 0 -.20 .06  tilt 16 0 0  spine 24 8 0   head -30 0 0  handL .20 -.50 .62  handR .36 -.78 -.40 0 12 34 0  footL .03 .10 .34 -6 5  footR .04 0 -.50 62 6
            .45  s hips 0 -.13 .10  tilt 18 0 0  spine 22 12 0  handL .22 -.34 .72  handR .42 -.70 -.52  footL .03 .13 .50 -12 5  footR .04 .17 -.56 72 6
            .76  s hips 0 -.20 .06  tilt 12 0 0  spine 20 0 0   head -22 0 0  handL .20 -.70 .35  handR .34 -.78 .05  footL .03 0 .30 -8 6  footR .04 .14 -.34 50 8
            1    s hips 0 -.03 0  tilt 0 0 0  spine 0 0 0  head 0 0 0  hands .10 -.95 .12 0 0 0 0  feet .03 0 0 0 12
            """, new ClipEvent(0.05f, "Swing"), new ClipEvent(0.9f, "Step")) { Travel = new(0, 0, 8.5f) },

        new KeyedClip("Leap", 0.3f, """
            0    s hips 0 -.10 0   spine 16 0 0   head -8 0 0  hands .15 -.75 -.3
            .35  o hips 0 .06 .03  spine -6 0 0   head -5 0 0  handL .30 .05 .72  handR .36 -.30 .55  footL .04 .14 .10 10 8  footR .03 .03 -.10 50 8
            1    s hips 0 .04 0    spine 8 6 0    handL .34 -.30 .62  handR .50 -.52 -.22  footL .04 .30 .22 6 6  footR .05 .14 -.26 52 6
            """),

        new KeyedClip("Air", 0.8f, """
            0    s hips 0 .04 0    spine 8 6 0    handL .34 -.30 .62  handR .50 -.52 -.22  footL .04 .30 .22 6 6  footR .05 .14 -.26 52 6
            .5   s spine 13 4 0  handL .44 -.18 .50  handR .62 -.34 -.10  footL .05 .20 .14 10 6  footR .05 .18 -.14 40 6
            """) { Loops = true },

        new KeyedClip("Land", 0.32f, """
            0    s hips 0 .02 0   spine 10 0 0  hands .5 -.35 .4   feet .06 .04 .02 4 10
            .35  o hips 0 -.20 0  spine 24 0 0  hands .35 -.7 .3   feet .06 0 .02 0 10  head -12 0 0
            1    s hips 0 -.02 0  spine 0 0 0   hands .10 -.95 .12  feet .03 0 0 0 12  head 0 0 0
            """, new ClipEvent(0.05f, "Step"), new ClipEvent(0.1f, "Step")),

        Death,

        // The sleeper lies on one side, as on the broad bench of the first bed.
        new KeyedClip("Sleep", 5, """
            0    s lie 1 hips 0 -.88 0  tilt 0 0 -88  spine 22 0 6  head 14 0 10  lid 1  footL -.24 .26 .16 35 0  footR .0 .38 -.04 45 0  handL -.10 -.10 .60  handR -.25 .20 .62
            .5   s spine 25 0 6  head 16 0 10
            """) { Loops = true },

        new KeyedClip("Block", 1, "0 s handL -.30 -.02 .62 0 0 0 0") { Loops = true },

        .. ToolClips.ByHand,
        .. WeaponClips.Fist.Where(clip => clip.Name != "FightIdle"),
        .. EmoteClips.Hi,
        .. PetClips.All,
        .. VillageClips.All,
    ];

    /// <summary>Sleeps on the back, with the arms on the blanket.</summary>
    public static readonly ClipSet SleepOnBack = new("SleepOnBack")
    {
        ["Sleep"] = new KeyedClip("SleepOnBack", 6, """
            0    s lie 1 hips 0 -.97 0  tilt -88 0 0  spine 6 0 0  head 16 -12 0  lid 1  footL .04 0 .00 40 14  footR .04 .06 .04 30 20  handL -.22 -.48 .34  handR -.10 -.60 .30
            .5   s spine 3 0 0  handL -.22 -.48 .38  head 14 -12 0
            """) { Loops = true },
    };

    public static readonly ClipSet SleepOnSide = new("SleepOnSide") { ["Sleep"] = All["Sleep"] };

    private static void Breathe(float time, Span<float> pose)
    {
        var sine = MathF.Sin(MathF.Tau * time);
        var twice = MathF.Sin(2 * MathF.Tau * time);
        pose[Pose.HipPlace] = -0.025f * sine;
        pose[Pose.HipPlace + 1] -= 0.004f + 0.004f * twice;
        pose[Pose.HipTurn + 2] = -1.5f * sine;
        pose[Pose.Spine] = 1.5f * twice;
        pose[Pose.Spine + 2] = 2 * sine;
        pose[Pose.Head] = -1.5f * twice;
        pose[Pose.Head + 1] = -9 * MathF.Sin(MathF.Tau * time + 1);
        pose[Pose.HandL + 1] += 0.008f * twice;
        pose[Pose.HandR + 1] += 0.008f * twice;
        pose[Pose.HandL + 2] += 0.02f * sine;
        pose[Pose.HandR + 2] -= 0.02f * sine;
        pose[Pose.Lids] = time is > 0.93f and < 0.965f ? 1 : 0;
    }
}
