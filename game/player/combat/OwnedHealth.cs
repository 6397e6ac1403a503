namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Health that only its object's owner changes; the others hear of it.</summary>
public abstract class OwnedHealth : Component, IStateStream
{
    private NetworkObject? networkObject;
    private float maxHealth;
    private float currentHealth;
    private bool healthChanged;

    /// <summary>It can't be changed for now.</summary>
    public bool IsFrozen { get; protected set; }

    /// <summary>How every copy begins; what has happened since then comes from the owner.</summary>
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

    /// <summary>For whoever shows it: whether it is new since the last question.</summary>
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
