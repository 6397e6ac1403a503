using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>The woods are still empty.</summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class MobManager : Component, IMobManager, IPostResolved, IAbsent
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<MobEvent, MobEventParameters>? eventController;

    public void PostResolved() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    public void AddListener<TA>(Action<MobEventParameters> action, EventContextType eventContextType) where TA : MobEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<MobEventParameters> action, EventContextType eventContextType) where TR : MobEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void RegisterMobSpawner(MobSpawner spawner) { }

    public void UnregisterMobSpawner(MobSpawner spawner) { }

    public void RegisterMobInstance(MobBase mob) { }

    public void UnregisterMobInstance(MobBase mob) { }

    public void UnspawnMob(MobBase mob) { }

    public void UnspawnMob(Guid mobId) { }

    public int SpawnRandomMob(string? mobType, Vector3 position, Quaternion rotation, bool spawnNearPlayer) => 0;

    public List<MobBase> GetNearMobs(float searchDist) => [];

    public MobBase? GetClosestMob(float searchDist) => null;

    public void MobDied(MobBase mob, DamageContainer damageContainer) { }

    public Guid SpawnMobManually(string id, Vector3 position, Quaternion rotation) => Guid.Empty;

    public bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist)
    {
        hittable = null;
        return false;
    }
}
