using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Content;

/// <summary>All tables of authored records. Lists of all records of a kind come out in this order.</summary>
public static class ContentDatabases
{
    public static IEnumerable<Database> All =>
    [
        new SoundDatabase(SoundRecords.All),
        new PlayerStatsDatabase(Player.PlayerStats.All),
        new PlayerStatModifierDatabase(StatModifiers.All),
        new EffectsDatabase(Player.Effects.All),
        new ColdTriggersDatabase(Needs.Cold),
        new FatigueTriggersDatabase(Needs.Fatigue),
    ];
}
