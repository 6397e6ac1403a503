using Drelan.Kesh.Mission.PlayerStats;
using static Drelan.Kesh.Mission.PlayerStats.PlayerStatModifierType;

namespace Drelan.Kesh.Content.Player;

/// <summary>All changes that clothes, weapons and effects can make to the stats. Numbered modifiers grow by equal steps.</summary>
public static class StatModifiers
{
    public static IEnumerable<PlayerStatModifierInfo> All =>
    [
        .. Family("Health/MaxHealth", 0, 13, PlayerStatType.MaxHealth, Const, 5),
        .. Family("Health/HealthRegen", 0, 11, PlayerStatType.HealthRegen, Const, 0.25f),
        .. Family("Health/HealthRegenBuff", 1, 10, PlayerStatType.HealthRegen, Percent, 10, "0"),
        .. Family("Stamina/MaxStamina", 0, 19, PlayerStatType.MaxStamina, Const, 5),
        .. Family("Stamina/StaminaRegen", 0, 11, PlayerStatType.StaminaRegen, Const, 1),
        .. Family("Stamina/StaminaRegenBuff", 1, 10, PlayerStatType.StaminaRegen, Percent, 5, "0"),
        .. Family("Defensive/Defense", 0, 8, PlayerStatType.Defense, Const, -0.04f),
        .. Family("Defensive/BlockChance", 0, 4, PlayerStatType.BlockChance, Const, 5),
        .. Family("Coldness/ColdResist", 0, 4, PlayerStatType.ColdnessResist, Const, 0.5f),
        .. Family("Movement/MovementSpeed", 0, 9, PlayerStatType.MovementSpeed, Percent, 2),
        .. Family("Attacks/CritChance", 0, 9, PlayerStatType.CritChance, Const, 0.02f),
        .. Family("Attacks/CritDamage", 0, 9, PlayerStatType.CritDamage, Const, 0.1f),
        .. Family("Attacks/CritDamageSmall", 0, 2, PlayerStatType.CritDamage, Const, 0.04f),
        .. Family("Attacks/AttackPower", 0, 9, PlayerStatType.AttackPower, Percent, 5),
        .. new[] { 5, 10, 15, 20, 25, 30, 35, 40 }.Select(
            percent => new PlayerStatModifierInfo($"Attacks/AttackSpeed{percent}", PlayerStatType.AttackSpeed, Percent, percent)),
        .. Needs.Rest,
        .. Singles,
    ];

    private static IEnumerable<PlayerStatModifierInfo> Singles =>
    [
        new(PlayerStatModifierName.MaxHealthDefault, PlayerStatType.MaxHealth, Const, 0),
        new(PlayerStatModifierName.HealthRegenDefault, PlayerStatType.HealthRegen, Const, 0),
        new(PlayerStatModifierName.HealthRegenDelayDefault, PlayerStatType.HealthRegenDelay, Const, 0),
        new(PlayerStatModifierName.MaxStaminaDefault, PlayerStatType.MaxStamina, Const, 0),
        new(PlayerStatModifierName.StaminaRegenDefault, PlayerStatType.StaminaRegen, Const, 0),
        new(PlayerStatModifierName.StaminaRegenDelayDefault, PlayerStatType.StaminaRegenDelay, Const, 0),
        new("Stamina/StaminaRegenDebuff", PlayerStatType.StaminaRegen, Percent, -20),
        new("Stamina/StaminaRegenDebuffMedium", PlayerStatType.StaminaRegen, Percent, -40),
        new("Stamina/StaminaRegenDebuffStrong", PlayerStatType.StaminaRegen, Percent, -65),
        new("Stamina/StaminaRegenBuff", PlayerStatType.StaminaRegen, Percent, 30),
        new("Stamina/SprintStaminaCost", PlayerStatType.SprintStaminaCost, Percent, -20),
        new("Stamina/JumpStaminaCost", PlayerStatType.JumpStaminaCost, Percent, -20),
        new("Stamina/DashStaminaCost", PlayerStatType.DashStaminaCost, Percent, -20),
        new("Coldness/ColdnessResistDefault", PlayerStatType.ColdnessResist, Const, 0),
        new("Coldness/ColdnessResistClothesWeak", PlayerStatType.ColdnessResist, Const, 0.75f),
        new("Coldness/ColdnessResistClothesMedium", PlayerStatType.ColdnessResist, Const, 1.5f),
        new("ResourcesMultiplier/X2", PlayerStatType.ResourcesMultiplier, Percent, 100),
        new("InventoryStackMultiplier/X2", PlayerStatType.InventoryStackMultiplier, Percent, 100),
        new("FoodTimeMultiplier/X2", PlayerStatType.FoodTimeMultiplier, Percent, 100),
        // This percentage is written as a fraction: the share of the maximum health that each tick takes. All others are in hundredths.
        new("DoTs/DamageOverTimeWeak", PlayerStatType.PeriodicalDamage, Percent, 0.01f),
        new("Movement/MovementSpeedDebuffWeak", PlayerStatType.MovementSpeed, Percent, -25),
        new("Attacks/AttackSpeedDebuffWeak", PlayerStatType.AttackSpeed, Percent, -20),
        new("Attacks/AttackSpeed08", PlayerStatType.AttackSpeed, Percent, 8),
        new("Attacks/AttackSpeed09", PlayerStatType.AttackSpeed, Percent, 9),
        new("Block/ShieldBranchesBlockAmount", PlayerStatType.BlockAmount, Const, 5),
        new("Block/ShieldBranchesBlockChance", PlayerStatType.BlockChance, Const, 35),
        new("Block/ShieldBranchesBlockSector", PlayerStatType.BlockSectorDotFactor, Const, -0.4f),
        new("Block/ShieldBranchesStaminaThreshold", PlayerStatType.BlockStaminaCost, Const, 15),
        new("Block/ShieldWoodBlockAmount", PlayerStatType.BlockAmount, Const, 9),
        new("Block/ShieldWoodBlockChance", PlayerStatType.BlockChance, Const, 50),
        new("Block/ShieldWoodBlockSector", PlayerStatType.BlockSectorDotFactor, Const, -0.6f),
        new("Block/ShieldWoodStaminaThreshold", PlayerStatType.BlockStaminaCost, Const, 12),
    ];

    /// <param name="step">How much each modifier adds to the one before. The first one adds a single step.</param>
    private static IEnumerable<PlayerStatModifierInfo> Family(
        string name, int first, int last, string stat, PlayerStatModifierType type, float step, string digits = "00") =>
        Enumerable.Range(first, last - first + 1).Select(number =>
            new PlayerStatModifierInfo(name + number.ToString(digits), stat, type, step * (number - first + 1)));
}
