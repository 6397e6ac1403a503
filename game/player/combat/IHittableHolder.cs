using System.Diagnostics.CodeAnalysis;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>A creature or player that can die.</summary>
public interface IDead
{
    bool IsDead();
}

/// <summary>A service that finds targets for the player's attacks.</summary>
public interface IHittableHolder : IBean
{
    /// <summary>Finds the target nearest to the local player, within a distance in metres.</summary>
    bool TryGetClosestHittable([NotNullWhen(true)] out Hittable? hittable, float searchDist);
}

/// <summary>Receives hits as remote calls.</summary>
public interface IRPCDamageReceiver
{
    void RPCApplyDamage(DamageContainer damage);
}

/// <summary>Lets the weapon in the player's hand hit targets, or not.</summary>
public interface IPlayerWeaponHandler
{
    void EnableWeaponTrigger(int comboNumber);

    void DisableWeaponTrigger(int comboNumber);
}
