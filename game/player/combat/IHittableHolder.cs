using System.Diagnostics.CodeAnalysis;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Somebody who can be dead.</summary>
public interface IDead
{
    bool IsDead();
}

/// <summary>A service that knows whom the player can hit.</summary>
public interface IHittableHolder : IBean
{
    /// <summary>The target nearest to the local player within that distance.</summary>
    bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist);
}

/// <summary>Takes hits that were sent to all.</summary>
public interface IRPCDamageReceiver
{
    void RPCApplyDamage(DamageContainer damage);
}

/// <summary>Makes the weapon in hand live and harmless.</summary>
public interface IPlayerWeaponHandler
{
    void EnableWeaponTrigger(int comboNumber);

    void DisableWeaponTrigger(int comboNumber);
}
