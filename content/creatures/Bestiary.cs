using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.Skills;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The database tables of all creatures.</summary>
public static class Bestiary
{
    public static IEnumerable<Database> Databases =>
    [
        new MobDatabase(Beasts.All),
        new MobBehaviourDatabase(Beasts.Behaviours),
        new MobEventDatabase(Ambushes.All),
        new BossesDatabase(VizuvPowers.Bosses),
        new SkillsDatabase(VizuvPowers.Skills),
    ];
}
