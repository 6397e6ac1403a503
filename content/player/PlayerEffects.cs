using Drelan.Kesh.Mission.Effects;

namespace Drelan.Kesh.Content.Player;

public static class PlayerEffects
{
    /// <summary>How many effects of each group can be active at once.</summary>
    public static IReadOnlyList<EffectGroupLimit> Limits =>
        [new(EffectGroup.Food, 10), new(EffectGroup.HealthRegen, 10), new(EffectGroup.Other, 50)];

    public static IEnumerable<EffectInfo> All =>
    [
        .. Enumerable.Range(0, 12).Select(strength => new EffectInfo($"Effects/Health/HealthRegen{strength:00}")
        {
            Icon = "healing", IsSaveable = true, Length = 30, EffectGroup = EffectGroup.HealthRegen, TranslateKey = "EFFECT_HEALTH_REGEN",
            StatModifiers = [new($"Health/HealthRegen{strength:00}")],
        }),
        .. Enumerable.Range(1, 10).Select(comfort => new EffectInfo($"Effects/Mixed/Rested{comfort}")
        {
            Icon = "night-sleep", IsSaveable = true, SaveAfterDeath = true, Length = 300 + 60 * comfort, TranslateKey = "EFFECT_RESTED",
            StatModifiers = [new($"Health/HealthRegenBuff{comfort}"), new($"Stamina/StaminaRegenBuff{comfort}"), new(Refreshing(comfort))],
        }),
        Timed(EffectType.StaminaRegen, "sprint", 60, "EFFECT_STAMINA_REGEN", "Stamina/StaminaRegen03"),
        Timed(EffectType.StaminaRegenBuff, "sprint", 60, "EFFECT_STAMINA_REGEN_BUFF", "Stamina/StaminaRegenBuff"),
        Timed(EffectType.HealthStaminaRegen, "healing", 60, "EFFECT_HEALTH_STAMINA_REGEN", "Health/HealthRegen03",
            "Stamina/StaminaRegen03"),
        // The effects of cold and fatigue last as long as their cause. They are not saved, as their cause starts them anew in each game.
        Endless(EffectType.StaminaRegenDebuff, "tired-eye", "EFFECT_TIRED", "Stamina/StaminaRegenDebuff"),
        Endless(EffectType.StaminaRegenDebuffMedium, "tired-eye", "EFFECT_TIRED_MEDIUM", "Stamina/StaminaRegenDebuffMedium"),
        Endless(EffectType.StaminaRegenDebuffStrong, "tired-eye", "EFFECT_TIRED_STRONG", "Stamina/StaminaRegenDebuffStrong"),
        Endless(EffectType.Coldness, "snowflake-1", "EFFECT_COLDNESS", "Stamina/StaminaRegenDebuff"),
        Endless(EffectType.Warmness, "small-fire", "EFFECT_WARMNESS", "Coldness/ColdResist04", "Health/HealthRegen00"),
        Poison(EffectType.Poison, 20, "EFFECT_POISON"),
        Poison(EffectType.BagaPoison, 12, "EFFECT_BAGA_POISON"),
        new(EffectType.VizuvFreeze)
        {
            Icon = "snowflake-1", Length = 4, TranslateKey = "EFFECT_VIZUV_FREEZE",
            StatModifiers = [new("Movement/MovementSpeedDebuffWeak"), new("Attacks/AttackSpeedDebuffWeak")],
        },
        .. Foods.Effects,
    ];

    private static string Refreshing(int comfort) => comfort < 5 ? Needs.RestedWeak : Needs.RestedStrong;

    private static EffectInfo Timed(string effect, string icon, float seconds, string text, params string[] modifiers) => new(effect)
    {
        Icon = icon, IsSaveable = true, Length = seconds, TranslateKey = text,
        StatModifiers = [.. modifiers.Select(modifier => new StatModifierInfo(modifier))],
    };

    private static EffectInfo Endless(string effect, string icon, string text, params string[] modifiers) =>
        Timed(effect, icon, 0, text, modifiers) with { IsSaveable = false };

    private static EffectInfo Poison(string effect, float seconds, string text) => new(effect)
    {
        Icon = "poison-bottle", IsSaveable = true, Length = seconds, TickPeriod = 2, TranslateKey = text,
        StatModifiers = [new("DoTs/DamageOverTimeWeak")],
    };
}
