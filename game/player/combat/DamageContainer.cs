using System.Numerics;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>The damage of a single hit.</summary>
[NetworkType(236)]
public struct DamageContainer
{
    /// <summary>Damage points before blocking and armour reduce them.</summary>
    public float DamageAmount;

    /// <summary>The attacker: a player's persistent id or a creature's tag. Empty if nobody caused the damage.</summary>
    public string? DamageDealer;

    /// <summary>The attacker's position. If it is zero, the hit can't be blocked.</summary>
    public Vector3 DamageDealerPosition;

    public bool IsCritical;

    /// <summary>Factor for the amount of loot, from the attacker's stats.</summary>
    public float LootMultiplier;

    /// <summary>Whether this is the second or third attack of a combo.</summary>
    public bool IsHardHit;
}
