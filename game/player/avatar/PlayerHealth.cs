using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

public sealed class PlayerHealth : OwnedHealth
{
    /// <summary>Freezes the health, so that nothing changes it, or releases it.</summary>
    public void SetFreeze(bool value) => IsFrozen = value;
}
