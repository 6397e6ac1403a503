using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.MobManager.MobBehaviours;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>How each kind of creature lives, and how it fights. What it is worth is in <see cref="Wildlife"/>.</summary>
public static class Beasts
{
    private static readonly Dictionary<string, Way> ways = new()
    {
        // The timid. From behind one comes close: none of them looks round while it eats. A deer takes fright before it takes flight,
        // and then leaves the reach of arrows.
        [MobType.Hare] = new("Hare", (7, 10)) { Sight = -0.3f, Agility = 7, Start = 0.2f },
        [MobType.Deer] = new("Deer", (7, 10)) { Sight = -0.5f, Safe = Archery.Range + 1, Start = 0.6f },
        [MobType.Owl] = new("Bird", (6, 9)),
        [MobType.Duck] = new("Duck", (6, 9)),

        // A fox snaps and is easily shaken off.
        [MobType.Fox] = new("Fox", (7, 10)) { Sight = 0, Chases = 5, Start = 0.3f, Blows = [Blow(BeastAttacks.Bite, 0.7f, 1.2f, 5, 7), Blow(BeastAttacks.Pounce, 0.9f, 2.4f, 7, 9)] },
        // A boar sees badly and turns slowly, but what it runs down stays down.
        [MobType.Boar] = new("Boar", (7, 10)) { Sight = 0.2f, Chases = 8, Agility = 2.5f, Blows = [Blow(BeastAttacks.Charge, 1.2f, 3.8f, 17, 22, 0.8f)] },
        [MobType.Moose] = new("Moose", (7, 10)) { Sight = 0, Chases = 6, Agility = 3, Blows = [Blow(BeastAttacks.Hooves, 1.12f, 1.7f, 28, 34, 1.2f), Blow(BeastAttacks.Antlers, 1.07f, 2.4f, 25, 31)] },
        // A wolf does not give up.
        [MobType.Wolf] = new("Wolf", (7, 10)) { Sight = -0.3f, Chases = 16, Start = 0.3f, Blows = [Blow(BeastAttacks.Bite, 0.7f, 1.6f, 16, 19), Blow(BeastAttacks.Pounce, 0.9f, 2.8f, 18, 22)] },

        // Long arms sweep over more than short ones. The drowned are slow, and strike like a falling tree.
        [MobType.Utopec] = new("Utopec", (9, 12)) { Sight = -0.2f, Agility = 3, Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 18, 23), Blow(MonsterClips.Smash, 0.86f, 1.3f, 26, 32)] },
        [MobType.Tsytsoha] = new("Tsytsoha", (9, 12)) { Chases = 10, Blows = [Blow(MonsterClips.Lunge, 0.78f, 2, 23, 28), Blow(MonsterClips.Claw, 0.74f, 1.4f, 19, 24, 1.5f)] },
        [MobType.Imp] = new("Imp", (15, 18)) { Chases = 8, Agility = 7, Start = 0.2f, Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 8, 10), Blow(MonsterClips.Lunge, 0.78f, 2, 9, 12)] },
        [MobType.ImpGreen] = new("Imp", (15, 18)) { Chases = 8 },
        [MobType.Pushchevik] = new("Pushchevik", (9, 12)) { Sight = 0, Agility = 3, Blows = [Blow(MonsterClips.Smash, 0.86f, 1.3f, 24, 30), Blow(MonsterClips.Claw, 0.74f, 1.4f, 19, 24, 1.5f)] },
        [MobType.Volkolak] = new("Volkolak", (10, 13)) { Chases = 18, Start = 0.3f, Blows = [Blow(MonsterClips.Claw, 0.74f, 1.4f, 21, 26, 1.5f), Blow(MonsterClips.Lunge, 0.78f, 2, 24, 29)] },
        // What her claws touch goes on hurting.
        [MobType.Baga] = new("Baga", (10, 13)) { Blows = [Blow(MonsterClips.Smash, 0.86f, 1.3f, 26, 32), Blow(MonsterClips.Lunge, 0.78f, 2, 23, 28) with { Effects = [EffectType.BagaPoison] }] },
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

    /// <summary>It goes after players.</summary>
    public static bool Fights(string mob) => ways[mob] is var way && ways.Values.Any(kin => kin.Family == way.Family && kin.Blows.Count > 0);

    private static IEnumerable<MobBehaviourBaseInfo> BehavioursOf(string mob, Way way) =>
    [
        new SimpleBehaviourIdleInfo(way.Tag("Idle"), Puppets.Creatures.Wild(mob).IdleActions),
        IsBird(mob) ? new SimpleBirdBehaviourActiveInfo(way.Tag("Active"))
            : way.Blows.Count == 0 ? new CowardGroundedBehaviorActiveInfo(way.Tag("Active"), way.Safe, way.Agility, AccelerationTime: way.Start)
            : new AggressiveGroundedBehaviourActiveInfo(way.Tag("Active"), way.Blows, way.Agility, AccelerationTime: way.Start, HitAnimationTime: 0.06f),
        new SimpleBirdBehaviourDieInfo(way.Tag("Die")),
    ];

    /// <param name="time">Seconds until it hits.</param>
    /// <param name="distance">Metres to the target from which it begins.</param>
    /// <param name="width">Metres of the box round the weapon.</param>
    private static AttackAction Blow(ClipSet clips, float time, float distance, float least, float most, float width = 1) => new(clips)
    {
        HitTime = time, AttackDistance = distance, DamageMin = least, DamageMax = most, DamageBoxExtends = new Vector3(width),
    };

    /// <param name="Family">What its behaviours are named after; kinds may share them.</param>
    /// <param name="Notices">Metres.</param>
    private sealed record Way(string Family, (float From, float To) Notices)
    {
        /// <summary>See <see cref="MobInfo.VisionSectorDotFactor"/>.</summary>
        public float Sight { get; init; } = -1;

        /// <summary>Metres from the nearest player at which the timid feel safe.</summary>
        public float Safe { get; init; } = 12;

        /// <summary>Metres that it follows beyond where it notices.</summary>
        public float Chases { get; init; } = 8;

        /// <summary>Radians a second.</summary>
        public float Agility { get; init; } = 5;

        /// <summary>Seconds until it runs.</summary>
        public float Start { get; init; } = 0.5f;

        public IReadOnlyList<AttackAction> Blows { get; init; } = [];

        public string Tag(string mood) => $"Mobs/{(Family == "Bird" ? "Simple" : "Fight")}/{Family}{mood}";
    }
}
