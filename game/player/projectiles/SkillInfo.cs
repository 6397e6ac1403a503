/*
 * Holds the settings of one skill as an immutable record and offers them through the getters of
 * ISkillInfo. Values are set when the record is created, and the getters return them unchanged,
 * without checks or conversions. Whatever a skill leaves out keeps the default given here, so a
 * changed default alters all skills that rely on it. SkillsDatabase collects the records.
 */
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Skills;

/// <summary>The data of a skill. Effects and projectiles are names of templates, the sound is a key, and times are in seconds.</summary>
public sealed record SkillInfo([property: SelectiveString("SkillsNames")] string SkillName) : ISkillInfo
{
    public string Icon { get; init; } = "";

    public float Cooldown { get; init; }

    public bool Interruptable { get; init; } = true;

    /// <summary>
    /// Empty by default instead of null, so it can be looped over without a check.
    /// </summary>
    [SelectiveString("EffectsTypes")]
    public IReadOnlyList<string> Effects { get; init; } = [];

    /// <summary>
    /// Null means that the skill brings no clips of its own. The text properties use an empty
    /// string for the same purpose.
    /// </summary>
    public ClipSet? AnimOverrideController { get; init; }

    public string PreParticleEffect { get; init; } = "";

    public bool ProlongPreSkillEffect { get; init; }

    public string ParticleEffect { get; init; } = "";

    public string PostParticleEffect { get; init; } = "";

    public string SkillSound { get; init; } = "";

    public bool SingleAnim { get; init; } = true;

    /// <summary>
    /// Independent of DamageMax, and both start at 0. A skill that sets just DamageMax to 20
    /// therefore has a range from 0 to 20.
    /// </summary>
    public float DamageMin { get; init; }

    public float DamageMax { get; init; }

    public float DamageDist { get; init; }

    /// <summary>
    /// Largest angle from the boss's right-hand side at which players are hit, in radians. Any value above π, such as 180, covers all that
    /// lies in front of the boss.
    /// </summary>
    public float ConeAngle { get; init; }

    public float CastTime { get; init; }

    public float AnimTime { get; init; }

    public float Period { get; init; }

    public string ProjectilePrefab { get; init; } = "";

    /// <summary>
    /// Left out, this is CurrentTarget, the enum's zero value. In the same way,
    /// ProjectileTrajectoryType falls back to Linear. Renumbering either enum would change such
    /// skills.
    /// </summary>
    public ProjectileLaunchType ProjectileLaunchType { get; init; }

    public ProjectileTrajectoryType ProjectileTrajectoryType { get; init; }

    public bool CorrectTargetPosOnCastEnd { get; init; } = true;

    public string GetName() => SkillName;

    public ClipSet? GetAnimOverrideController() => AnimOverrideController;

    public string GetSkillPreEffect() => PreParticleEffect;

    public string GetSkillEffect() => ParticleEffect;

    public string GetSkillPostEffect() => PostParticleEffect;

    public bool IsPreSkillEffectProlonged() => ProlongPreSkillEffect;

    public string GetSkillIcon() => Icon;

    public IReadOnlyList<string> GetEffects() => Effects;

    public bool IsInterruptable() => Interruptable;

    public bool IsSingleAnim() => SingleAnim;

    public string GetProjectilePrefab() => ProjectilePrefab;

    public ProjectileLaunchType GetProjectileLaunchType() => ProjectileLaunchType;

    public ProjectileTrajectoryType GetProjectileTrajectoryType() => ProjectileTrajectoryType;

    public float GetCastTime() => CastTime;

    public float GetAnimTime() => AnimTime;

    public bool IsTargetPosCorrectedAtCastEnd() => CorrectTargetPosOnCastEnd;

    public float GetMinDamageAmount() => DamageMin;

    public float GetMaxDamageAmount() => DamageMax;

    /// <summary>
    /// Still in radians: a ConeAngle of 180 is returned as 180, not turned into π.
    /// </summary>
    public float GetDamageConeAngle() => ConeAngle;

    public float GetDamageDistance() => DamageDist;

    public float GetSkillCooldown() => Cooldown;

    public float GetPeriod() => Period;

    public string GetSkillSound() => SkillSound;
}

/// <summary>
/// Adds nothing to the general database but a type of its own, by which the skills can be told from
/// other data.
/// </summary>
public sealed class SkillsDatabase(IEnumerable<SkillInfo> entities) : Database<SkillInfo>(entities);
