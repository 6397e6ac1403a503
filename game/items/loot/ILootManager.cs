using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>Drops the loot of dead creatures.</summary>
public interface ILootManager : IBean
{
    /// <summary>Rolls a loot table on this client, and drops the result.</summary>
    void Add(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier);

    /// <summary>
    /// Asks the host to roll a loot table and drop the result. The client that owns the dead creature calls this. Two clients may do so if
    /// the creature gets another owner in the moment of its death, but the host drops its loot only once.
    /// </summary>
    /// <param name="creature">The number of the creature's <see cref="NetworkObject"/>; 0 for loot that no creature leaves.</param>
    void SendLootEvent(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier, long creature = 0);

    /// <summary>
    /// Drops the loot of a dead creature if nobody has asked for it, as its owner has lost the connection. Does nothing on guests' clients.
    /// </summary>
    /// <param name="creature">The number of the creature's <see cref="NetworkObject"/>.</param>
    void DropOnce(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier, long creature);
}
