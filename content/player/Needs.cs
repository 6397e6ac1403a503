using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Content.Player;

/// <summary>From what point on cold and weariness tell.</summary>
public static class Needs
{
    public const string RestedWeak = "Fatigue/RestedWeak";
    public const string RestedStrong = "Fatigue/RestedStrong";

    /// <summary>Sleep well, and you get less tired than you were.</summary>
    public static IEnumerable<PlayerStatModifierInfo> Rest =>
    [
        new(RestedWeak, PlayerStatType.FatiguePower, PlayerStatModifierType.Const, -0.1f),
        new(RestedStrong, PlayerStatType.FatiguePower, PlayerStatModifierType.Const, -0.16f),
    ];

    /// <summary>By body warmth. Without the last one, a chill would never pass.</summary>
    public static IEnumerable<ColdTriggerInfo> Cold =>
    [
        new("Triggers/Coldness/Hard", 35, EffectType.StaminaRegenDebuffStrong),
        new("Triggers/Coldness/Medium", 35.5f, EffectType.StaminaRegenDebuffMedium),
        new("Triggers/Coldness/Weak", 36, EffectType.StaminaRegenDebuff),
        new("Triggers/Coldness/None", 37, ""),
    ];

    /// <summary>By fatigue.</summary>
    public static IEnumerable<FatigueTriggerInfo> Fatigue =>
    [
        new(FatigueTriggerType.None, 0, ""),
        new(FatigueTriggerType.Weak, 20, EffectType.StaminaRegenDebuff),
        new(FatigueTriggerType.Medium, 50, EffectType.StaminaRegenDebuffMedium),
        new(FatigueTriggerType.Hard, 80, EffectType.StaminaRegenDebuffStrong),
    ];
}
