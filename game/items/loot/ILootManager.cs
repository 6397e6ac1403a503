using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>Lets dead creatures leave something behind.</summary>
public interface ILootManager : IBean
{
    /// <summary>Rolls a loot table here and drops the result on the ground.</summary>
    void Add(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier);

    /// <summary>Asks the host to do so: for the one client that owns what has died.</summary>
    void SendLootEvent(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier);
}
