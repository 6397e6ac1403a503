using Drelan.Kesh.Mission.PlayerStats;
using static Drelan.Kesh.Mission.PlayerStats.PlayerStatType;

namespace Drelan.Kesh.Content.Player;

/// <summary>The player's stats before clothes, food and weather change them.</summary>
public static class PlayerStats
{
    public static IEnumerable<PlayerStatInfo> All =>
    [
        new(MaxHealth, 100) { StatIcon = "hearts" },
        new(HealthRegen, 1) { StatIcon = "hearts" },
        new(HealthRegenDelay, 5),
        new(HealthRegenPeriod, 1),
        new(MaxStamina, 100) { StatIcon = "sprint" },
        new(StaminaRegenDelay, 1),
        new(StaminaRegen, 15) { StatIcon = "sprint" },
        new(SprintStaminaCost, 10),
        new(JumpStaminaCost, 10),
        new(DashStaminaCost, 20),
        new(ColdnessResist, 1) { StatIcon = "snowflake-1" },
        new(FatiguePower, 0.03f) { StatIcon = "night-sleep" },
        new(PeriodicalDamage, 0) { StatIcon = "poison-bottle" },
        new(MovementSpeed, 1) { StatIcon = "sprint", StatCurve = Curve.Linear((0.3f, 0.3f), (2, 2)) },
        new(AttackSpeed, 1) { StatIcon = "broadsword", StatCurve = Curve.Linear((0.3f, 0.3f), (2.5f, 2.5f)) },
        new(BlockChance, 0) { StatIcon = "edged-shield", StatCurve = Curve.Linear((0, 0), (90, 90)) },
        new(BlockAmount, 0) { StatIcon = "edged-shield" },
        // No direction has a greater factor than straight ahead, which has 1: without a shield there is no block.
        new(BlockSectorDotFactor, 1) { StatIcon = "edged-shield" },
        new(BlockStaminaCost, 0) { StatIcon = "sprint" },
        new(AttackPower, 1) { StatIcon = "broadsword" },
        new(CritChance, 0.05f) { StatIcon = "broadsword", StatCurve = Curve.Linear((0, 0), (1, 1)) },
        new(CritDamage, 1.5f) { StatIcon = "broadsword" },
        // The share of damage that gets through: 1 without armour, and still a quarter with the best.
        new(Defense, 1) { StatIcon = "edged-shield", StatCurve = Curve.Linear((0.25f, 0.25f), (2, 2)) },
        new(ResourcesMultiplier, 1),
        new(InventoryStackMultiplier, 1),
        new(FoodTimeMultiplier, 1),
    ];

    /// <summary>The stats that the inventory shows.</summary>
    public static IReadOnlyList<StatUIInfo> Rows =>
    [
        Row(MaxHealth, ""), Row(HealthRegen, "/s", 1, 2), Row(MaxStamina, ""), Row(StaminaRegen, "/s"),
        Row(ColdnessResist, "", 1, 1), Row(Defense, "%", 100), Row(CritChance, "%", 100), Row(CritDamage, "%", 100),
        Row(AttackSpeed, "%", 100),
    ];

    private static StatUIInfo Row(string stat, string postfix, float multiplier = 1, int places = 0) =>
        new() { StatName = stat, Postfix = postfix, Multiplier = multiplier, RoundPrecision = places, ViewType = StatViewType.StatValue };
}
