using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A scripted fight that is running on the host. It spawns the creatures, and ends when none is left.</summary>
internal sealed class MobEventHandler(MobEventInfo info, int hash, Vector3 placePosition, Quaternion placeRotation)
    : IPostInject, ISubBean, IDisposable
{
    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IEventMobManager eventMobManager = null!;

    private readonly List<Guid> actualMobs = [];
    private SceneObject? places;

    public void PostInject()
    {
        mobManager.AddListener<MobEvent>(OnMobDied, EventContextType.Scene);
        places = poolManager.GetFromPool(GameEngine.Current.Templates[info.Layout], placePosition, placeRotation);
        foreach (var (mob, place) in places.Get<MobEventPlace>()!.MobPlaces)
        {
            var position = terrainManager.TryGetPointOnTerrain(place.Transform.Position, out var ground)
                ? ground
                : place.Transform.Position;
            actualMobs.Add(mobManager.SpawnMobManually(mob, position, place.Transform.Rotation));
        }
    }

    /// <summary>
    /// Forgets creatures that have disappeared alive, as when all players have run away. If none is left, the fight is cancelled.
    /// </summary>
    public void Recount()
    {
        var there = mobManager.GetNearMobs(float.PositiveInfinity);
        if (actualMobs.RemoveAll(id => !there.Exists(mob => mob.MobInstanceId == id)) > 0 && actualMobs.Count == 0)
            eventMobManager.StopEvent(hash, EventResult.Cancel);
    }

    public void Dispose()
    {
        mobManager.RemoveListener<MobEvent>(OnMobDied, EventContextType.Scene);
        poolManager.ReturnToPool(places);
        foreach (var mob in actualMobs)
            mobManager.UnspawnMob(mob);
    }

    private void OnMobDied(MobEventParameters death)
    {
        if (actualMobs.Remove(death.MobInstanceId) && actualMobs.Count == 0)
            eventMobManager.StopEvent(
                hash, string.IsNullOrEmpty(death.damageContainer.DamageDealer) ? EventResult.Cancel : EventResult.Success);
    }
}
