namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// The blows of fights, three for each kind of weapon. Each ends in the pose with which the next one begins, and holds it while the
/// fighter waits. Blows move only the trunk, the head and the hands, so the legs go on standing or running. The weapon reaches its target
/// within 0.2 seconds, so that a blow is seen as soon as the player wants it. The follow-through and the return take the rest of the time.
/// </summary>
public static class WeaponClips
{
    private const string Guard = HumanClips.Guard;

    public static readonly ClipSet Fist = Blows(
        "Fist",
        (0.42f, $"""
            0    s {Guard} handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0
            .20  o tilt 0 34 0    spine 4 24 0   head 0 -52 0  handR .30 -.22 .12 0 0 0 0
            .40  i tilt 4 -16 0   spine 14 -30 0  head -6 42 0  handR -.22 .02 .98 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            .67  o tilt 4 -18 0   spine 18 -32 0  head -8 44 0  handR -.20 .02 1.02 0 0 0 0
            1    s tilt 0 -6 0    spine 10 -14 0  head -4 18 0  handR -.05 -.15 .62 0 0 0 0
            """),
        (0.46f, $"""
            0    s {Guard} tilt 0 -6 0  spine 10 -14 0  head -4 18 0  handR -.05 -.15 .62 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            .17  o tilt 0 26 0    spine 4 34 0   head 0 -56 0  handR .74 -.02 .22 0 0 0 0
            .36  i tilt 4 -18 0   spine 12 -40 0  head -4 52 0  handR -.34 .06 .84 0 0 -40 0
            1    s tilt 0 -10 0   spine 10 -20 0  head -4 26 0  handR -.20 -.20 .60 0 0 0 0
            """),
        (0.6f, $"""
            0    s {Guard} tilt 0 -10 0  spine 10 -20 0  head -4 26 0  handR -.20 -.20 .60 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            .16  o tilt 10 26 0   spine 34 22 0   head -26 -44 0  handR .18 -.80 .22 0 0 0 0
            .30  i tilt -6 -12 0  spine -14 -26 0  head 8 34 0   handR -.18 .42 .80 0 0 0 0
            1    s {Guard} handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0
            """)).Carried(null, "handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0");

    /// <summary>Axes and picks: a blow from the right, one back from the left, and one from above with both hands.</summary>
    public static readonly ClipSet Axe = Blows(
        "Axe",
        (0.75f, $"""
            0    s {Guard}
            .12  o tilt 0 26 0   spine -6 28 -6  head 0 -48 0  handR .78 .40 0 0 64 0 0  handL .10 -.35 .72
            .19  i tilt 4 8 0    spine 4 12 0    head 0 -18 0  handR .55 .10 .72 0 61 125 0
            .23  l tilt 4 -6 0   spine 16 -14 3  head -4 18 0  handR -.10 -.14 .97 0 58 90 0  handL .45 -.55 -.10
            .40  o tilt 4 -16 0  spine 24 -36 6  head -6 44 0  handR -.62 -.42 .55 0 58 45 0
            1    s tilt 2 -10 0  spine 12 -22 0  head 0 26 0   handR -.62 -.36 .50 0 40 10 0
            """),
        (0.72f, $"""
            0    s {Guard} tilt 2 -10 0  spine 12 -22 0  head 0 26 0  handR -.62 -.36 .50 0 40 10 0
            .12  o tilt 0 -20 0  spine 4 -34 0  head 0 48 0   handR -.70 .10 .50 0 61 -110 0  handL .3 -.6 -.2
            .20  i tilt 0 -6 0   spine 8 -10 0  head 0 14 0   handR -.30 .02 .90 0 64 -100 0
            .25  l tilt 0 8 0    spine 10 10 0  head 0 -16 0  handR .20 -.04 .95 0 64 -40 0
            .44  o tilt 0 22 0   spine 10 30 0  head 0 -46 0  handR .85 -.08 .35 0 58 -10 0  handL .2 -.4 .6
            1    s tilt 0 18 0   spine 2 20 0   head 0 -34 0  handR .55 .05 .45 0 34 85 0
            """),
        (0.95f, $"""
            0    s {Guard} tilt 0 18 0  spine 2 20 0  head 0 -34 0  handR .55 .05 .45 0 31 85 0
            .09  o tilt -6 8 0   spine -18 8 0  head 12 -8 0  handR -.18 .80 .20 0 31 115 0  two 1
            .14  i tilt 4 2 0    spine 8 0 0    head -4 -2 0  handR -.30 .30 .88 0 46 105 0
            .17  l tilt 12 0 0   spine 36 -4 0  head -26 0 0  handR -.28 -.25 .92 0 40 35 0
            .32  o tilt 13 0 0   spine 40 -6 0  head -28 0 0  handR -.28 -.34 .88 0 52 50 0
            .47  s spine 38 -6 0
            1    s {Guard} two 0
            """)).Carried(CarryBeside);

    /// <summary>Knives and swords: quick cuts and a stab.</summary>
    public static readonly ClipSet Blade = Blows(
        "Blade",
        (0.6f, $"""
            0    s {Guard}
            .17  o tilt 0 22 0   spine 0 24 -4   head 0 -40 0  handR .66 .46 .10 0 64 0 0
            .28  i tilt 2 6 0    spine 6 6 0     head 0 -10 0  handR .40 .14 .82 0 52 105 0
            .34  l tilt 4 -6 0   spine 14 -16 2  head -2 20 0  handR -.12 -.12 .96 0 58 85 0  handL .45 -.50 .05
            .52  o tilt 4 -14 0  spine 18 -32 4  head -4 38 0  handR -.62 -.42 .58 0 58 40 0
            1    s tilt 2 -10 0  spine 12 -24 0  head 0 26 0   handR -.60 -.38 .50 0 37 20 0
            """),
        (0.56f, $"""
            0    s {Guard} tilt 2 -10 0  spine 12 -24 0  head 0 26 0  handR -.60 -.38 .50 0 37 20 0
            .14  o tilt 0 -18 0  spine 6 -32 0  head 0 44 0   handR -.70 .10 .46 0 61 -110 0
            .23  i tilt 0 -6 0   spine 8 -10 0  head 0 12 0   handR -.32 .04 .88 0 64 -110 0
            .29  l tilt 0 6 0    spine 8 10 0   head 0 -14 0  handR .18 0 .96 0 64 -45 0
            .50  o tilt 0 18 0   spine 8 28 0   head 0 -38 0  handR .82 -.04 .40 0 64 -20 0
            1    s tilt 0 16 0   spine 2 20 0   head 0 -32 0  handR .62 -.30 .30 0 31 -20 0
            """),
        (0.66f, $"""
            0    s {Guard} tilt 0 16 0  spine 2 20 0  head 0 -32 0  handR .62 -.30 .30 0 31 -20 0
            .13  o tilt 0 26 0    spine -4 26 0   head 0 -48 0   handR .72 -.30 .22 0 1 -30 0  handL .05 -.20 .85
            .19  i tilt 2 9 0     spine 5 4 0     head -4 -12 0    handR .48 -.23 .71 0 86 20 0
            .25  l tilt 6 -16 0   spine 18 -28 0  head -10 42 0  handR -.18 .02 1.0 0 31 100 0  handL .40 -.50 -.10
            .45  o handR -.20 -.02 .97 0 28 100 0
            1    s {Guard}
            """)).Carried(CarryBeside);

    /// <summary>Clubs and maces: heavy blows from above, from the side, and from above with both hands.</summary>
    public static readonly ClipSet Club = Blows(
        "Club",
        (0.85f, $"""
            0    s {Guard}
            .12  o tilt -4 18 0  spine -14 18 -6  head 8 -32 0   handR .46 .74 .10 0 64 115 0  handL .20 -.30 .70
            .19  i tilt 2 4 0    spine 6 4 0      head -2 -6 0   handR .22 .36 .86 0 55 95 0
            .23  l tilt 8 -6 0   spine 28 -10 4   head -18 14 0  handR -.08 -.30 .90 0 49 65 0  handL .45 -.55 .05
            .38  o tilt 10 -8 0  spine 38 -16 4   head -26 20 0  handR -.22 -.62 .66 0 43 55 0
            .53  s spine 36 -16 4
            1    s tilt 4 -8 0   spine 20 -20 0   head -8 24 0   handR -.50 -.42 .52 0 37 10 0
            """),
        (0.85f, $"""
            0    s {Guard} tilt 4 -8 0  spine 20 -20 0  head -8 24 0  handR -.50 -.42 .52 0 37 10 0
            .11  o tilt 0 -24 0  spine 4 -36 0  head 0 52 0    handR -.72 .16 .46 0 64 -110 0  handL .3 -.6 -.1
            .18  i tilt 0 -6 0   spine 12 -10 0  head 0 14 0   handR -.30 .04 .90 0 64 -50 0
            .22  l tilt 2 10 0   spine 14 12 0  head -2 -18 0  handR .20 -.08 .95 0 64 -20 0
            .39  o tilt 2 26 0   spine 16 34 0  head -4 -52 0  handR .86 -.20 .34 0 43 -5 0
            1    s tilt 0 18 0   spine 4 20 0   head 0 -34 0   handR .55 .10 .42 0 34 90 0
            """),
        (1.05f, $"""
            0    s {Guard} tilt 0 18 0  spine 4 20 0  head 0 -34 0  handR .55 .10 .42 0 34 90 0
            .11  o tilt -10 4 0  spine -24 4 0  head 18 -4 0  handR -.18 .84 .14 0 34 120 0  two 1
            .18  i tilt 4 0 0    spine 8 0 0    head -4 0 0   handR -.30 .32 .88 0 46 105 0
            .21  l tilt 14 0 0   spine 40 0 0   head -28 0 0  handR -.28 -.28 .90 0 40 30 0
            .33  o tilt 16 0 0   spine 50 0 0   head -36 0 0  handR -.28 -.38 .86 0 43 30 0
            .48  s spine 47 0 0
            1    s {Guard} two 0
            """)).Carried(CarryBeside);

    /// <summary>
    /// Spears: both hands hold the shaft low, with the left hand in front. The left hand lets go when the right one thrusts.
    /// </summary>
    public static readonly ClipSet Spear = Blows(
        "Spear",
        (0.6f, $"""
            0    s {Guard} {SpearStance}
            .12  o tilt 0 30 0    spine 6 22 0    head 0 -48 0   handR .55 -.52 .04 0 -11 -35 0
            .19  i tilt 2 12 0    spine 12 4 0    head -5 -14 0   handR .38 -.52 .57 0 62 20 0
            .25  l tilt 6 -14 0   spine 22 -24 0  head -12 36 0  handR -.14 -.16 .97 0 34 85 0  two 0  handL .45 -.50 -.15
            .48  o handR -.14 -.18 .95 0 34 85 0
            1    s {Guard} {SpearStance}
            """),
        (0.6f, $"""
            0    s {Guard} {SpearStance}
            .12  o tilt 0 28 0    spine -4 26 0   head 4 -50 0   handR .62 -.10 .12 0 -5 -25 0
            .19  i tilt 2 11 0    spine 5 5 0     head -1 -15 0   handR .45 .01 .64 0 110 30 0
            .25  l tilt 6 -14 0   spine 18 -26 0  head -8 38 0   handR -.12 .16 .97 0 37 140 0  two 0  handL .45 -.50 -.15
            .48  o handR -.12 .14 .95 0 31 140 0
            1    s {Guard} {SpearStance}
            """),
        (0.85f, $"""
            0    s {Guard} {SpearStance}
            .09  o tilt 0 26 0    spine 2 26 0    head 0 -48 0   handR .25 -.22 .78 0 28 120 0  two 1
            .15  i tilt 2 8 0     spine 10 6 0    head -2 -12 0  handR .34 -.18 .84 0 46 125 0
            .18  l tilt 4 -8 0    spine 14 -16 0  head -4 22 0   handR .34 -.24 .86 0 64 85 0
            .35  o tilt 4 -18 0   spine 16 -32 0  head -6 46 0   handR -.15 -.32 .82 0 64 40 0
            1    s {Guard} {SpearStance}
            """)).Carried(CarryRight, SpearStance);

    /// <summary>Bows: the right hand holds the bow upright. The left hand draws the string to the cheek and lets go.</summary>
    public static readonly ClipSet Bow = Blows(
        "Bow", [new(0.68f, "Swing"), new(0.69f, "Loose")], (0.9f, Shot), (0.8f, Shot), (0.75f, Shot)).Carried(
            CarryRight,
            "tilt 0 -34 0  spine 4 -20 0  head 0 50 0  handR .72 -.38 .40 0 0 0 0  handL -.05 -.45 .55  upright 1  footL .08 0 -.20 12 34  footR .06 0 .24 0 8");

    private const string SpearStance = "spine 8 13 0  head 0 -31 0  handR .01 -.70 .17 0 39 -30 0  two -1";

    private const string Shot = """
        0    s tilt 0 -42 0  spine 2 -24 0   head 0 62 0  handR .76 -.22 .40  handL -.10 -.20 .60  upright 1
        .24  o spine 0 -28 0  handR .80 .02 .30  handL -.66 .04 .62
        .58  o tilt 0 -44 0  spine -4 -32 0  head 0 72 0  handR .95 .06 .28  handL -.34 .26 .18
        .66  s handR .95 .05 .28
        .70  l handL .16 .22 -.10
        1    s tilt 0 -42 0  spine 2 -24 0   head 0 62 0  handR .76 -.22 .40  handL -.10 -.20 .60
        """;

    /// <summary>Turns a carried weapon outwards, so that players see it from behind.</summary>
    private static void CarryBeside(float time, Span<float> pose)
    {
        pose[Pose.HandR] += 0.14f;
        pose[Pose.HandR + 4] += 12;
        pose[Pose.HandR + 5] += 34;
    }

    internal static void CarryRight(float time, Span<float> pose)
    {
        pose[Pose.Upright] = 1;
        (pose[Pose.HandR], pose[Pose.HandR + 1]) = (0.16f, -0.62f);
        pose[Pose.HandR + 2] = 0.30f + 0.35f * pose[Pose.HandR + 2];
    }

    internal static void CarryLeft(float time, Span<float> pose)
    {
        pose[Pose.Upright + 1] = 1;
        (pose[Pose.HandL], pose[Pose.HandL + 1]) = (0.16f, -0.80f);
        pose[Pose.HandL + 2] = 0.20f + 0.35f * pose[Pose.HandL + 2];
    }

    /// <summary>Adds the clips for standing and walking with the weapon, and for waiting in a fight.</summary>
    private static ClipSet Carried(this ClipSet set, PoseFunction? carry, string stance)
    {
        set.Add(new KeyedClip("FightIdle", 2.4f, $"""
            0    s {Guard} {stance}
            .5   s hips 0 -.085 0
            """) { Loops = true });
        return carry is null ? set : set.Carried(carry);
    }

    private static ClipSet Carried(this ClipSet set, PoseFunction carry)
    {
        set.Add(new CarriedClip(HumanClips.Idle, carry));
        set.Add(new CarriedClip(HumanClips.Move, carry));
        return set;
    }

    /// <summary>The sound of a swing begins with the blow: it is loudest after 0.17 seconds, when the weapon reaches its target.</summary>
    private static ClipSet Blows(string name, params ReadOnlySpan<(float Length, string Keys)> blows) =>
        Blows(name, [new(0, "Swing")], blows);

    private static ClipSet Blows(string name, ClipEvent[] events, params ReadOnlySpan<(float Length, string Keys)> blows)
    {
        var set = new ClipSet(name);
        for (var i = 0; i < blows.Length; i++)
        {
            var (length, keys) = blows[i];
            var blow = new KeyedClip($"Attack{i}", length, keys, events);
            set.Add(blow);
            set.Add(KeyedClip.Hold($"Gap{i}", blow));
        }
        return set;
    }
}
