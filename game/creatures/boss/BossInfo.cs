using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Boss;

public interface IBossInfo : IInfo
{
    float GetMaxHealth();

    float GetInitHealth();

    /// <summary>Players farther away are nobody to fight with, in metres.</summary>
    float GetEvadeRadius();

    IReadOnlyList<BossPhaseInfo> GetPhases();
}

/// <summary>A boss. Its name also names its template.</summary>
public sealed record BossInfo(
    [property: SelectiveString("BossesNames")] string BossName, float MaxHealth, float EvadeRadius, IReadOnlyList<BossPhaseInfo> Phases) : IBossInfo
{
    /// <summary>All of it unless said otherwise.</summary>
    public float InitHealth { get; init; } = MaxHealth;

    public string GetName() => BossName;

    public float GetMaxHealth() => MaxHealth;

    public float GetInitHealth() => InitHealth;

    public float GetEvadeRadius() => EvadeRadius;

    public IReadOnlyList<BossPhaseInfo> GetPhases() => Phases;
}

/// <param name="ActivationHealthPercent">Share of its health at which the phase begins, 0 to 1.</param>
/// <param name="Skills">Their tags.</param>
public sealed record BossPhaseInfo(float ActivationHealthPercent, [property: SelectiveString("SkillsNames")] IReadOnlyList<string> Skills);

public sealed class BossesDatabase(IEnumerable<BossInfo> entities) : Database<BossInfo>(entities);
