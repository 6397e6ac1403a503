namespace Drelan.Kesh.Mission.Boss;

/// <summary>A boss's health. Only the host changes it; the others hear of it.</summary>
public sealed class BossHealth : Component, IStateStream
{
    private NetworkObject? networkObject;
    private float maxHealth;
    private float currentHealth;
    private bool healthChanged;

    public float HealthPercent => maxHealth > 0 ? currentHealth / maxHealth : 0;

    /// <summary>How every copy begins; what has happened since then comes from the host.</summary>
    public void Begin(float max, float current) => (maxHealth, currentHealth, healthChanged) = (max, current, true);

    public void SetHealth(float value)
    {
        if (!float.IsFinite(value) || networkObject is not { IsMine: true })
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

    public float GetHealth() => currentHealth;

    public float GetMaxHealth() => maxHealth;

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
        currentHealth = Math.Clamp(value, 0, maxHealth);
    }

    protected override void OnCreated() => networkObject = SceneObject.Get<NetworkObject>();
}
