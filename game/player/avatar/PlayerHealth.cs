namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>An avatar's health. Only its owner changes it; the others hear of it.</summary>
public sealed class PlayerHealth : Component, IStateStream
{
    private NetworkObject? networkObject;
    private float maxHealth;
    private float currentHealth;
    private bool healthChanged;
    private bool freeze;

    public void SetHealth(float value)
    {
        if (freeze || !float.IsFinite(value) || networkObject is not { IsMine: true })
            return;
        currentHealth = Math.Clamp(value, 0, maxHealth);
        healthChanged = true;
    }

    public void ChangeHealth(float amount) => SetHealth(currentHealth + amount);

    public void SetMaxHealth(float value)
    {
        maxHealth = value;
        healthChanged = true;
    }

    /// <summary>A frozen value doesn't change.</summary>
    public void SetFreeze(bool value) => freeze = value;

    public float GetMaxHealth() => maxHealth;

    public float GetHealth() => currentHealth;

    public bool CheckAndResetHealthChanged(out float maxHp, out float hp)
    {
        (maxHp, hp) = (maxHealth, currentHealth);
        var changed = healthChanged;
        healthChanged = false;
        return changed;
    }

    public void WriteState(StateWriter state) => state.Write(currentHealth);

    public void ReadState(StateReader state)
    {
        var value = state.ReadFloat();
        if (!float.IsFinite(value))
            return;
        healthChanged |= MathF.Abs(value - currentHealth) > 1e-4f;
        currentHealth = value;
    }

    protected override void OnCreated() => networkObject = SceneObject.Get<NetworkObject>();
}
