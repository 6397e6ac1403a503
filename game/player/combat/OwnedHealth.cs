namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Health that only the object's owner can change. The other machines receive its value.</summary>
public abstract class OwnedHealth : Component, IStateStream
{
    private NetworkObject? networkObject;
    private float maxHealth;
    private float currentHealth;
    private bool healthChanged;

    /// <summary>Whether the health is frozen, so that nothing changes it.</summary>
    public virtual bool IsFrozen => false;

    /// <summary>Sets the initial values, on every copy. Later changes come from the owner.</summary>
    public void Begin(float max, float current) => (maxHealth, currentHealth, healthChanged) = (max, current, true);

    public float GetHealth() => currentHealth;

    public float GetMaxHealth() => maxHealth;

    public void SetHealth(float value)
    {
        if (IsFrozen || !float.IsFinite(value) || networkObject is not { IsMine: true })
            return;
        currentHealth = Math.Clamp(value, 0, maxHealth);
        healthChanged = true;
    }

    public void ChangeHealth(float amount) => SetHealth(currentHealth + amount);

    public void SetMaxHealth(float value) => (maxHealth, healthChanged) = (value, true);

    /// <summary>Returns whether the values have changed since the last call, for the display that shows them.</summary>
    public bool CheckAndResetHealthChanged(out float max, out float current)
    {
        (max, current) = (maxHealth, currentHealth);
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
