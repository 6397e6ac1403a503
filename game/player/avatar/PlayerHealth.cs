using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

public sealed class PlayerHealth : OwnedHealth
{
    /// <summary>A frozen value doesn't change.</summary>
    public void SetFreeze(bool value) => IsFrozen = value;
}
