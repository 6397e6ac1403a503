using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Content.Player;

/// <summary>The levels from which cold and fatigue affect a player.</summary>
public static class Needs
{
    public const string RestedWeak = "Fatigue/RestedWeak";
    public const string RestedStrong = "Fatigue/RestedStrong";

    /// <summary>The modifiers of a player who has slept well. They turn the growth of his fatigue into recovery.</summary>
    public static IEnumerable<PlayerStatModifierInfo> Rest =>
    [
        new(RestedWeak, PlayerStatType.FatiguePower, PlayerStatModifierType.Const, -0.1f),
        new(RestedStrong, PlayerStatType.FatiguePower, PlayerStatModifierType.Const, -0.16f),
    ];

    /// <summary>
    /// The effects of cold, by body temperature in degrees. Without the last entry, the effect of a chill would never end.
    /// </summary>
    public static IEnumerable<ColdTriggerInfo> Cold =>
    [
        new("Triggers/Coldness/Hard", 35, EffectType.StaminaRegenDebuffStrong),
        new("Triggers/Coldness/Medium", 35.5f, EffectType.StaminaRegenDebuffMedium),
        new("Triggers/Coldness/Weak", 36, EffectType.StaminaRegenDebuff),
        new("Triggers/Coldness/None", 37, ""),
    ];

    /// <summary>The effects of fatigue, by its level.</summary>
    public static IEnumerable<FatigueTriggerInfo> Fatigue =>
    [
        new(FatigueTriggerType.None, 0, ""),
        new(FatigueTriggerType.Weak, 20, EffectType.StaminaRegenDebuff),
        new(FatigueTriggerType.Medium, 50, EffectType.StaminaRegenDebuffMedium),
        new(FatigueTriggerType.Hard, 80, EffectType.StaminaRegenDebuffStrong),
    ];
}
