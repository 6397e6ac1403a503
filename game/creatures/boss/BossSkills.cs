using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>What a boss can do in its present phase, whom it would hit, and the blow itself. For the host.</summary>
internal sealed class BossSkills(Transform boss) : ISubBean
{
    /// <summary>Metres above his feet at which a player is aimed at.</summary>
    private const float AimHeight = 1;

    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>The skills of the phase with the seconds until they can be used again.</summary>
    private readonly Dictionary<ISkillInfo, float> phaseSkills = [];
    private readonly List<NetworkPlayer> inside = [];

    /// <summary>Where the next missile goes.</summary>
    public Vector3 TargetPos { get; private set; }

    public void Learn(BossPhaseInfo phase)
    {
        phaseSkills.Clear();
        foreach (var tag in phase.Skills)
            if (databaseManager.ContainsInfo(tag) && databaseManager.GetInfo(tag) is ISkillInfo skill)
                phaseSkills.Add(skill, 0);
    }

    public void Recover(float seconds)
    {
        foreach (var skill in phaseSkills.Keys)
            phaseSkills[skill] = Math.Max(0, phaseSkills[skill] - seconds);
    }

    /// <summary>The skill of that name, if the phase has it and it can be used now.</summary>
    public ISkillInfo? FindReady(string tag)
    {
        foreach (var (skill, left) in phaseSkills)
            if (left <= 0 && skill.GetName() == tag)
                return skill;
        return null;
    }

    /// <summary>Any skill that would reach somebody.</summary>
    public ISkillInfo? Choose(float targetDistance)
    {
        ISkillInfo[] useful = [.. phaseSkills.Where(pair => pair.Value <= 0).Select(pair => pair.Key).Where(skill =>
            IsMissile(skill) ? FindInside(skill).Count > 0 : skill.GetDamageDistance() >= targetDistance)];
        return useful.Random();
    }

    public void Spend(ISkillInfo skill) => phaseSkills[skill] = skill.GetSkillCooldown();

    public static bool IsMissile(ISkillInfo skill) => skill.GetProjectilePrefab().Length > 0;

    /// <summary>Picks the missile's target. False when nobody stands where it could fly.</summary>
    public bool Aim(ISkillInfo skill, NetworkPlayer? current)
    {
        var around = FindInside(skill);
        if (around.Count == 0)
            return false;
        var place = boss.Position;
        TargetPos = skill.GetProjectileLaunchType() switch
        {
            ProjectileLaunchType.CurrentTarget => Above(current ?? around[0]),
            ProjectileLaunchType.RandomTarget => Above(around.Random()!),
            ProjectileLaunchType.FarestTarget => Above(around.MinBy(player => Vector3.DistanceSquared(player.Transform.Position, place))!),
            ProjectileLaunchType.RandomPoint => place + Maths.Flat(RandomInBall() * skill.GetDamageDistance()),
            _ => TargetPos,
        };
        return true;
    }

    /// <summary>Everybody before the boss takes the same blow, and what comes with it.</summary>
    public void Strike(ISkillInfo skill)
    {
        var damage = new DamageContainer
        {
            DamageAmount = Random.Shared.Range(skill.GetMinDamageAmount(), skill.GetMaxDamageAmount()),
            DamageDealerPosition = boss.Position,
        };
        foreach (var player in FindInside(skill).ToArray())
        {
            player.ApplyDamage(damage);
            foreach (var effect in skill.GetEffects())
                player.ApplyEffect(effect);
        }
    }

    /// <summary>Who lives and stands in the skill's cone.</summary>
    public List<NetworkPlayer> FindInside(ISkillInfo skill)
    {
        inside.Clear();
        foreach (var player in playersIdManager.GetAllPlayerInstances())
            if (!player.IsDead() && !player.IsSpirit()
                && IsInside(player.Transform.Position - boss.Position, boss.Rotation, skill.GetDamageDistance(), skill.GetDamageConeAngle()))
                inside.Add(player);
        return inside;
    }

    /// <summary>Whether somebody who stands that far off is before the boss and within its reach.</summary>
    /// <param name="cone">Measured from the boss's right; 180 is all that lies before it.</param>
    internal static bool IsInside(Vector3 way, Quaternion rotation, float distance, float cone)
    {
        var local = Maths.Normal(Vector3.Transform(way, Quaternion.Conjugate(rotation)));
        return local.Z > 0 && way.Length() <= distance && MathF.Atan2(local.Z, local.X) < cone;
    }

    private static Vector3 Above(NetworkPlayer player) => player.Transform.Position + Vector3.UnitY * AimHeight;

    private static Vector3 RandomInBall() =>
        Maths.Normal(new(Random.Shared.Range(-1f, 1), Random.Shared.Range(-1f, 1), Random.Shared.Range(-1f, 1))) * MathF.Cbrt(Random.Shared.NextSingle());
}
