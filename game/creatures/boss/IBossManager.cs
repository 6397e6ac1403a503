using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>Manages the bosses and their arenas.</summary>
public interface IBossManager : IBean, IHittableHolder, IEventController<OnBossEvent, OnBossEventParameters>
{
    /// <summary>Spawns a boss for all players, on the host only. Null if there is one of that name already.</summary>
    /// <param name="caller">Actor number of the player who has called the boss and pays for it, or 0.</param>
    BossBehaviour? SpawnWorldBoss(string bossName, Vector3 position, int caller = 0);

    /// <summary>Called by an arena when it is set up. A second arena for the same boss is destroyed.</summary>
    void RegisterBossArena(BossArena arena);

    /// <summary>Called by a boss on every client when it starts.</summary>
    void OnBossInstantiated(BossBehaviour bossBehaviour);

    /// <summary>Whether a place is out of reach of the blow that a boss strikes now, as this client shows it.</summary>
    bool IsOutOfReach(Vector3 place);
}
