using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Manages the wild creatures around the players: how they appear, who owns them, and what happens when they die.</summary>
public interface IMobManager : IBean, IEventController<MobEvent, MobEventParameters>, IHittableHolder
{
    /// <summary>Called by a spawner when its part of the land has been loaded.</summary>
    void RegisterMobSpawner(MobSpawner spawner);

    /// <summary>Called by a spawner when its part of the land is unloaded. Its creature stays.</summary>
    void UnregisterMobSpawner(MobSpawner spawner);

    /// <summary>Called by every creature on every client when it is set up.</summary>
    void RegisterMobInstance(MobBase mob);

    /// <summary>Called by every creature on every client when it is gone.</summary>
    void UnregisterMobInstance(MobBase mob);

    /// <summary>Removes a creature for all players, whoever owns it.</summary>
    void UnspawnMob(MobBase mob);

    /// <inheritdoc cref="UnspawnMob(MobBase)"/>
    /// <param name="mobId">The id that <see cref="SpawnMobManually"/> has returned.</param>
    void UnspawnMob(Guid mobId);

    /// <summary>Spawns a creature for the tutorial, in place of one of a spawner nearby.</summary>
    /// <param name="mobType">Null or empty picks a random type.</param>
    /// <param name="spawnNearPlayer">Whether the creature appears two metres from the player instead of at the given position.</param>
    /// <returns>The hash of the spawner, or 0 if there is none nearby.</returns>
    int SpawnRandomMob(string? mobType, Vector3 position, Quaternion rotation, bool spawnNearPlayer);

    /// <summary>Returns a new list of all creatures within this distance of the player, in metres.</summary>
    List<MobBase> GetNearMobs(float searchDist);

    /// <summary>The creature nearest to the player within this distance. One that is dying counts as well.</summary>
    MobBase? GetClosestMob(float searchDist);

    /// <summary>Called by a creature on every client when it dies.</summary>
    void MobDied(MobBase mob, DamageContainer damageContainer);

    /// <summary>Spawns a creature without a spawner. The local player owns it.</summary>
    /// <returns>The creature's <see cref="MobBase.MobInstanceId"/>.</returns>
    Guid SpawnMobManually(string id, Vector3 position, Quaternion rotation);
}
