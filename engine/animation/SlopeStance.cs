using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Fits a figure to the slope below it: the body of an animal lies along it, people put each foot on it. One ray a few times a
/// second makes it cheap enough for every figure; <see cref="FeetOnGround"/> also finds steps.
/// </summary>
public sealed class SlopeStance : Component
{
    /// <summary>Seconds between two searches for the ground.</summary>
    private const float SearchInterval = 0.12f;

    /// <summary>How far the ground may lie above or below the figure, in metres. If it is farther down, the figure is in the air.</summary>
    private const float MaxOffset = 0.35f;

    private const float Steepest = 0.9f;

    private Animator? animator;
    private (Vector3 Normal, float Height) ground = (Vector3.UnitY, 0);
    private float untilLook;

    /// <summary>Layers that count as ground.</summary>
    public int Mask { get; set; } = Physics.AllLayers;

    /// <summary>Height in the world at which the figure swims. Ground below it doesn't count, as it would pull the figure down.</summary>
    public float Afloat { get; set; } = float.MinValue;

    protected override void OnEnabled() => animator = SceneObject.Get<Animator>();

    protected override void OnLateUpdate()
    {
        if (animator is null)
            return;
        var seconds = Engine.Clock.Delta;
        untilLook -= seconds;
        if (untilLook <= 0)
        {
            untilLook = SearchInterval;
            ground = Look();
        }
        var normal = Transform.ToLocalDirection(ground.Normal);
        var rise = new Vector2(-normal.X, -normal.Z) / MathF.Max(normal.Y, 0.1f);
        rise *= MathF.Min(1, Steepest / MathF.Max(rise.Length(), 1e-4f));
        var wanted = new Vector3(rise.X, ground.Height / Transform.Scale.Y, rise.Y);
        animator.Skeleton.StandOn(Vector3.Lerp(animator.Skeleton.Slope, wanted, MathF.Min(1, seconds * 8)));
    }

    private (Vector3, float) Look()
    {
        const float Above = 0.6f;
        var place = Transform.Position;
        return Engine.Physics.Raycast(place + new Vector3(0, Above, 0), -Vector3.UnitY, out var hit, Above + MaxOffset, Mask)
            && hit.Point.Y > Afloat
            ? (hit.Normal, MathF.Min(Above - hit.Distance, MaxOffset))
            : (Vector3.UnitY, 0);
    }
}
