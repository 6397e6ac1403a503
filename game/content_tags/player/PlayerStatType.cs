/*
 * Names the stats of a player as constants, most of them in the form group/stat. The class holds
 * only the keys: values, units and limits are not set here. Its namespace differs from that of the
 * item tags, so users need a using directive for it.
 */
namespace Drelan.Kesh.Mission.PlayerStats;

/// <summary>Content tags of a player's stats.</summary>
public static class PlayerStatType
{
    public const string MaxHealth = "Health/MaxHealth";
    public const string HealthRegen = "Health/HealthRegen";
    public const string HealthRegenDelay = "Health/HealthRegenDelay";
    public const string HealthRegenPeriod = "Health/HealthRegenPeriod";
    public const string MaxStamina = "Stamina/MaxStamina";
    public const string StaminaRegenDelay = "Stamina/StaminaRegenDelay";
    public const string StaminaRegen = "Stamina/StaminaRegen";
    /// <summary>
    /// StaminaActions is a group apart from Stamina. The prefix "Stamina/" leaves it out, while
    /// "Stamina" without the slash matches both.
    /// </summary>
    public const string SprintStaminaCost = "StaminaActions/SprintStaminaCost";
    public const string JumpStaminaCost = "StaminaActions/JumpStaminaCost";
    public const string DashStaminaCost = "StaminaActions/DashStaminaCost";
    public const string ColdnessResist = "Coldness/ColdnessResist";
    public const string FatiguePower = "Fatigue/FatiguePower";
    public const string PeriodicalDamage = "Health/PeriodicalDamage";
    public const string MovementSpeed = "Movement/MovementSpeed";
    public const string AttackSpeed = "Attacks/AttackSpeed";
    public const string BlockChance = "Block/BlockChance";
    public const string BlockAmount = "Block/BlockAmount";
    public const string BlockSectorDotFactor = "Block/BlockSectorDotFactor";
    /// <summary>
    /// Grouped with blocking, so a search through StaminaActions/ finds the costs of sprint, jump
    /// and dash but not this one.
    /// </summary>
    public const string BlockStaminaCost = "Block/BlockStaminaCost";
    public const string AttackPower = "Attacks/AttackPower";
    public const string CritChance = "Attacks/CritChance";
    public const string CritDamage = "Attacks/CritDamage";
    public const string Defense = "Defensive/Defense";
    /// <summary>
    /// This and the next two tags have no group: splitting them at the slash gives one part, not
    /// two.
    /// </summary>
    public const string ResourcesMultiplier = "ResourcesMultiplier";
    public const string InventoryStackMultiplier = "InventoryStackMultiplier";
    public const string FoodTimeMultiplier = "FoodTimeMultiplier";
}
