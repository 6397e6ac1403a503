using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Boss;

public enum BossAction
{
    Engaged = 0,
    PhaseSwitched = 1,
    SkillUsed = 2,
    Death = 3,
    Despawned = 4,
}

/// <summary>Raised on the host for everything that a boss does.</summary>
public abstract class OnBossEvent : BaseEvent;

/// <param name="lastPlayerName">Name of the player at whom the skill is aimed, or who has killed the boss.</param>
public readonly record struct OnBossEventParameters(
    string bossName, int phaseNumber, string? skillName, string? lastPlayerName, BossAction action);
