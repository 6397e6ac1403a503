using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A wild creature.</summary>
public abstract class MobBase : Component, IDead
{
    /// <summary>Its kind.</summary>
    public MobInfo Info { get; protected set; } = null!;

    public float Health { get; protected set; }

    public float MaxHealth => Info.MaxHealth;

    /// <summary>Text key of its name.</summary>
    public string Title => Info.GetTitle();

    /// <summary>What weapons hit.</summary>
    public Hittable Hittable { get; protected set; } = null!;

    /// <summary>Empty for a creature that was made without one.</summary>
    public Guid MobInstanceId { get; protected set; }

    public string GetMobName() => Info.GetName();

    public MobInfo GetMobInfo() => Info;

    public float GetHealthPercent() => Health / MaxHealth;

    public bool IsDead() => Health <= 0;
}
