using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Effects;

public enum EffectGroup
{
    Food = 0,
    HealthRegen = 10,
    Other = 20,
}

/// <summary>How many effects of a group may be active at once.</summary>
public readonly record struct EffectGroupLimit(EffectGroup Group, int Limit);

/// <param name="StatModifier">Name of the stat modifier that the effect applies.</param>
public readonly record struct StatModifierInfo([property: SelectiveString("PlayerStatModifiers")] string StatModifier);

public interface IEffectInfo
{
    string GetIcon();

    /// <summary>Duration in seconds. 0 or less for an endless effect.</summary>
    float GetLength();

    float GetTickPeriod();

    /// <summary>Whether the effect is saved and goes on in the next session.</summary>
    bool IsSaveableEffect();

    bool IsSaveableAfterDeath();

    bool IsEndless();

    bool IsPeriodical();

    /// <summary>Seconds that are added when the effect is applied again.</summary>
    float GetReapplyLengthIncrease();

    float GetReapplyChance();

    string GetTranslateKey();

    EffectGroup GetEffectGroup();

    IReadOnlyList<StatModifierInfo> GetStatModifiers();
}

/// <summary>An effect: a set of stat modifiers that is active for a while or until it is removed.</summary>
public sealed record EffectInfo([property: SelectiveString("EffectsTypes")] string EffectType) : IEffectInfo, IInfo
{
    public string Icon { get; init; } = "";

    public bool IsSaveable { get; init; }

    public float Length { get; init; }

    public float TickPeriod { get; init; }

    public bool SaveAfterDeath { get; init; }

    public string TranslateKey { get; init; } = "";

    public float ReapplyChance { get; init; } = 1;

    /// <summary>Share of the effect's length that is added when the effect is applied again.</summary>
    public float ReapplyLengthIncrease { get; init; } = 1;

    public EffectGroup EffectGroup { get; init; } = EffectGroup.Other;

    public IReadOnlyList<StatModifierInfo> StatModifiers { get; init; } = [];

    public string GetName() => EffectType;

    public string GetIcon() => Icon;

    public float GetLength() => Length;

    public float GetTickPeriod() => TickPeriod;

    public bool IsSaveableEffect() => IsSaveable;

    public bool IsSaveableAfterDeath() => SaveAfterDeath;

    public bool IsEndless() => Length <= 0;

    public bool IsPeriodical() => TickPeriod > 0;

    public float GetReapplyLengthIncrease() => ReapplyLengthIncrease * Length;

    public float GetReapplyChance() => ReapplyChance;

    public string GetTranslateKey() => TranslateKey;

    public EffectGroup GetEffectGroup() => EffectGroup;

    public IReadOnlyList<StatModifierInfo> GetStatModifiers() => StatModifiers;
}

public sealed class EffectsDatabase(IEnumerable<EffectInfo> entities) : Database<EffectInfo>(entities);
