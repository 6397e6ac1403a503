namespace Drelan.Kesh.Content.Puppets;

/// <summary>The animation states of wild creatures, for all kinds of bodies.</summary>
public static class CreatureGraph
{
    private static readonly ClipSet[] sets =
    [
        AnimalClips.Graze, AnimalClips.LookRound, AnimalClips.Sniff, AnimalClips.Howl, AnimalClips.Stamp,
        BeastAttacks.Bite, BeastAttacks.Pounce, BeastAttacks.Charge, BeastAttacks.Hooves, BeastAttacks.Antlers,
        HareClips.Listen, HareClips.Nibble, BirdClips.Preen, BirdClips.Peck, BirdClips.Dabble, BirdClips.TurnHead,
        MonsterClips.Scratch, MonsterClips.Threaten, MonsterClips.Claw, MonsterClips.Smash, MonsterClips.Lunge,
    ];

    internal static AnimatorGraph For(ClipSet clips) => new AnimatorGraph(clips)
        .Sets(sets)
        .Floats("Move")
        .Bools("IdleAction", "Attack", "Hit", "Fly", "Dead")

        .Layer("Base")
        .State("Idle")
        .State("Move", amount: "Move")
        .State("IdleAction")
        .State("Attack", tag: "Attack")
        .State("Fly")
        .State("Dead", tag: "Dead", final: true)
        .Rules(
            "*>Dead .15 Dead",
            "*>Fly .15 Fly",
            "Fly>Idle .2 !Fly",
            // An attack ends in the state "Idle", and the next one begins a moment later at the earliest. So players see that the
            // first is over.
            "Idle>Attack .08 Attack @.05", "Move>Attack .08 Attack", "IdleAction>Attack .08 Attack",
            "Attack>Idle .15 @1",
            "Idle>Move .2 Move>.05", "IdleAction>Move .2 Move>.05", "Move>Idle .25 Move<.05",
            "Idle>IdleAction .25 IdleAction", "IdleAction>Idle .25 !IdleAction @1")

        // The whole trunk recoils from a hit; the feet stay where they are.
        .Layer("Hit", 0, (Pose.HipPlace, 12), (Pose.Jaw, 1), (Pose.Ears, 1))
        .State("Hit");
}
