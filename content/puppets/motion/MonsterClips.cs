namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of folklore monsters on two legs, which stand bent, with dangling claws.</summary>
public static class MonsterClips
{
    private const string Stoop =
        "hips 0 -.10 0  tilt 10 0 0  spine 26 0 0  head -26 0 0  hands .24 -.72 .40 0 0 0 0  footL .08 0 .12 0 14  footR .08 0 -.10 10 18  jaw 0";

    public static readonly ClipSet Scratch = Action("Scratch", 2.2f, $"""
        0    s {Stoop}
        .20  s handR -.05 .30 .30 0 -40 0 0  head -16 0 16
        .32  s handR -.02 .22 .34 0 -40 0 0
        .44  s handR -.05 .30 .30 0 -40 0 0
        .56  s handR -.02 .22 .34 0 -40 0 0
        .68  s handR -.05 .30 .30 0 -40 0 0
        1    s {Stoop}
        """);

    /// <summary>Raises both arms and roars.</summary>
    public static readonly ClipSet Threaten = Action("Threaten", 2.4f, $"""
        0    s {Stoop}
        .24  o hips 0 -.05 0  tilt -4 0 0  spine -12 0 0  head -14 0 0  hands .62 .52 .30  jaw 10
        .40  s spine 6 0 0  head -24 10 0  jaw 34  hands .66 .46 .40
        .62  s head -24 -10 0  jaw 36
        1    s {Stoop}
        """);

    /// <summary>
    /// Strikes with the claws of one hand. Like the other attacks, this one is held back long enough for a player to
    /// see it and step aside.
    /// </summary>
    public static readonly ClipSet Claw = Attack("Claw", 1.4f, 0.7f, $"""
        0    s {Stoop}
        .20  o tilt 2 22 0   spine 6 26 0    head -8 -44 0   handR .68 .40 -.08
        .44  s tilt 5 28 0   spine 9 32 0    head -11 -53 0  handR .70 .46 -.18
        .56  i tilt 12 -14 0  spine 30 -30 0  head -26 40 0  handR -.38 -.30 .82  handL .4 -.6 -.1  hips 0 -.16 .14
        .66  o handR -.55 -.48 .60
        1    s {Stoop}
        """);

    public static readonly ClipSet Smash = Attack("Smash", 1.6f, 0.5f, $"""
        0    s {Stoop}
        .24  o hips 0 -.04 -.04  tilt -7 0 0  spine -16 0 0  head 10 0 0  hands .10 .82 .06
        .44  s hips 0 -.02 -.08  tilt -11 0 0  spine -22 0 0  head 13 0 0  hands .08 .90 -.02
        .56  i hips 0 -.26 .14  tilt 18 0 0  spine 46 0 0  head -40 0 0  hands .05 -.62 .74
        .72  o hips 0 -.25 .14
        1    s {Stoop}
        """);

    /// <summary>Jumps forward with both hands first.</summary>
    public static readonly ClipSet Lunge = Attack("Lunge", 1.4f, 1.5f, $"""
        0    s {Stoop}
        .20  o hips 0 -.28 -.08  tilt 12 0 0  spine 26 0 0  head -36 0 0  hands .24 -.50 -.48
        .44  s hips 0 -.38 -.18  tilt 15 0 0  spine 32 0 0  head -43 0 0  hands .20 -.50 -.60
        .56  i hips 0 -.02 .34  tilt 10 0 0  spine 8 0 0  head -18 0 0  hands .10 .04 .98  jaw 34  footL .05 .10 .30 0 8  footR .05 0 -.40 50 8
        .68  o hands -.10 -.16 .86  jaw 0
        1    s {Stoop}
        """);

    /// <param name="speed">Speed of the fastest run for legs of common length, in metres per second.</param>
    internal static ClipSet For(float speed) =>
    [
        new KeyedClip("Idle", 3.2f, $"""
            0    s {Stoop}
            .5   s hips .02 -.12 0  spine 30 4 2  head -28 12 -4  hands .26 -.74 .36
            """) { Loops = true },
        new CarriedClip(new HumanGait("Move", 0, speed * 0.4f, speed) { Loops = true, Events = [new(0.02f, "Step"), new(0.52f, "Step")] },
            Bend),
        new KeyedClip("Dead", HumanClips.Death.Length, HumanClips.DeathKeys, new ClipEvent(0.78f, "Fall")),
        new KeyedClip("Hit", 0.4f, $"0 s {Stoop} spine -8 -16 0  head -10 24 12  jaw 20") { Loops = true },
        .. Scratch,
        .. Claw,
    ];

    private static void Bend(float time, Span<float> pose)
    {
        pose[Pose.Spine] += 18;
        pose[Pose.Head] -= 20;
        pose[Pose.HipPlace + 1] -= 0.05f;
    }

    private static ClipSet Action(string name, float length, string keys) =>
        new(name) { ["IdleAction"] = new KeyedClip("IdleAction", length, keys) };

    /// <param name="metres">How far the blow carries the body, in metres.</param>
    private static ClipSet Attack(string name, float length, float metres, string keys) => new(name)
    {
        ["Attack"] = new LungingClip(new KeyedClip("Attack", length, keys), 0.44f, 0.58f, metres),
    };
}
