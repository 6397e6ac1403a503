using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Boss;

public interface IBossInfo : IInfo
{
    float GetMaxHealth();

    float GetInitHealth();

    /// <summary>Distance in metres from which players no longer take part in the fight.</summary>
    float GetEvadeRadius();

    IReadOnlyList<BossPhaseInfo> GetPhases();
}

/// <summary>The data of a boss. Its name is also that of its template.</summary>
public sealed record BossInfo(
    [property: SelectiveString("BossesNames")] string BossName, float MaxHealth, float EvadeRadius, IReadOnlyList<BossPhaseInfo> Phases)
    : IBossInfo
{
    /// <summary>Health at the beginning of the fight. Full by default.</summary>
    public float InitHealth { get; init; } = MaxHealth;

    public string GetName() => BossName;

    public float GetMaxHealth() => MaxHealth;

    public float GetInitHealth() => InitHealth;

    public float GetEvadeRadius() => EvadeRadius;

    public IReadOnlyList<BossPhaseInfo> GetPhases() => Phases;
}

/// <param name="ActivationHealthPercent">Share of the boss's health at which the phase begins, 0 to 1.</param>
/// <param name="Skills">Tags of the skills that the boss has in this phase.</param>
public sealed record BossPhaseInfo(float ActivationHealthPercent, [property: SelectiveString("SkillsNames")] IReadOnlyList<string> Skills);

public sealed class BossesDatabase(IEnumerable<BossInfo> entities) : Database<BossInfo>(entities);
