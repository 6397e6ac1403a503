using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Projectiles;
using Drelan.Kesh.Mission.Skills;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>What the lord of the pond can take, and what he can do. Measures fit the marks that warn of his blows.</summary>
public static class VizuvPowers
{
    /// <summary>Minutes of blows: four for one who steps aside in between, a good one for three friends.</summary>
    public const float Health = 4000;

    /// <summary>Metres that his arms reach, with the anchor.</summary>
    public const float Reach = 4.2f;

    /// <summary>All that lies before him.</summary>
    private const float HalfCircle = 180;

    public static IEnumerable<BossInfo> Bosses =>
    [
        // Metres from the middle of his pond; he follows nobody further.
        new(BossName.Vizuv, MaxHealth: Health, EvadeRadius: 60,
            [new(1, [SkillName.VizuvSwipe, SkillName.VizuvWhirl, SkillName.VizuvThrow]), new(0.5f, [SkillName.VizuvSwipe, SkillName.VizuvWhirl])]),
    ];

    public static IEnumerable<SkillInfo> Skills =>
    [
        Blow(SkillName.VizuvSwipe, VizuvSkills.Swipe, VizuvSkills.Length, cooldown: 4, 28, 36),
        Blow(SkillName.VizuvWhirl, VizuvSkills.Whirl, VizuvSkills.WhirlLength, cooldown: 12, 34, 42) with { Effects = [EffectType.VizuvFreeze] },
        Blow(SkillName.VizuvThrow, VizuvSkills.Throw, VizuvSkills.Length, cooldown: 5, 0, 0) with
        {
            DamageDist = 45, ParticleEffect = "", ProjectilePrefab = VizuvTemplates.Mud, ProjectileTrajectoryType = ProjectileTrajectoryType.Ballistic,
            ProjectileLaunchType = ProjectileLaunchType.RandomTarget,
        },
    ];

    private static SkillInfo Blow(string skill, ClipSet clips, float length, float cooldown, float least, float most) => new(skill)
    {
        AnimOverrideController = clips, CastTime = VizuvSkills.Strike, AnimTime = length, Cooldown = cooldown, DamageMin = least, DamageMax = most,
        DamageDist = Reach, ConeAngle = HalfCircle, ParticleEffect = VizuvTemplates.Mark, Interruptable = false,
    };
}
