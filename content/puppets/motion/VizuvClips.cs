namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of Vizuv, the lord of the pond, for coming, going and dying. He is heavy and has an anchor in his right hand.</summary>
public static class VizuvClips
{
    internal const string Stand =
        "hips 0 -.10 0  tilt 4 0 0  spine 12 0 0  head -10 0 0  handL .36 -.72 .28 0 0 0 0  handR .36 -.66 .34 0 30 0 0  footL .10 0 .08 0 18  footR .10 0 -.06 0 24  jaw 0  lie 0";

    internal static readonly ClipSet All =
    [
        new KeyedClip("Idle", 4, $"""
            0    s {Stand}
            .5   s hips .02 -.16 0  spine 16 4 2  head -12 10 -4  jaw 4
            """) { Loops = true },
        new HumanGait("Move", 0, 1.4f, 2.8f) { Loops = true, Events = [new(0.02f, "Step"), new(0.52f, "Step")] },
        new SlidingClip("Dash", 8) { Loops = true, Events = [new(0.02f, "Slide")] },

        // First the crown appears, then the eyes, which look to both sides. Then Vizuv leaps out and roars.
        new KeyedClip("Spawn", 4.4f, $"""
            0    s {Stand} hips 0 -5.4 0  lie 1  spine 0 0 0  hands .10 -.95 .12
            .16  o hips 0 -3.36 0  head 4 0 0
            .24  s head 4 -52 0
            .36  s head 4 52 0
            .42  s head 0 0 0
            .48  s hips 0 -4.4 0  hands .10 -.90 .30
            .58  o hips 0 .90 0  spine -8 0 0  hands .44 .84 .20  jaw 20
            .66  i {Stand} hips 0 -.42 0  spine 36 0 0  head -24 0 0  hands .60 -.50 .30
            .73  o hips 0 -.06 0  spine -16 0 0  head -20 0 0  hands .78 .46 .26  jaw 40
            .90  s spine -12 0 0  head -26 10 0  hands .80 .40 .30  jaw 42
            1    s {Stand}
            """, new ClipEvent(0.02f, "Boil"), new ClipEvent(0.53f, "Burst"), new ClipEvent(0.65f, "Fall"), new ClipEvent(0.71f, "Roar")),

        // Vizuv dives head first into the pond and stays there until the phase of the fight has changed.
        new KeyedClip("PhaseChange", 1.6f, $"""
            0    s {Stand}
            .24  o hips 0 -.50 -.10  tilt 10 0 0  spine 40 0 0  head -30 0 0  hands .24 -.70 -.46
            .44  o hips 0 1.30 .70  lie 1  tilt 40 0 0  spine 4 0 0  head 10 0 0  hands .12 .97 .10
            .56  l hips 0 1.10 1.40  tilt 112 0 0  feet .04 0 0 50
            .68  l hips 0 -.40 1.80  tilt 158 0 0
            .82  l hips 0 -3.4 1.90  tilt 172 0 0
            1    l hips 0 -5.4 1.90
            """, new ClipEvent(0.64f, "Burst"), new ClipEvent(0.94f, "OnDivingStart")),
        new KeyedClip("Emerge", 1.8f, $"""
            0    s {Stand} hips 0 -4.4 0  lie 1  hands .10 .95 .12
            .34  o hips 0 1.50 0  lie 1  spine -14 0 0  hands .70 .66 .10  jaw 38  feet .20 0 0 30
            .54  i {Stand} hips 0 -.46 0  lie 0  spine 38 0 0  head -26 0 0  hands .56 -.56 .36
            .70  s spine 34 0 0  jaw 14
            1    s {Stand}
            """, new ClipEvent(0.04f, "OnDivingEnd"), new ClipEvent(0.10f, "Burst"), new ClipEvent(0.53f, "Fall"),
            new ClipEvent(0.96f, "OnTransitionJumpEnd")),

        // Vizuv staggers, raises his arms to the sky and falls on his back. Then he sinks into the pond.
        new KeyedClip("Die", 4.8f, $"""
            0    s {Stand}
            .06  o hips 0 -.10 -.20  spine -20 14 0  head -20 0 0  hands .60 -.20 .40  jaw 30
            .14  s hips .16 -.20 0   tilt 0 0 -10  spine 14 0 -14  head 10 0 -10  footR .34 0 0 0 24
            .22  s hips -.16 -.20 0  tilt 0 0 10  spine 16 0 14   head 10 0 12   footL .36 0 0 0 24  footR .10 0 0 0 24
            .31  o hips 0 -.14 .04   tilt -4 0 0  spine -18 0 0   head -30 0 0   hands .46 .70 .36  jaw 36
            .36  s hands .42 .78 .34
            .44  i lie 1  hips 0 -1.2 -.60  tilt -86 0 0  spine 0 0 0  head 10 0 0  hands .80 .30 -.10  feet .16 .20 .10 20 20  jaw 20
            .48  o hips 0 -.90 -.60
            .52  i hips 0 -1.2 -.60  feet .16 .04 .04 30 20
            .60  s head 20 20 0  handL .10 .20 .60
            .68  s handL .80 .30 -.10  head 4 30 0  lid 1  jaw 8
            .76  s hips 0 -1.4 -.60
            1    i hips 0 -4.2 -.60
            """, new ClipEvent(0.44f, "Fall"), new ClipEvent(0.74f, "Sink")),
        .. VizuvSkills.Swipe,
    ];

    public static readonly AnimatorGraph Graph = new AnimatorGraph(All)
        .Sets(VizuvSkills.Swipe, VizuvSkills.Whirl, VizuvSkills.Throw)
        .Floats("Forward", "Side")
        .Bools("Dash", "Skill", "PhaseChange")
        .Triggers("Die", "Attack")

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
            "Spawn>Idle .2 @1",
            "*>PhaseChange .15 PhaseChange", "PhaseChange>Emerge 0 !PhaseChange @1", "Emerge>Idle .2 @1",
            "*>Attack .12 Attack", "Attack>Idle .2 @1",
            "Idle>Skill .15 Skill", "Move>Skill .15 Skill", "Dash>Skill .15 Skill", "Skill>Idle .2 !Skill",
            "Idle>Dash .12 Dash", "Move>Dash .12 Dash", "Dash>Move .2 !Dash")
        .Rules([.. HumanGraph.GoesOff("Idle")])
        .Rules("Move>Idle .25 Forward<.05 Forward>-.05 Side<.05 Side>-.05");
}
