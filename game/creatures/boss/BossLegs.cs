using System.Numerics;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>Moves a boss by its animations, walking or sliding. Only the host uses it.</summary>
internal sealed class BossLegs(SceneObject boss)
{
    /// <summary>Turning speed, in radians a second.</summary>
    private const float RotationSpeed = 3;

    /// <summary>Factor for the turning speed during a dash.</summary>
    private const float DashTurnFactor = 3;

    private readonly Animator animator = boss.Get<Animator>()!;
    private float moveTime;

    private Transform Transform => boss.Transform;

    private float Delta => boss.Engine.Clock.Delta;

    public void BeginMove() => moveTime = 0;

    public void Go(Vector3 direction, bool isDashing)
    {
        direction = Maths.Normal(Maths.Flat(direction));
        Turn(Transform.Position + direction, RotationSpeed * (isDashing ? DashTurnFactor : 1) * Delta);
        var local = Transform.ToLocalDirection(direction);
        animator.SetFloat("Forward", local.Z);
        animator.SetFloat("Side", local.X);
        animator.SetBool("Dash", isDashing);
    }

    /// <summary>Dashes towards a point. True if the boss has arrived, or has tried for the longest time allowed, in seconds.</summary>
    public bool DashTo(Vector3 point, float reach, float longest)
    {
        Go(point - Transform.Position, isDashing: true);
        moveTime += Delta;
        return Vector3.Distance(Maths.Flat(point), Maths.Flat(Transform.Position)) <= reach || moveTime > longest;
    }

    public void Stop()
    {
        animator.SetBool("Dash", false);
        animator.SetFloat("Forward", 0);
        animator.SetFloat("Side", 0);
    }

    /// <summary>Turns the boss towards a place without moving it. Has to be called in each frame until it faces the place.</summary>
    public void TurnTo(Vector3 place) => Turn(place, RotationSpeed * Delta);

    public void FaceAtOnce(Vector3 place) => Turn(place, MathF.PI);

    /// <param name="most">Largest angle to turn by, in radians.</param>
    private void Turn(Vector3 place, float most)
    {
        var way = Maths.Flat(place - Transform.Position);
        if (way.LengthSquared() > 0.01f)
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, Maths.Look(way), Math.Min(most * Maths.ToDegrees, 180));
    }
}
