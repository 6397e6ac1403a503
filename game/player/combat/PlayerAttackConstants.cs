namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Settings of the leap towards the target with which a combo begins.</summary>
public sealed record PlayerAttackConstants
{
    /// <summary>The share of the distance that is covered, over the share of the leap's time that has passed.</summary>
    public Curve ChaiseCurve { get; init; } = Curve.Linear((0, 0), (1, 1));

    /// <summary>Duration of the leap, in seconds. The weapon reaches the target just as the leap ends.</summary>
    public float ChaiseTime { get; init; } = 0.17f;
}
