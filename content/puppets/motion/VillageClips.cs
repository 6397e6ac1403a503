namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of villagers for their day, and for talks with players.</summary>
public static class VillageClips
{
    private const string Sitting = "hips 0 -.52 -.10  tilt -4 0 0  feet .08 0 .42 0 12";

    private static readonly KeyedClip greet = new("Greet", 2.2f, """
        0    s hips 0 -.015 0
        .20  s handR -.55 -.15 .40 0 -20 0 0  head 8 0 0
        .48  s tilt 38 0 0  spine 58 0 0  head 14 0 0  hips 0 -.06 -.16  handR .30 -.55 .80 0 -10 0 0
        .62  s tilt 39 0 0
        1    s tilt 0 0 0  spine 0 0 0  head 0 0 0  hips 0 -.015 0  handR .10 -.95 .12 0 0 0 0
        """);

    public static readonly ClipSet All =
    [
        greet,
        Looping("Listening", 3.6f, """
            0    s hips .02 -.02 0  spine 5 0 2   head 4 0 7    handL -.30 -.55 .36 0 0 0 0  handR -.26 -.48 .38 0 0 0 0
            .20  s head 14 0 7
            .32  s head 2 0 7
            .60  s hips -.02 -.02 0  spine 4 0 -2  head 4 -6 -4
            .78  s head 13 -4 -4
            .90  s head 3 -2 0
            """),
        Looping("Waiting", 5, """
            0    s hips .04 -.02 0  tilt 0 0 3   spine 0 0 -5  head 0 -24 0  hands .24 -.64 -.04 0 40 0 0
            .30  s head -4 20 0   spine 0 8 -5
            .45  s head 6 24 4
            .60  s hips -.04 -.02 0  tilt 0 0 -3  spine 0 -4 5  head 0 10 0
            .85  s head -2 -20 0
            """),
        Looping("InVillage", 5, """
            0    s hips .02 -.02 0  spine 0 0 -2  head -4 -16 0  handL .12 -.92 .14  handR -.22 -.46 .40 0 -20 0 0
            .35  s head 0 18 0    spine 0 6 2
            .65  s hips -.02 -.02 0  head 6 8 4  handR -.18 -.52 .42 0 -20 0 0
            """),
        Looping("AtWork", 1.6f, """
            0    s spine 18 0 0  head 14 0 0  handL .02 -.55 .55  handR -.10 -.42 .70 0 -40 0 0  hips 0 -.04 -.04
            .25  s handR -.34 -.42 .62 0 -40 0 0
            .50  s handR -.24 -.42 .48 0 -40 0 0  spine 20 3 0
            .75  s handR .02 -.42 .56 0 -40 0 0
            """),
    ];

    /// <summary>
    /// Gestures of a villager while the dialog writes out his phrase. They replace the clip "Listening", which shows while the player
    /// chooses an answer.
    /// </summary>
    public static readonly ClipSet Talking = new("Talking")
    {
        ["Listening"] = Looping("Talk", 4.4f, """
            0    s hips .03 -.02 0  spine 4 6 0   head 2 -6 4   handR .16 -.36 .56 0 -20 0 50  handL -.10 -.60 .34
            .10  o handR .34 -.16 .56 0 -10 0 70  head -4 -4 4
            .20  s handR .16 -.30 .60 0 -20 0 40  head 6 -6 2
            .32  o handR .46 -.20 .46 0 -10 0 76  spine 2 -6 0  head -2 8 -4
            .46  s hips -.03 -.02 0  handR .10 -.52 .42 0 -20 0 20  handL .30 -.20 .52 0 -10 0 70  head 6 10 -4
            .58  o handL .16 -.34 .56 0 -20 0 40  head -2 4 0
            .70  s hands .42 -.18 .46 0 -10 0 76  spine -2 0 0  head -8 0 6
            .82  s hands .26 -.34 .52 0 -20 0 50  head 8 0 0
            """),
    };

    public static readonly ClipSet TalkingWithStaff = new("TalkingWithStaff")
    {
        ["Listening"] = new CarriedClip(Talking.Find("Listening")!, WeaponClips.CarryRight),
    };

    public static readonly ClipSet TalkingWithBow = new("TalkingWithBow")
    {
        ["Listening"] = new CarriedClip(Talking.Find("Listening")!, WeaponClips.CarryLeft),
    };

    /// <summary>Holds both palms to a fire and rubs them now and then.</summary>
    public static readonly ClipSet Warming = new("Warming")
    {
        ["InVillage"] = Looping("Warm", 5, """
            0    s hips 0 -.04 -.03  spine 14 0 2   head 8 -8 0   hands .06 -.26 .72 0 -70 0 0  footL .05 0 .10 0 12
            .30  s hips .02 -.04 -.03  spine 16 0 -2  head 10 12 0  hands .10 -.22 .74 0 -74 0 0
            .52  s hands -.26 -.30 .52 0 -60 0 0  head 14 0 0
            .60  s handR -.20 -.26 .54 0 -60 0 0  handL -.30 -.34 .50 0 -60 0 0
            .68  s handR -.30 -.34 .50 0 -60 0 0  handL -.20 -.26 .54 0 -60 0 0
            .76  s handR -.20 -.26 .54 0 -60 0 0  handL -.30 -.34 .50 0 -60 0 0
            """),
    };

    /// <summary>For figures that sit at a table or on a throne.</summary>
    public static readonly ClipSet Seated = new("Seated")
    {
        ["Idle"] = Looping("Sit", 5, $"""
            0    s {Sitting}  spine 6 0 0  head 2 -8 0  handL .06 -.50 .55  handR .06 -.50 .55
            .5   s spine 9 0 0  head 6 12 0  handR .04 -.44 .60
            """),
        ["Listening"] = Looping("SitAndListen", 3.2f, $"""
            0    s {Sitting}  spine 14 0 0  head 0 0 6  handL .02 -.46 .58  handR -.26 -.12 .46 0 -80 0 0
            .3   s head 10 0 6
            .5   s head -2 0 4  spine 16 0 0
            """),
    };

    /// <summary>For figures that sit and keep a staff beside them.</summary>
    public static readonly ClipSet SeatedWithStaff = new("SeatedWithStaff")
    {
        ["Idle"] = new CarriedClip(Seated.Find("Idle")!, KeepBeside),
        ["Listening"] = new CarriedClip(Seated.Find("Listening")!, KeepBeside),
    };

    /// <summary>Rises on the toes and yawns.</summary>
    public static readonly ClipSet Stretching = WhileWaiting("Stretching", Looping("Stretch", 4.6f, """
        0    s hips .02 -.02 0  spine 0 0 0    head -2 -6 0   hands .12 -.90 .14
        .20  s hips 0 -.04 0    spine 8 0 0    head 10 0 0    hands -.06 -.24 .50 0 -20 0 0
        .42  o hips 0 0 0       spine -12 0 4  head -16 0 4   hands .36 .84 .04 0 0 0 0
        .60  s spine -13 0 -4   head -16 0 -4  hands .46 .76 0
        .82  s hips 0 -.02 0    spine 4 0 0    head 4 0 0     hands .16 -.90 .14
        """));

    /// <summary>Shades the eyes and looks who is coming.</summary>
    public static readonly ClipSet Peering = WhileWaiting("Peering", Looping("Peer", 5, """
        0    s hips .02 -.02 0   spine 0 0 -2   head -2 -10 0  hands .12 -.90 .14
        .18  s hips .02 -.02 .03 spine 6 -10 0  head -6 -24 0  handL -.24 .62 .32 0 -50 0 0
        .42  s head -6 -30 4
        .66  s hips -.02 -.02 .03  spine 6 12 0  head -6 28 -4
        .84  s hips 0 -.02 0     spine 0 0 0    head 2 0 0     handL .12 -.90 .14 0 0 0 0
        """));

    /// <summary>Straightens up from work and wipes the brow.</summary>
    public static readonly ClipSet Wiping = new("Wiping")
    {
        ["AtWork"] = Looping("Wipe", 3.6f, """
            0    s hips 0 -.03 -.02  spine 10 0 0  head 8 0 0    handL .14 -.70 .34  handR .10 -.60 .44
            .24  o hips 0 -.01 -.05  spine -5 4 0  head -4 8 4   handL -.36 .60 .28 0 -40 0 0
            .42  s head -4 -6 -2     handL -.10 .64 .28
            .56  s head -4 6 2       handL -.34 .60 .28
            .80  s spine 6 0 0       head 6 0 0    handL .14 -.80 .26 0 0 0 0
            """),
    };

    /// <summary>Stands and walks with a staff upright in the right hand.</summary>
    public static readonly ClipSet WithStaff = Carrying("WithStaff", WeaponClips.CarryRight);

    /// <summary>Talks with a staff in the right hand, for figures with a large belly.</summary>
    public static readonly ClipSet StoutTalking = Stout("StoutTalking", TalkingWithStaff);

    /// <summary>Listens with a staff in the right hand, for figures with a large belly.</summary>
    public static readonly ClipSet StoutListening = Stout("StoutListening", WithStaff);

    /// <summary>Stands and walks with a bow in the left hand.</summary>
    public static readonly ClipSet WithBow = Carrying("WithBow", WeaponClips.CarryLeft);

    /// <summary>Holds the staff upright on the ground, an arm's length from the face.</summary>
    private static void KeepBeside(float time, Span<float> pose)
    {
        pose[Pose.Upright] = 1;
        (pose[Pose.HandR], pose[Pose.HandR + 1], pose[Pose.HandR + 2], pose[Pose.HandR + 3], pose[Pose.HandR + 4]) =
            (0.50f, -0.42f, 0.34f, 0, 0);
    }

    private static ClipSet WhileWaiting(string name, Clip clip) => new(name) { ["InVillage"] = clip, ["Waiting"] = clip };

    private static ClipSet Carrying(string name, PoseFunction carry)
    {
        var set = new ClipSet(name);
        foreach (var clip in (Clip[])[HumanClips.Idle, HumanClips.Move, .. All.Where(clip => clip.Name != "AtWork")])
            set.Add(new CarriedClip(clip, carry));
        return set;
    }

    /// <summary>Returns the clip of a dialog with the left arm beside a large belly, in which it would vanish otherwise.</summary>
    private static ClipSet Stout(string name, ClipSet slim) => new(name)
    {
        ["Listening"] = new CarriedClip(slim.Find("Listening")!, static (_, pose) =>
        {
            pose[Pose.HandL] = MathF.Max(pose[Pose.HandL], -0.1f);
            pose[Pose.HandL + 2] = MathF.Max(pose[Pose.HandL + 2], 0.74f);
        }),
    };

    private static KeyedClip Looping(string name, float length, string keys) => new(name, length, keys) { Loops = true };
}
