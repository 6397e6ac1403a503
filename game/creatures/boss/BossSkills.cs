using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Projectiles;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The skills of a boss in its current phase: which ones are ready, whom they hit, and what they do. Only the host uses it.
/// </summary>
internal sealed class BossSkills(Transform boss) : ISubBean
{
    /// <summary>Height above a player's feet at which projectiles are aimed, in metres.</summary>
    private const float AimHeight = 1;

    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>The skills of the current phase, with the seconds until each of them is ready again.</summary>
    private readonly Dictionary<ISkillInfo, float> phaseSkills = [];
    private readonly List<NetworkPlayer> inside = [];

    /// <summary>The point at which the next projectile is aimed.</summary>
    public Vector3 TargetPos { get; private set; }

    public void Learn(BossPhaseInfo phase)
    {
        phaseSkills.Clear();
        foreach (var tag in phase.Skills)
            if (databaseManager.FindInfo<ISkillInfo>(tag) is { } skill)
                phaseSkills.Add(skill, 0);
    }

    public void Recover(float seconds)
    {
        foreach (var skill in phaseSkills.Keys)
            phaseSkills[skill] = Math.Max(0, phaseSkills[skill] - seconds);
    }

    /// <summary>Returns the skill with this tag if it belongs to the current phase and is ready, otherwise null.</summary>
    public ISkillInfo? FindReady(string tag)
    {
        foreach (var (skill, left) in phaseSkills)
            if (left <= 0 && skill.GetName() == tag)
                return skill;
        return null;
    }

    /// <summary>Returns a random skill that is ready and would hit somebody, or null.</summary>
    public ISkillInfo? Choose(float targetDistance)
    {
        ISkillInfo[] useful = [.. phaseSkills.Where(pair => pair.Value <= 0).Select(pair => pair.Key).Where(skill =>
            IsMissile(skill) ? FindInside(skill).Count > 0 : skill.GetDamageDistance() >= targetDistance)];
        return useful.Random();
    }

    public void Spend(ISkillInfo skill) => phaseSkills[skill] = skill.GetSkillCooldown();

    public static bool IsMissile(ISkillInfo skill) => skill.GetProjectilePrefab().Length > 0;

    /// <summary>Chooses the target of a projectile. False if no player is within the skill's reach.</summary>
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

    /// <summary>Damages all players within the skill's reach by the same amount, and applies the skill's effects to them.</summary>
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

    /// <summary>The living players within the skill's reach. The next call reuses the returned list.</summary>
    public List<NetworkPlayer> FindInside(ISkillInfo skill)
    {
        inside.Clear();
        foreach (var player in playersIdManager.GetAllPlayerInstances())
            if (player.IsLiving
                && IsInside(
                    player.Transform.Position - boss.Position, boss.Rotation, skill.GetDamageDistance(), skill.GetDamageConeAngle()))
                inside.Add(player);
        return inside;
    }

    /// <summary>Whether a player at this offset from the boss is in front of it and within its reach.</summary>
    /// <param name="cone">Largest angle from the boss's right-hand side, in radians. Any value above π, such as 180, covers all that lies
    /// in front.</param>
    internal static bool IsInside(Vector3 way, Quaternion rotation, float distance, float cone)
    {
        var local = Maths.Normal(Vector3.Transform(way, Quaternion.Conjugate(rotation)));
        return local.Z > 0 && way.Length() <= distance && MathF.Atan2(local.Z, local.X) < cone;
    }

    private static Vector3 Above(NetworkPlayer player) => player.Transform.Position + Vector3.UnitY * AimHeight;

    private static Vector3 RandomInBall() =>
        Maths.Normal(new(Random.Shared.Range(-1f, 1), Random.Shared.Range(-1f, 1), Random.Shared.Range(-1f, 1)))
            * MathF.Cbrt(Random.Shared.NextSingle());
}
