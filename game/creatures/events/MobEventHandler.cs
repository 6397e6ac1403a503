using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A scripted fight that is running on the host. It spawns the creatures, and ends when none is left.</summary>
internal sealed class MobEventHandler(MobEventInfo info, int hash, Vector3 placePosition, Quaternion placeRotation)
    : IPostInject, ISubBean, IDisposable
{
    /// <summary>Distance from the place of the fight within which a player counts as still fighting, in metres.</summary>
    private const float FightRadius = 30;

    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IEventMobManager eventMobManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    /// <summary>The living creatures by their ids, each with its place.</summary>
    private readonly Dictionary<Guid, MobEventSpawner> actualMobs = [];
    private SceneObject? places;

    public void PostInject()
    {
        mobManager.AddListener<MobEvent>(OnMobDied, EventContextType.Scene);
        places = poolManager.GetFromPool(GameEngine.Current.Templates[info.Layout], placePosition, placeRotation);
        foreach (var spawner in places.Get<MobEventPlace>()!.MobPlaces)
            Spawn(spawner);
    }

    /// <summary>
    /// Handles creatures that have disappeared alive, as when the player whose game controlled them has run away or lost the connection.
    /// They come back if another player is still there. Otherwise, the fight is cancelled when none is left.
    /// </summary>
    public void Recount()
    {
        var there = mobManager.GetNearMobs(float.PositiveInfinity);
        var goesOn = playersIdManager.GetAllPlayerInstances()
            .Any(player => Vector3.Distance(player.Transform.Position, placePosition) < FightRadius);
        foreach (var (id, spawner) in actualMobs.Where(known => !there.Exists(mob => mob.MobInstanceId == known.Key)).ToArray())
        {
            actualMobs.Remove(id);
            if (goesOn)
                Spawn(spawner);
        }
        if (actualMobs.Count == 0)
            eventMobManager.StopEvent(hash, EventResult.Cancel);
    }

    public void Dispose()
    {
        mobManager.RemoveListener<MobEvent>(OnMobDied, EventContextType.Scene);
        poolManager.ReturnToPool(places);
        foreach (var mob in actualMobs.Keys)
            mobManager.UnspawnMob(mob);
    }

    private void Spawn(MobEventSpawner spawner)
    {
        var place = spawner.Place.Transform;
        var position = terrainManager.TryGetPointOnTerrain(place.Position, out var ground) ? ground : place.Position;
        actualMobs.Add(mobManager.SpawnMobManually(spawner.MobName, position, place.Rotation), spawner);
    }

    private void OnMobDied(MobEventParameters death)
    {
        if (actualMobs.Remove(death.MobInstanceId) && actualMobs.Count == 0)
            eventMobManager.StopEvent(
                hash, string.IsNullOrEmpty(death.damageContainer.DamageDealer) ? EventResult.Cancel : EventResult.Success);
    }
}
