using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Body and states of a creature.</summary>
public sealed record Creature(PuppetKind Kind, AnimatorGraph Graph);

/// <summary>All that lives in the woods and waters, and the pets, by tag.</summary>
public static class Creatures
{
    private static readonly Dictionary<string, Creature> wild = new()
    {
        [MobType.Wolf] = Beast(Animals.Wolf, 6.2f),
        [MobType.Fox] = Beast(Animals.Fox, 5.4f),
        [MobType.Hare] = Beast(Animals.Hare, 6),
        [MobType.Boar] = Beast(Animals.Boar, 5),
        [MobType.Deer] = Beast(Animals.Deer, 7),
        [MobType.Moose] = Beast(Animals.Moose, 6),
        [MobType.Owl] = new(Bird.Owl, CreatureGraph.For(BirdClips.For(tuck: 55))),
        [MobType.Duck] = new(Bird.Duck, CreatureGraph.For(BirdClips.For(tuck: 8))),
        [MobType.Imp] = Monster(People.Imp, 4),
        [MobType.ImpGreen] = Monster(People.GreenImp, 4),
        [MobType.Utopec] = Monster(Monsters.Utopec, 3.4f),
        [MobType.Tsytsoha] = Monster(Monsters.Tsytsoha, 4),
        [MobType.Volkolak] = Monster(Monsters.Volkolak, 5.6f),
        [MobType.Pushchevik] = Monster(Monsters.Pushchevik, 3.4f),
        [MobType.Baga] = Monster(Monsters.Baga, 3.6f),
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

    private static Creature Beast(Animal kind, float speed) => new(kind, CreatureGraph.For(AnimalClips.For(speed)));

    private static Creature Monster(Human kind, float speed) => new(kind, CreatureGraph.For(MonsterClips.For(speed)));

    private static Creature Pet(Animal kind) => new(kind, PetGraph.All);
}
