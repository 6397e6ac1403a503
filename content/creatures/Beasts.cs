using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.MobManager.MobBehaviours;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// How each kind of creature behaves and fights. Its health, loot and territories are in <see cref="Wildlife"/>, its body and speed in
/// <see cref="Puppets.Creatures"/>, and its voice in <see cref="Sounds.CreatureSounds"/>.
/// </summary>
public static class Beasts
{
    private static readonly Dictionary<string, Way> ways = new()
    {
        // Timid creatures. None of them looks behind itself while it eats, so players can come close from behind. A deer
        // hesitates before it flees, but then runs out of the reach of arrows.
        [MobType.Hare] = new("Hare", (7, 10)) { Sight = -0.3f, Agility = 7, Start = 0.2f },
        [MobType.Deer] = new("Deer", (7, 10)) { Sight = -0.5f, Safe = Archery.Range + 1, Start = 0.6f },
        [MobType.Owl] = new("Bird", (6, 9)),
        [MobType.Duck] = new("Duck", (6, 9)),

        // The fox bites weakly and soon gives up a chase.
        [MobType.Fox] = new("Fox", (7, 10))
        {
            Sight = 0, Chases = 5, Start = 0.3f,
            Blows = [Blow(BeastAttacks.Bite, 0.7f, 1.2f, 5, 7), Blow(BeastAttacks.Pounce, 0.9f, 2.4f, 7, 9)],
        },
        // The boar sees badly and turns slowly, but its charge does much damage.
        [MobType.Boar] = new("Boar", (7, 10))
        {
            Sight = 0.2f, Chases = 8, Agility = 2.5f,
            Blows = [Blow(BeastAttacks.Charge, 1.2f, 3.8f, 17, 22, 0.8f)],
        },
        // The moose kicks from so far away that it also stops in time on a slope. It would run on to the player's head otherwise.
        [MobType.Moose] = new("Moose", (7, 10))
        {
            Sight = 0, Chases = 6, Agility = 3,
            Blows = [Blow(BeastAttacks.Hooves, 1.12f, 2, 28, 34, 1.2f), Blow(BeastAttacks.Antlers, 1.07f, 2.4f, 25, 31)],
        },
        // The wolf follows players further than any other animal.
        [MobType.Wolf] = new("Wolf", (7, 10))
        {
            Sight = -0.3f, Chases = 16, Start = 0.3f,
            Blows = [Blow(BeastAttacks.Bite, 0.7f, 1.6f, 16, 19), Blow(BeastAttacks.Pounce, 0.9f, 2.8f, 18, 22)],
        },

        // Long arms hit a wider area than short ones. The Utopec turns slowly, but does much damage.
        [MobType.Utopec] = new("Utopec", (9, 12))
        {
            Sight = -0.2f, Agility = 3,
            Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 18, 23), Blow(MonsterClips.Smash, 0.86f, 1.3f, 26, 32)],
        },
        [MobType.Tsytsoha] = new("Tsytsoha", (9, 12))
        {
            Chases = 10,
            Blows = [Blow(MonsterClips.Lunge, 0.78f, 2, 23, 28), Blow(MonsterClips.Claw, 0.74f, 1.4f, 19, 24, 1.5f)],
        },
        [MobType.Imp] = new("Imp", (15, 18))
        {
            Chases = 8, Agility = 7, Start = 0.2f,
            Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 8, 10), Blow(MonsterClips.Lunge, 0.78f, 2, 9, 12)],
        },
        [MobType.ImpGreen] = new("Imp", (15, 18)) { Chases = 8 },
        [MobType.Pushchevik] = new("Pushchevik", (9, 12))
        {
            Sight = 0, Agility = 3,
            Blows = [Blow(MonsterClips.Smash, 0.86f, 1.3f, 24, 30), Blow(MonsterClips.Claw, 0.74f, 1.4f, 19, 24, 1.5f)],
        },
        [MobType.Volkolak] = new("Volkolak", (10, 13))
        {
            Chases = 18, Start = 0.3f,
            Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 21, 26, 1.5f), Blow(MonsterClips.Lunge, 0.78f, 2, 24, 29)],
        },
        // The Baga's lunge poisons its target.
        [MobType.Baga] = new("Baga", (10, 13))
        {
            Blows =
            [
                Blow(MonsterClips.Smash, 0.86f, 1.3f, 26, 32),
                Blow(MonsterClips.Lunge, 0.78f, 2, 23, 28) with { Effects = [EffectType.BagaPoison] },
            ],
        },
    };

    public static IEnumerable<MobInfo> All =>
        from territory in Wildlife.All
        let way = ways[territory.Creature]
        select new MobInfo(territory.Creature)
        {
            IdleBehaviourId = way.Tag("Idle"),
            ActiveBehaviourId = way.Tag("Active"),
            DieBehaviourId = way.Tag("Die"),
            MobTitle = territory.Creature,
            Code = territory.Creature[(territory.Creature.LastIndexOf('/') + 1)..],
            MaxHealth = territory.Health,
            MinActivateDistance = way.Notices.From,
            MaxActivateDistance = way.Notices.To,
            AdditionalChaiseDistance = way.Chases,
            CanFlight = IsBird(territory.Creature),
            VisionSectorDotFactor = way.Sight,
            RespawnCooldown = territory.Returns,
            LootType = territory.Loot,
        };

    public static IEnumerable<MobBehaviourBaseInfo> Behaviours =>
        from kind in ways.DistinctBy(kind => kind.Value.Family)
        from behaviour in BehavioursOf(kind.Key, kind.Value)
        select behaviour;

    public static bool IsBird(string mob) => mob is MobType.Owl or MobType.Duck;

    /// <summary>Whether a kind of creature attacks players. Kinds of the same family share their attacks.</summary>
    public static bool Fights(string mob) =>
        ways[mob] is var way && ways.Values.Any(kin => kin.Family == way.Family && kin.Blows.Count > 0);

    private static IEnumerable<MobBehaviourBaseInfo> BehavioursOf(string mob, Way way) =>
    [
        new SimpleBehaviourIdleInfo(way.Tag("Idle"), Puppets.Creatures.Wild(mob).IdleActions),
        IsBird(mob) ? new SimpleBirdBehaviourActiveInfo(way.Tag("Active"))
            : way.Blows.Count == 0 ? new CowardGroundedBehaviorActiveInfo(
                way.Tag("Active"), way.Safe, way.Agility, AccelerationTime: way.Start)
            : new AggressiveGroundedBehaviourActiveInfo(
                way.Tag("Active"), way.Blows, way.Agility, AccelerationTime: way.Start, HitAnimationTime: 0.06f),
        new SimpleBirdBehaviourDieInfo(way.Tag("Die")),
    ];

    /// <param name="time">Seconds from the start of the attack until it hits.</param>
    /// <param name="distance">Distance to the target, in metres, at which the attack begins.</param>
    /// <param name="width">Edge length in metres of the box around the weapon within which the attack hits.</param>
    private static AttackAction Blow(ClipSet clips, float time, float distance, float least, float most, float width = 1) => new(clips)
    {
        HitTime = time, AttackDistance = distance, DamageMin = least, DamageMax = most, DamageBoxExtends = new Vector3(width),
    };

    /// <param name="Family">The name in the tags of the creature's behaviours. Kinds with the same family share their behaviours.</param>
    /// <param name="Notices">Distance in metres at which the creature notices players. A value between the two is picked at random.</param>
    private sealed record Way(string Family, (float From, float To) Notices)
    {
        /// <summary>See <see cref="MobInfo.VisionSectorDotFactor"/>.</summary>
        public float Sight { get; init; } = -1;

        /// <summary>Distance in metres to the nearest player at which a timid creature feels safe and stops running.</summary>
        public float Safe { get; init; } = 12;

        /// <summary>How far a creature follows a player beyond the distance at which it notices players, in metres.</summary>
        public float Chases { get; init; } = 8;

        /// <summary>Turning speed in radians a second.</summary>
        public float Agility { get; init; } = 5;

        /// <summary>Seconds that the creature takes to reach its full speed.</summary>
        public float Start { get; init; } = 0.5f;

        public IReadOnlyList<AttackAction> Blows { get; init; } = [];

        public string Tag(string mood) => $"Mobs/{(Family == "Bird" ? "Simple" : "Fight")}/{Family}{mood}";
    }
}
