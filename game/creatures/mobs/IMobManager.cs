using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>The wild creatures around the players: who makes them, who has them, and what becomes of them.</summary>
public interface IMobManager : IBean, IEventController<MobEvent, MobEventParameters>, IHittableHolder
{
    /// <summary>Called by a spawner when its piece of land is there.</summary>
    void RegisterMobSpawner(MobSpawner spawner);

    /// <summary>Called by a spawner when its piece of land goes. Its creature stays.</summary>
    void UnregisterMobSpawner(MobSpawner spawner);

    /// <summary>Called by every creature on every client when it is set up.</summary>
    void RegisterMobInstance(MobBase mob);

    /// <summary>Called by every creature on every client when it is gone.</summary>
    void UnregisterMobInstance(MobBase mob);

    /// <summary>Takes a creature away for everybody, whoever owns it.</summary>
    void UnspawnMob(MobBase mob);

    /// <inheritdoc cref="UnspawnMob(MobBase)"/>
    /// <param name="mobId">What <see cref="SpawnMobManually"/> gave back.</param>
    void UnspawnMob(Guid mobId);

    /// <summary>Makes a creature for the tutorial, in place of one of a spawner nearby.</summary>
    /// <param name="mobType">None for any kind.</param>
    /// <param name="spawnNearPlayer">Two metres from the player, wherever the place given is.</param>
    /// <returns>The spawner's hash, 0 when there is none near.</returns>
    int SpawnRandomMob(string? mobType, Vector3 position, Quaternion rotation, bool spawnNearPlayer);

    /// <summary>A new list of all creatures that are nearer to the player than that.</summary>
    List<MobBase> GetNearMobs(float searchDist);

    /// <summary>The nearest of them. One that is dying still counts.</summary>
    MobBase? GetClosestMob(float searchDist);

    /// <summary>Called by a creature on every client when it dies.</summary>
    void MobDied(MobBase mob, DamageContainer damageContainer);

    /// <summary>Makes a creature that no spawner knows, owned by this player.</summary>
    /// <returns>Its id, see <see cref="MobBase.MobInstanceId"/>.</returns>
    Guid SpawnMobManually(string id, Vector3 position, Quaternion rotation);
}
