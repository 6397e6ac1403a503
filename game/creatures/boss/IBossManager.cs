using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>Bosses and the places where they are fought.</summary>
public interface IBossManager : IBean, IHittableHolder, IEventController<OnBossEvent, OnBossEventParameters>
{
    /// <summary>Host only: makes the boss for everybody. None when one of that name is there already.</summary>
    /// <param name="caller">Actor number of who called it, and pays for it; 0 for nobody.</param>
    BossBehaviour? SpawnWorldBoss(string bossName, Vector3 position, int caller = 0);

    /// <summary>Called by an arena when it is set up. A second one for the same boss is taken away.</summary>
    void RegisterBossArena(BossArena arena);

    /// <summary>Called by a boss on every client when it starts.</summary>
    void OnBossInstantiated(BossBehaviour bossBehaviour);
}
