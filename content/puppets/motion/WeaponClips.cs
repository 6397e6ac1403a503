namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// Three blows for each kind of weapon. Each ends where the next begins, so a combo flows; the pose it ends in is held while
/// the fighter waits for the next. Only the trunk, the head and the hands are used: legs go on standing or running.
/// </summary>
public static class WeaponClips
{
    private const string Guard = HumanClips.Guard;

    public static readonly ClipSet Fist = Blows(
        "Fist",
        (0.42f, $"""
            0    s {Guard} handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0
            .30  o tilt 0 34 0    spine 4 24 0   head 0 -52 0  handR .30 -.22 .12 0 0 0 0
            .55  i tilt 4 -16 0   spine 14 -30 0  head -6 42 0  handR -.22 .02 .98 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            1    s tilt 0 -6 0    spine 10 -14 0  head -4 18 0  handR -.05 -.15 .62 0 0 0 0
            """),
        (0.46f, $"""
            0    s {Guard} tilt 0 -6 0  spine 10 -14 0  head -4 18 0  handR -.05 -.15 .62 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            .32  o tilt 0 26 0    spine 4 34 0   head 0 -56 0  handR .74 -.02 .22 0 0 0 0
            .58  i tilt 4 -18 0   spine 12 -40 0  head -4 52 0  handR -.34 .06 .84 0 0 -40 0
            1    s tilt 0 -10 0   spine 10 -20 0  head -4 26 0  handR -.20 -.20 .60 0 0 0 0
            """),
        (0.6f, $"""
            0    s {Guard} tilt 0 -10 0  spine 10 -20 0  head -4 26 0  handR -.20 -.20 .60 0 0 0 0  handL .20 -.25 .25 0 0 0 0
            .35  o tilt 10 26 0   spine 34 22 0   head -26 -44 0  handR .18 -.80 .22 0 0 0 0
            .58  i tilt -6 -12 0  spine -14 -26 0  head 8 34 0   handR -.18 .42 .80 0 0 0 0
            1    s {Guard} handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0
            """)).Carried(null, "handR .16 -.20 .38 0 0 0 0  handL .10 -.14 .52 0 0 0 0");

    /// <summary>Axes and picks: across from the right, back from the left, then down with both hands.</summary>
    public static readonly ClipSet Axe = Blows(
        "Axe",
        (0.75f, $"""
            0    s {Guard}
            .28  o tilt 0 34 0   spine -6 38 -6   head 0 -58 0  handR .72 .42 -.22 0 -20 0 0  handL .10 -.35 .72
            .44  i tilt 2 8 0    spine 8 -2 0     head 0 -6 0   handR .42 .02 .88 0 30 0 0
            .54  l tilt 4 -14 0  spine 24 -42 6   head -6 42 0  handR -.58 -.40 .68 0 46 0 0  handL .45 -.55 -.10
            .64  o tilt 4 -20 0  spine 26 -50 6   handR -.82 -.55 .35 0 40 0 0
            1    s tilt 2 -12 0  spine 14 -30 0   head 0 30 0   handR -.70 -.45 .45 0 10 0 0
            """),
        (0.72f, $"""
            0    s {Guard} tilt 2 -12 0  spine 14 -30 0  head 0 30 0  handR -.70 -.45 .45 0 10 0 0
            .24  o tilt 0 -24 0  spine 6 -48 0  head 0 56 0   handR -.82 -.05 .38 0 -10 0 0  handL .3 -.6 -.2
            .42  i tilt 0 -2 0   spine 10 -8 0  head 0 4 0    handR -.05 -.05 .94 0 34 0 0
            .54  l tilt 0 20 0   spine 10 34 0  head 0 -44 0  handR .78 -.08 .55 0 44 0 0  handL .2 -.4 .6
            .66  o tilt 0 28 0   spine 8 44 0   handR .95 -.02 .08 0 34 0 0
            1    s tilt 0 22 0   spine 2 24 0   head 0 -38 0  handR .60 .10 .30 0 0 0 0
            """),
        (0.95f, $"""
            0    s {Guard} tilt 0 22 0  spine 2 24 0  head 0 -38 0  handR .60 .10 .30 0 0 0 0
            .34  o tilt -6 8 0   spine -20 8 0  head 12 -8 0  handR -.30 .76 .12 0 -10 0 0  two 1
            .47  i tilt 4 2 0    spine 10 0 0   head -6 -2 0  handR -.30 .15 .88 0 20 0 0
            .57  l tilt 12 0 0   spine 42 -6 0  head -30 0 0  handR -.28 -.52 .72 0 52 0 0
            .72  o spine 44 -6 0
            1    s {Guard} two 0
            """));

    /// <summary>Quick cuts and a stab.</summary>
    public static readonly ClipSet Blade = Blows(
        "Blade",
        (0.6f, $"""
            0    s {Guard}
            .28  o tilt 0 28 0   spine 0 30 -4    head 0 -50 0  handR .62 .48 .05 0 -30 0 0
            .42  i tilt 2 4 0    spine 8 -4 0     head 0 -2 0   handR .28 .10 .90 0 10 0 0
            .54  l tilt 4 -14 0  spine 18 -36 4   head -4 38 0  handR -.60 -.42 .62 0 30 0 0  handL .45 -.50 .05
            1    s tilt 2 -10 0  spine 12 -26 0   head 0 26 0   handR -.62 -.38 .48 0 10 0 0
            """),
        (0.56f, $"""
            0    s {Guard} tilt 2 -10 0  spine 12 -26 0  head 0 26 0  handR -.62 -.38 .48 0 10 0 0
            .24  o tilt 0 -20 0  spine 6 -40 0  head 0 48 0   handR -.74 .08 .40 0 -10 0 0
            .44  i tilt 0 -2 0   spine 8 -6 0   head 0 4 0    handR -.02 .02 .96 0 20 0 0
            .58  l tilt 0 18 0   spine 8 30 0   head 0 -38 0  handR .76 -.02 .56 0 30 0 0
            1    s tilt 0 20 0   spine 2 26 0   head 0 -38 0  handR .50 -.10 .16 0 0 0 0
            """),
        (0.66f, $"""
            0    s {Guard} tilt 0 20 0  spine 2 26 0  head 0 -38 0  handR .50 -.10 .16 0 0 0 0
            .34  o tilt 0 34 0    spine -4 34 0   head 0 -62 0  handR .34 -.30 -.24 0 55 0 0  handL .05 -.20 .85
            .54  i tilt 6 -18 0   spine 20 -32 0  head -10 46 0  handR -.20 -.02 1.0 0 84 0 0  handL .40 -.50 -.10
            .70  o handR -.20 -.04 .98 0 84 0 0
            1    s {Guard}
            """));

    /// <summary>Clubs and maces: heavy, from above, from the side, and from above with both hands.</summary>
    public static readonly ClipSet Club = Blows(
        "Club",
        (0.85f, $"""
            0    s {Guard}
            .34  o tilt -4 22 0  spine -14 26 -6  head 8 -44 0  handR .42 .80 -.10 0 -30 0 0  handL .20 -.30 .70
            .48  i tilt 2 2 0    spine 10 2 0     head -4 -2 0  handR .10 .20 .92 0 20 0 0
            .58  l tilt 10 -8 0  spine 36 -16 4   head -24 20 0  handR -.20 -.58 .70 0 55 0 0  handL .45 -.55 .05
            .70  o handR -.26 -.64 .62 0 50 0 0
            1    s tilt 4 -8 0   spine 20 -20 0   head -8 24 0  handR -.55 -.42 .46 0 20 0 0
            """),
        (0.85f, $"""
            0    s {Guard} tilt 4 -8 0  spine 20 -20 0  head -8 24 0  handR -.55 -.42 .46 0 20 0 0
            .30  o tilt 0 -26 0  spine 4 -50 0  head 0 58 0   handR -.86 .16 .30 0 -10 0 0  handL .3 -.6 -.1
            .46  i tilt 0 -2 0   spine 12 -8 0  head 0 4 0    handR -.05 .02 .94 0 34 0 0
            .58  l tilt 2 22 0   spine 16 38 0  head -4 -46 0  handR .80 -.20 .50 0 44 0 0
            .70  o handR .95 -.15 .10 0 34 0 0
            1    s tilt 0 20 0   spine 4 24 0   head 0 -38 0  handR .60 .20 .20 0 0 0 0
            """),
        (1.05f, $"""
            0    s {Guard} tilt 0 20 0  spine 4 24 0  head 0 -38 0  handR .60 .20 .20 0 0 0 0
            .36  o tilt -10 4 0  spine -24 4 0  head 18 -4 0  handR -.28 .86 -.06 0 -20 0 0  two 1
            .50  i tilt 4 0 0    spine 12 0 0   head -8 0 0   handR -.30 .18 .88 0 20 0 0
            .60  l tilt 16 0 0   spine 48 0 0   head -34 0 0  handR -.28 -.62 .68 0 58 0 0
            .76  o spine 50 0 0
            1    s {Guard} two 0
            """));

    /// <summary>Spears are held with both hands, low, and thrust.</summary>
    public static readonly ClipSet Spear = Blows(
        "Spear",
        (0.6f, $"""
            0    s {Guard} handR .18 -.56 .30 0 42 0 0  two 1
            .34  o tilt 0 36 0    spine 6 26 0    head 0 -56 0   handR .30 -.56 -.10 0 30 0 0
            .54  i tilt 6 -10 0   spine 22 -22 0  head -12 30 0  handR -.16 -.22 .92 0 78 0 0
            .66  o handR -.16 -.24 .90 0 78 0 0
            1    s tilt 0 16 0    spine 10 6 0    head -4 -20 0  handR .16 -.54 .32 0 42 0 0
            """),
        (0.6f, $"""
            0    s {Guard} handR .16 -.54 .32 0 42 0 0  two 1
            .34  o tilt 0 34 0    spine -4 28 0   head 4 -58 0   handR .34 -.16 .02 0 84 0 0
            .54  i tilt 6 -14 0   spine 18 -26 0  head -8 36 0   handR -.14 .12 .95 0 96 0 0
            .66  o handR -.14 .10 .93 0 96 0 0
            1    s tilt 0 16 0    spine 10 6 0    head -4 -20 0  handR .16 -.54 .32 0 42 0 0
            """),
        (0.85f, $"""
            0    s {Guard} handR .16 -.54 .32 0 42 0 0  two 1
            .30  o tilt 0 40 0    spine 2 40 0    head 0 -72 0   handR .78 -.16 .06 0 50 0 0
            .46  i tilt 2 6 0     spine 12 0 0    head -4 -4 0   handR .40 -.08 .85 0 64 0 0
            .60  l tilt 4 -18 0   spine 16 -40 0  head -6 50 0   handR -.55 -.20 .72 0 64 0 0
            1    s {Guard} handR .18 -.56 .30 0 42 0 0
            """)).Carried(CarrySpear, "handR .18 -.56 .30 0 42 0 0  two 1");

    /// <summary>The left hand holds the bow upright, the right one draws the string to the cheek and lets go.</summary>
    public static readonly ClipSet Bow = Blows("Bow", (0.9f, Shot), (0.8f, Shot), (0.75f, Shot))
        .Carried(CarryBow, "tilt 0 34 0  spine 4 20 0  head 0 -50 0  handL .40 -.25 .76  handR .10 -.45 .45  uprightL 1");

    private const string Shot = """
        0    s tilt 0 42 0  spine 2 24 0  head 0 -60 0  handL .62 -.10 .70  handR .10 -.10 .70 0 0 0 0  uprightL 1
        .24  o spine 0 30 0  handL .30 .02 .96  handR -.30 .04 .78 0 0 0 0
        .62  o tilt 0 46 0  spine -2 34 0  head 0 -76 0  handL .28 .04 .98  handR .16 .12 .24 0 0 0 0
        .68  l handR .34 .12 -.02 0 0 0 0
        1    s tilt 0 42 0  spine 2 24 0  head 0 -62 0  handL .50 -.10 .80  handR .20 -.30 .45 0 0 0 0
        """;

    internal static void CarrySpear(float time, Span<float> pose)
    {
        pose[Pose.Upright] = 1;
        (pose[Pose.HandR], pose[Pose.HandR + 1]) = (0.16f, -0.62f);
        pose[Pose.HandR + 2] = 0.30f + 0.35f * pose[Pose.HandR + 2];
    }

    internal static void CarryBow(float time, Span<float> pose)
    {
        pose[Pose.Upright + 1] = 1;
        (pose[Pose.HandL], pose[Pose.HandL + 1]) = (0.16f, -0.80f);
        pose[Pose.HandL + 2] = 0.20f + 0.35f * pose[Pose.HandL + 2];
    }

    /// <summary>Standing and walking with it, and how its owner waits for a fight.</summary>
    private static ClipSet Carried(this ClipSet set, PoseFunction? carry, string stance)
    {
        set.Add(new KeyedClip("FightIdle", 2.4f, $"""
            0    s {Guard} {stance}
            .5   s hips 0 -.085 0  spine 10 6 0
            """) { Loops = true });
        if (carry is null)
            return set;
        set.Add(new CarriedClip(HumanClips.Idle, carry));
        set.Add(new CarriedClip(HumanClips.Move, carry));
        return set;
    }

    private static ClipSet Blows(string name, params ReadOnlySpan<(float Length, string Keys)> blows)
    {
        var set = new ClipSet(name);
        for (var i = 0; i < blows.Length; i++)
        {
            var (length, keys) = blows[i];
            var blow = new KeyedClip($"Attack{i}", length, keys, new ClipEvent(0.38f, "Swing"));
            set.Add(blow);
            set.Add(KeyedClip.Hold($"Gap{i}", blow));
        }
        return set;
    }
}
