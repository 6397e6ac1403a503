namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>A creature whose name and health are shown above its head.</summary>
public interface IBarBearer
{
    Transform Transform { get; }

    /// <summary>Translation key of the creature's name.</summary>
    string Title { get; }

    float Health { get; }

    float MaxHealth { get; }

    /// <summary>Height of the head above the feet, in metres.</summary>
    float HeadHeight { get; }

    /// <summary>Factor for the size of the bar, and for the distance from which it is visible.</summary>
    float BarSize => 1;

    /// <summary>Whether the creature can be seen. A boss may be under water, for instance.</summary>
    bool IsInSight => true;
}
