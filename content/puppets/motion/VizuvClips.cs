namespace Drelan.Kesh.Content.Puppets;

/// <summary>How the lord of the pond fights: heavy, with an anchor in his right hand.</summary>
public static class VizuvClips
{
    private const string Stand = "hips 0 -.10 0  tilt 4 0 0  spine 12 0 0  head -10 0 0  handL .36 -.72 .28 0 0 0 0  handR .36 -.66 .34 0 30 0 0  footL .10 0 .08 0 18  footR .10 0 -.06 0 24  jaw 0";

    /// <summary>The anchor sweeps from right to left.</summary>
    public static readonly ClipSet Swipe = Skill("Swipe", 1.25f, $"""
        0    s {Stand}
        .34  o tilt 0 40 0   spine 4 46 -6   head 0 -70 0   handR .86 .16 -.24 0 0 0 0  hips 0 -.08 -.06
        .50  i tilt 6 -6 0   spine 14 -8 0   head -8 10 0   handR .34 -.02 .92 0 40 0 0  hips 0 -.16 .08
        .60  l tilt 8 -34 0  spine 20 -48 6  head -10 64 0  handR -.66 -.24 .66 0 50 0 0  jaw 24
        .76  o handR -.76 -.30 .50 0 46 0 0  jaw 10
        1    s {Stand}
        """, new ClipEvent(0.42f, "Swing"));

    /// <summary>Round and round with both arms out.</summary>
    public static readonly ClipSet Whirl = new("Whirl")
    {
        ["Attack"] = Spin("Whirl", 0.7f, loops: false),
        ["Skill"] = Spin("Whirl", 0.7f, loops: true),
    };

    /// <summary>A handful of the pond flies at whoever stands far off.</summary>
    public static readonly ClipSet Throw = Skill("Throw", 1.5f, $"""
        0    s {Stand}
        .24  s hips 0 -.34 .04  tilt 18 0 0  spine 44 0 0  head -20 0 0  handL .02 -.80 .56
        .46  o hips 0 -.04 -.08  tilt -6 -30 0  spine -16 -34 0  head 4 56 0  handL .56 .62 -.34
        .60  i hips 0 -.12 .12  tilt 8 16 0  spine 24 26 0  head -14 -36 0  handL -.08 .10 .98  jaw 30
        .72  o handL -.34 -.36 .78  jaw 8
        1    s {Stand}
        """, new ClipEvent(0.54f, "Swing"));

    internal static readonly ClipSet All =
    [
        new KeyedClip("Idle", 4, $"""
            0    s {Stand}
            .5   s hips .02 -.13 0  spine 16 4 2  head -12 10 -4  jaw 4
            """) { Loops = true },
        new HumanGait("Move", 0, 1.4f, 2.8f) { Loops = true, Events = [new(0.02f, "Step"), new(0.52f, "Step")] },
        new HumanGait("Dash", 0, 7, 11) { Loops = true, Events = [new(0.02f, "Step"), new(0.52f, "Step")] },

        // Up out of the water, then a roar.
        new KeyedClip("Spawn", 3, $"""
            0    s {Stand} hips 0 -3.2 0  lie 1  hands .10 -.95 .12
            .40  o hips 0 .10 0  lie 1  hands .70 .55 .20
            .52  i {Stand} hips 0 -.26 0  lie 0
            .64  o hips 0 -.06 0  spine -14 0 0  head -18 0 0  hands .74 .40 .30  jaw 36
            .86  s spine -10 0 0  head -22 8 0  jaw 38
            1    s {Stand}
            """, new ClipEvent(0.52f, "Fall")),

        // Down into the pond; he stays there until the phase has changed.
        new KeyedClip("PhaseChange", 1.3f, $"""
            0    s {Stand}
            .26  o hips 0 -.36 0  spine 34 0 0  hands .20 -.70 -.40
            .50  o hips 0 .70 .10  lie 1  tilt 20 0 0  spine 10 0 0  hands .10 .95 .20
            .74  i hips 0 -.60 .20  tilt 70 0 0
            1    l hips 0 -3.4 .30  tilt 84 0 0
            """, new ClipEvent(0.94f, "OnDivingStart")),
        new KeyedClip("Emerge", 1.5f, $"""
            0    s {Stand} hips 0 -3.2 0  lie 1  hands .10 .95 .12
            .44  o hips 0 .60 0  lie 1  hands .60 .70 .10  jaw 34
            .70  i {Stand} hips 0 -.34 0  lie 0  spine 34 0 0
            1    s {Stand}
            """, new ClipEvent(0.04f, "OnDivingEnd"), new ClipEvent(0.7f, "Fall"), new ClipEvent(0.96f, "OnTransitionJumpEnd")),
        new KeyedClip("Die", 2.6f, HumanClips.DeathKeys, new ClipEvent(0.78f, "Fall")),
        .. Swipe,
    ];

    public static readonly AnimatorGraph Graph = new AnimatorGraph(All)
        .Sets(Swipe, Whirl, Throw)
        .Floats("Forward", "Side")
        .Bools("Dash", "Skill", "PhaseChange")
        .Triggers("Die", "Spawn", "Attack")

        .Layer("Base")
        .State("Idle")
        .State("Move", amount: "Forward", side: "Side")
        .State("Dash", amount: "Forward", side: "Side", tag: "IsDash")
        .State("Spawn")
        .State("Attack", tag: "Attack")
        .State("Skill", tag: "Attack")
        .State("PhaseChange")
        .State("Emerge")
        .State("Die", tag: "Dead", final: true)
        .Rules(
            "*>Die .2 Die",
            "*>Spawn 0 Spawn", "Spawn>Idle .2 @1",
            "*>PhaseChange .15 PhaseChange", "PhaseChange>Emerge 0 !PhaseChange @1", "Emerge>Idle .2 @1",
            "*>Attack .12 Attack", "Attack>Idle .2 @1",
            "Idle>Skill .15 Skill", "Move>Skill .15 Skill", "Dash>Skill .15 Skill", "Skill>Idle .2 !Skill",
            "Idle>Dash .12 Dash", "Move>Dash .12 Dash", "Dash>Move .2 !Dash")
        .Rules([.. HumanGraph.GoesOff("Idle")])
        .Rules("Move>Idle .25 Forward<.05 Forward>-.05 Side<.05 Side>-.05");

    private static FormulaClip Spin(string name, float length, bool loops) => new(name, length, (time, pose) =>
    {
        pose[Pose.FollowBody] = 1;
        pose[Pose.HipTurn + 1] = -360 * time;
        pose[Pose.HipPlace + 1] = -0.02f;
        pose[Pose.Spine] = 10;
        pose[Pose.Jaw] = 26;
        foreach (var hand in (ReadOnlySpan<int>)[Pose.HandL, Pose.HandR])
            (pose[hand], pose[hand + 1], pose[hand + 2]) = (0.95f, -0.08f, 0.10f);
        pose[Pose.FootL] = pose[Pose.FootR] = 0.16f;
    }) { Loops = loops, Events = [new(0.3f, "Swing")] };

    private static ClipSet Skill(string name, float length, string keys, params ClipEvent[] events) => new(name)
    {
        ["Attack"] = new KeyedClip(name, length, keys, events),
        ["Skill"] = new KeyedClip(name, length, keys, events) { Loops = true },
    };
}
