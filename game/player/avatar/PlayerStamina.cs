namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>An avatar's stamina. It isn't sent to other players: only the local player's value counts.</summary>
public sealed class PlayerStamina : Component
{
    private float maxStamina;
    private float currentStamina;
    private bool staminaChanged;

    /// <summary>Whether the stamina is frozen, so that nothing changes it.</summary>
    public bool IsFrozen { get; private set; }

    public void SetStamina(float value)
    {
        if (IsFrozen)
            return;
        currentStamina = Math.Clamp(value, 0, maxStamina);
        staminaChanged = true;
    }

    public void ChangeStamina(float amount) => SetStamina(currentStamina + amount);

    public void SetMaxStamina(float value)
    {
        maxStamina = value;
        staminaChanged = true;
    }

    public void SetFreeze(bool value) => IsFrozen = value;

    public float GetMaxStamina() => maxStamina;

    public float GetStamina() => currentStamina;

    public bool CheckAndResetStaminaChanged(out float maxSt, out float st)
    {
        (maxSt, st) = (maxStamina, currentStamina);
        var changed = staminaChanged;
        staminaChanged = false;
        return changed;
    }
}
