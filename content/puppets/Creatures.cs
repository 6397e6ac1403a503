using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Body and states of a creature.</summary>
public sealed record Creature(PuppetKind Kind, AnimatorGraph Graph)
{
    /// <summary>How it passes the time; each replaces the clip of the state "IdleAction".</summary>
    public IReadOnlyList<ClipSet> IdleActions { get; init; } = [];

    /// <summary>How it attacks; each replaces the clip of the state "Attack".</summary>
    public IReadOnlyList<ClipSet> Attacks { get; init; } = [];
}

/// <summary>All that lives in the woods and waters, and the pets, by tag.</summary>
public static class Creatures
{
    private static readonly Dictionary<string, Creature> wild = new()
    {
        [MobType.Wolf] = Beast(Animals.Wolf, 6.2f, hunts: true),
        [MobType.Fox] = Beast(Animals.Fox, 5.4f, hunts: true),
        [MobType.Hare] = Beast(Animals.Hare, 6),
        [MobType.Boar] = Beast(Animals.Boar, 5),
        [MobType.Deer] = Beast(Animals.Deer, 7),
        [MobType.Moose] = Beast(Animals.Moose, 6),
        [MobType.Owl] = new(Bird.Owl, CreatureGraph.For(BirdClips.For(tuck: 55))) { IdleActions = [BirdClips.Preen] },
        [MobType.Duck] = new(Bird.Duck, CreatureGraph.For(BirdClips.For(tuck: 8)))
        {
            IdleActions = [BirdClips.Preen], Attacks = [BirdClips.Peck],
        },
        [MobType.Imp] = Monster(People.Imp, 4, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.ImpGreen] = Monster(People.GreenImp, 4, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.Utopec] = Monster(Monsters.Utopec, 3.4f, MonsterClips.Claw, MonsterClips.Smash),
        [MobType.Tsytsoha] = Monster(Monsters.Tsytsoha, 4, MonsterClips.Lunge, MonsterClips.Claw),
        [MobType.Volkolak] = Monster(Monsters.Volkolak, 5.6f, MonsterClips.Claw, MonsterClips.Lunge),
        [MobType.Pushchevik] = Monster(Monsters.Pushchevik, 3.4f, MonsterClips.Smash, MonsterClips.Claw),
        [MobType.Baga] = Monster(Monsters.Baga, 3.6f, MonsterClips.Smash, MonsterClips.Lunge),
    };

    private static readonly Dictionary<string, Creature> pets = new()
    {
        [PetType.Dog1] = Pet(Animals.RedDog),
        [PetType.Dog2] = Pet(Animals.GreyDog),
        [PetType.Dog3] = Pet(Animals.WhiteDog),
        [PetType.Cat1] = Pet(Animals.GreyCat),
        [PetType.Cat2] = Pet(Animals.GingerCat),
    };

    /// <summary>Of a tag of <see cref="MobType"/>.</summary>
    public static Creature Wild(string mob) => wild[mob];

    /// <summary>Of a tag of <see cref="PetType"/>.</summary>
    public static Creature Pet(string pet) => pets[pet];

    /// <summary>Eats grass and rams, or hunts and bites.</summary>
    private static Creature Beast(Animal kind, float speed, bool hunts = false) => new(kind, CreatureGraph.For(AnimalClips.For(speed)))
    {
        IdleActions = hunts ? [AnimalClips.Sniff, AnimalClips.LookRound, AnimalClips.Howl] : [AnimalClips.Graze, AnimalClips.LookRound],
        Attacks = hunts ? [AnimalClips.Bite, AnimalClips.Pounce] : [AnimalClips.Ram],
    };

    private static Creature Monster(Human kind, float speed, params ClipSet[] attacks) =>
        new(kind, CreatureGraph.For(MonsterClips.For(speed)))
    {
        IdleActions = [MonsterClips.Scratch, MonsterClips.Threaten],
        Attacks = attacks,
    };

    private static Creature Pet(Animal kind) => new(kind, PetGraph.All);
}
