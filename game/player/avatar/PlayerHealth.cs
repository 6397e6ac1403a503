using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

public sealed class PlayerHealth : OwnedHealth
{
    private bool isFrozen;

    /// <summary>Whether a cut scene plays, which freezes the health too, whatever <see cref="SetFreeze"/> says meanwhile.</summary>
    public bool IsInCutScene { get; set; }

    public override bool IsFrozen => isFrozen || IsInCutScene;

    /// <summary>Freezes the health, so that nothing changes it, or releases it.</summary>
    public void SetFreeze(bool value) => isFrozen = value;
}
