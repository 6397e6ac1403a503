using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Projectiles;
using Drelan.Kesh.Mission.Skills;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The health and the attacks of Vizuv, the lord of the pond. Their ranges fit the marks that warn of them.</summary>
public static class VizuvPowers
{
    /// <summary>
    /// Takes about four minutes of blows from one player who steps aside in between, and a little over a minute from three
    /// players.
    /// </summary>
    public const float Health = 4000;

    /// <summary>How far Vizuv's arms reach with the anchor, in metres.</summary>
    public const float ArmReach = 4.2f;

    /// <summary>Angle in degrees within which Vizuv's blows hit: everything in front of him.</summary>
    private const float HalfCircle = 180;

    public static IEnumerable<BossInfo> Bosses =>
    [
        // EvadeRadius is the distance in metres from the pond's middle beyond which Vizuv follows nobody.
        new(BossName.Vizuv, MaxHealth: Health, EvadeRadius: 60,
            [new(1, [SkillName.VizuvSwipe, SkillName.VizuvWhirl, SkillName.VizuvThrow]),
                new(0.5f, [SkillName.VizuvSwipe, SkillName.VizuvWhirl])]),
    ];

    public static IEnumerable<SkillInfo> Skills =>
    [
        Blow(SkillName.VizuvSwipe, VizuvSkills.Swipe, VizuvSkills.Length, cooldown: 4, 28, 36),
        Blow(SkillName.VizuvWhirl, VizuvSkills.Whirl, VizuvSkills.WhirlLength, cooldown: 12, 34, 42) with
        {
            Effects = [EffectType.VizuvFreeze],
        },
        Blow(SkillName.VizuvThrow, VizuvSkills.Throw, VizuvSkills.Length, cooldown: 5, 0, 0) with
        {
            DamageDist = 45, ParticleEffect = "", ProjectilePrefab = VizuvTemplates.Mud,
            ProjectileTrajectoryType = ProjectileTrajectoryType.Ballistic, ProjectileLaunchType = ProjectileLaunchType.RandomTarget,
        },
    ];

    private static SkillInfo Blow(string skill, ClipSet clips, float length, float cooldown, float least, float most) => new(skill)
    {
        AnimOverrideController = clips, CastTime = VizuvSkills.Strike, AnimTime = length, Cooldown = cooldown, DamageMin = least,
        DamageMax = most, DamageDist = ArmReach, ConeAngle = HalfCircle, ParticleEffect = VizuvTemplates.Mark, Interruptable = false,
    };
}
