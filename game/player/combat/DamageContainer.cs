using System.Numerics;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>One hit.</summary>
[NetworkType(236)]
public struct DamageContainer
{
    /// <summary>Before block and armour.</summary>
    public float DamageAmount;

    /// <summary>A player's persistent id, or a creature's tag; empty when nobody is to blame.</summary>
    public string? DamageDealer;

    /// <summary>Zero when it doesn't matter; then the hit can't be blocked.</summary>
    public Vector3 DamageDealerPosition;

    public bool IsCritical;

    /// <summary>What the dealer's luck makes of the loot.</summary>
    public float LootMultiplier;

    /// <summary>The second or third hit of a combo.</summary>
    public bool IsHardHit;
}
