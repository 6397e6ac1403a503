using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>Drops the loot of dead creatures.</summary>
public interface ILootManager : IBean
{
    /// <summary>Rolls a loot table on this client, and drops the result.</summary>
    void Add(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier);

    /// <summary>
    /// Asks the host to roll a loot table and drop the result. Only the client that owns the dead creature may call this, or the loot is
    /// dropped several times.
    /// </summary>
    void SendLootEvent(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier);
}
