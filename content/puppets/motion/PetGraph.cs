namespace Drelan.Kesh.Content.Puppets;

/// <summary>The animation states of dogs and cats that have an owner.</summary>
public static class PetGraph
{
    private const string Stand =
        "hands 0 0 0 0 0 0 0  feet 0 0 0 0 0 0  hips 0 -.08 0  tilt 0 0 0  spine 0 0 0  head 0 0 0  jaw 0  ear 0  tail 0 0 0  lid 0";
    private const string Sit = "hips 0 -.46 -.18  tilt -30 0 0  spine -6 0 0  head 30 0 0  feet .04 0 .10";

    private static readonly string[] acts = ["Drink", "Eat", "Joy", "Pet", "Pickup"];

    public static readonly AnimatorGraph All = new AnimatorGraph(
        [
            .. AnimalClips.For(5.5f),
            Keyed("Eat", 3, $"""
                0    s {Stand}
                .12  s hips 0 -.10 0  tilt 4 0 0  spine 12 0 0  head 58 0 0  handL 0 0 .10
                .24  s head 52 4 0  jaw 14
                .34  s head 60 0 0  jaw 0
                .46  s head 52 -4 0  jaw 14
                .56  s head 60 0 0  jaw 0
                .68  s head 52 4 0  jaw 14
                .78  s head 60 0 0  jaw 0
                1    s {Stand}
                """),
            Keyed("Drink", 2.6f, $"""
                0    s {Stand}
                .14  s hips 0 -.10 0  tilt 4 0 0  spine 12 0 0  head 62 0 0
                .24  s head 57 0 0  jaw 8
                .34  s head 62 0 0  jaw 0
                .44  s head 57 0 0  jaw 8
                .54  s head 62 0 0  jaw 0
                .64  s head 57 0 0  jaw 8
                .74  s head 62 0 0  jaw 0
                1    s {Stand}
                """),
            // Two leaps with a wagging tail.
            Keyed("Joy", 1.6f, $"""
                0    s {Stand}
                .10  o hips 0 -.22 -.06  tail 30 30 0
                .22  o hips 0 .10 .04  tilt -24 0 0  hands 0 .40 .20  feet 0 .06 0  head 10 0 0  jaw 14  tail 30 -34 0
                .38  i hips 0 -.16 0  tilt 0 0 0  hands 0 0 .04  feet 0 0 0  tail 30 34 0
                .52  o hips 0 .10 .04  tilt -24 10 0  hands 0 .40 .20  feet 0 .06 0  tail 30 -34 0
                .68  i hips 0 -.16 0  tilt 0 0 0  hands 0 0 .04  feet 0 0 0  tail 30 34 0
                .84  s hips 0 -.08 0  tail 30 -30 0
                1    s {Stand}
                """),
            // The pet leans its head into the hand that strokes it.
            Keyed("Pet", 4, $"""
                0    s {Stand}
                .12  s {Sit} ear -20 lid 1 tail 10 24 0
                .30  s head 24 14 12  tail 10 -24 0
                .50  s head 24 -14 -12  tail 10 24 0
                .70  s head 24 12 10  tail 10 -24 0
                .88  s head 26 0 0  lid 0
                1    s {Stand}
                """),
            Keyed("Pickup", 4, $"""
                0    s {Stand}
                .12  s hips 0 .02 0  tilt -40 0 0  spine -10 0 0  head 36 0 0  lie 1  hands 0 .22 .20  feet 0 .16 .20  tail -30 0 0
                .40  s head 34 16 6  tail -30 14 0
                .70  s head 34 -16 -6  tail -30 -14 0
                .90  s head 36 0 0
                1    s {Stand}
                """),
            Looping("Sleep", 4, """
                0    s lie 1  hips 0 -.72 0  spine 16 30 0  head 30 40 0  hands -.02 .16 .30  feet 0 .18 .26  tail -20 60 0  lid 1  ear -20
                .5   s spine 19 30 0  head 32 40 0
                """),
            Looping("Crying", 2.4f, $"""
                0    s {Stand} {Sit} head -20 0 0  ear -40  jaw 8
                .3   s head -36 6 0  jaw 20
                .6   s head -38 -6 0  jaw 22
                .8   s head -18 0 0  jaw 4
                """),
            Looping("Aggressive", 1, $"""
                0    s {Stand} hips 0 -.16 -.06  spine 6 0 0  head -4 0 0  ear -45  jaw 10  tail 26 0 0
                .5   s head -8 4 0  jaw 18  hips 0 -.17 -.04
                """),
        ])
        .Floats("Move")
        .Bools("Aggressive", "Crying")
        .Triggers([.. acts, "Sleep"])

        .Layer("Base")
        .State("Idle")
        .State("Move", amount: "Move")
        .States([.. acts, "Sleep", "Crying", "Aggressive"])
        .Rules([.. acts.Append("Sleep").Select(act => $"*>{act} .2 {act}"), .. acts.Select(act => $"{act}>Idle .25 @1")])
        .Rules(
            "*>Crying .3 Crying", "Crying>Idle .3 !Crying",
            "Idle>Aggressive .2 Aggressive", "Sleep>Aggressive .2 Aggressive", "Aggressive>Idle .3 !Aggressive",
            "Aggressive>Move .2 Move>.05",
            "Idle>Move .2 Move>.05", "Sleep>Move .3 Move>.05", "Eat>Move .2 Move>.05", "Drink>Move .2 Move>.05", "Joy>Move .2 Move>.05",
            "Pet>Move .2 Move>.05", "Pickup>Move .2 Move>.05",
            "Move>Idle .25 Move<.05");

    private static KeyedClip Keyed(string name, float length, string keys) => new(name, length, keys) { StraightHands = true };

    private static KeyedClip Looping(string name, float length, string keys) =>
        new(name, length, keys) { StraightHands = true, Loops = true };
}
