/*
 * Gives read access to what defines a boss's skill: its effects, animation, projectile, timing,
 * damage and sound. SkillInfo implements it by returning its own properties. The interface is
 * declared outside any namespace, so code in other namespaces can name it without a using.
 */
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Projectiles;

/// <summary>A skill of a boss.</summary>
public interface ISkillInfo : IInfo
{
    ClipSet? GetAnimOverrideController();

    string GetSkillPreEffect();

    string GetSkillEffect();

    string GetSkillPostEffect();

    bool IsPreSkillEffectProlonged();

    string GetSkillIcon();

    IReadOnlyList<string> GetEffects();

    bool IsInterruptable();

    bool IsSingleAnim();

    string GetProjectilePrefab();

    ProjectileLaunchType GetProjectileLaunchType();

    ProjectileTrajectoryType GetProjectileTrajectoryType();

    float GetCastTime();

    float GetAnimTime();

    bool IsTargetPosCorrectedAtCastEnd();

    float GetMinDamageAmount();

    float GetMaxDamageAmount();

    float GetDamageConeAngle();

    float GetDamageDistance();

    float GetSkillCooldown();

    float GetPeriod();

    string GetSkillSound();
}
