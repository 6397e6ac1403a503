namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A wild creature.</summary>
public abstract class MobBase : Component
{
    public abstract float Health { get; }

    public abstract float MaxHealth { get; }

    /// <summary>Text key of its name.</summary>
    public abstract string Title { get; }
}
