using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The body and the animation states of a creature.</summary>
public sealed record Creature(PuppetKind Kind, AnimatorGraph Graph)
{
    /// <summary>What the creature does while it idles. Each set replaces the clip of the state "IdleAction".</summary>
    public IReadOnlyList<ClipSet> IdleActions { get; init; } = [];

    /// <summary>The attacks of the creature. Each set replaces the clip of the state "Attack".</summary>
    public IReadOnlyList<ClipSet> Attacks { get; init; } = [];
}

/// <summary>The figures of wild animals, folklore monsters and pets, by tag.</summary>
public static class Creatures
{
    /// <summary>The plain numbers are full speeds in metres a second. Players run at 4.5.</summary>
    private static readonly Dictionary<string, Creature> wild = new()
    {
        [MobType.Wolf] = Hunter(Animals.Wolf, 6.2f),
        [MobType.Fox] = Hunter(Animals.Fox, 5.4f),
        [MobType.Hare] = new(Animals.Hare, CreatureGraph.For(HareClips.For(6))) { IdleActions = [HareClips.Listen, HareClips.Nibble] },
        [MobType.Boar] = Grazer(Animals.Boar, 5, BeastAttacks.Charge),
        [MobType.Deer] = new(Animals.Deer, CreatureGraph.For(AnimalClips.For(7, AnimalLegs.Leaping)))
        {
            IdleActions = [AnimalClips.Graze, AnimalClips.Stamp], Attacks = [BeastAttacks.Antlers],
        },
        [MobType.Moose] = Grazer(Animals.Moose, 6, BeastAttacks.Hooves, BeastAttacks.Antlers),
        [MobType.Owl] = new(Bird.Owl, CreatureGraph.For(BirdClips.For(tuck: 55, lean: 52)))
        {
            IdleActions = [BirdClips.Preen, BirdClips.TurnHead],
        },
        [MobType.Duck] = new(Bird.Duck, CreatureGraph.For(BirdClips.For(tuck: 8, lean: 4, floats: true)))
        {
            IdleActions = [BirdClips.Preen, BirdClips.Dabble], Attacks = [BirdClips.Peck],
        },
        [MobType.Imp] = Monster(People.Imp, 3.8f, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.ImpGreen] = Monster(People.GreenImp, 4.2f, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.Utopec] = Monster(Monsters.Utopec, 2.6f, MonsterClips.Claw, MonsterClips.Smash),
        [MobType.Tsytsoha] = Monster(Monsters.Tsytsoha, 3.6f, MonsterClips.Lunge, MonsterClips.Claw),
        [MobType.Volkolak] = Monster(Monsters.Volkolak, 5.2f, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.Pushchevik] = Monster(Monsters.Pushchevik, 2.6f, MonsterClips.Smash, MonsterClips.Claw),
        [MobType.Baga] = Monster(Monsters.Baga, 3.2f, MonsterClips.Smash, MonsterClips.Lunge),
    };

    private static readonly Dictionary<string, Creature> pets = new()
    {
        [PetType.Dog1] = Pet(Animals.RedDog),
        [PetType.Dog2] = Pet(Animals.GreyDog),
        [PetType.Dog3] = Pet(Animals.WhiteDog),
        [PetType.Cat1] = Pet(Animals.GreyCat),
        [PetType.Cat2] = Pet(Animals.GingerCat),
    };

    /// <summary>Returns a wild creature by its tag, see <see cref="MobType"/>.</summary>
    public static Creature Wild(string mob) => wild[mob];

    /// <summary>Returns a pet by its tag, see <see cref="PetType"/>.</summary>
    public static Creature Pet(string pet) => pets[pet];

    private static Creature Hunter(Animal kind, float speed) => new(kind, CreatureGraph.For(AnimalClips.For(speed)))
    {
        IdleActions = [AnimalClips.Sniff, AnimalClips.LookRound, AnimalClips.Howl],
        Attacks = [BeastAttacks.Bite, BeastAttacks.Pounce],
    };

    private static Creature Grazer(Animal kind, float speed, params ClipSet[] attacks) => new(
        kind, CreatureGraph.For(AnimalClips.For(speed)))
    {
        IdleActions = [AnimalClips.Graze, AnimalClips.LookRound],
        Attacks = attacks,
    };

    private static Creature Monster(Human kind, float speed, params ClipSet[] attacks) =>
        new(kind, CreatureGraph.For(MonsterClips.For(HumanGait.PaceFor(kind.Rig, speed))))
    {
        IdleActions = [MonsterClips.Scratch, MonsterClips.Threaten],
        Attacks = attacks,
    };

    private static Creature Pet(Animal kind) => new(kind, PetGraph.All);
}
