namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The leap towards the target with which a combo begins.</summary>
public sealed record PlayerAttackConstants
{
    /// <summary>Share of the way over the share of the time.</summary>
    public Curve ChaiseCurve { get; init; } = Curve.Linear((0, 0), (1, 1));

    /// <summary>Seconds.</summary>
    public float ChaiseTime { get; init; } = 0.25f;
}
