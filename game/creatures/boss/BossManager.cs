using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>Bosses sleep yet.</summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class BossManager : Component, IBossManager, IPostResolved, IAbsent
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<OnBossEvent, OnBossEventParameters>? eventController;

    public void PostResolved() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    public BossBehaviour? SpawnWorldBoss(string bossName, Vector3 position) => null;

    public void RegisterBossArena(BossArena arena) { }

    public void OnBossInstantiated(BossBehaviour bossBehaviour) { }

    public void AddListener<TA>(Action<OnBossEventParameters> action, EventContextType eventContextType) where TA : OnBossEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBossEventParameters> action, EventContextType eventContextType) where TR : OnBossEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist)
    {
        hittable = null;
        return false;
    }
}
