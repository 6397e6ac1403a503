using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Lifts a walking creature on to floors, beds and other low things that stop it. It can't walk round them, as its sensors only notice what
/// is higher than its knees.
/// </summary>
internal sealed class StepClimber(SceneObject creature)
{
    /// <summary>Heights of the lowest thing that stops a creature, and of the highest that it climbs, in metres.</summary>
    private const float Lowest = 0.05f, Highest = 0.4f;

    /// <summary>How far before the body a step is found, in metres.</summary>
    private const float Search = 0.05f;

    /// <summary>Height above the floor at which walls stand in the way even where they have a door, in metres.</summary>
    private const float Lintel = 2.2f;

    /// <summary>How fast a creature climbs, in metres a second.</summary>
    private const float Speed = 1.5f;

    private readonly Physics physics = creature.Engine.Physics;
    private readonly int built = creature.Engine.Layers.Mask(GameLayers.Building);
    private readonly Body body = creature.Get<Body>()!;
    private readonly Animator animator = creature.Get<Animator>()!;
    private readonly CapsuleCollider legs = creature.Get<CapsuleCollider>()!;
    private readonly SphereCollider breast = creature.Get<SphereCollider>()!;
    private Vector3 last;

    /// <summary>Has to be called in each physics step.</summary>
    /// <param name="player">Position of the player whom the creature hunts, or from whom it runs.</param>
    public void Update(Vector3 player)
    {
        var moved = Maths.Flat(creature.Transform.Position - last).Length();
        last = creature.Transform.Position;
        // Rays take time, so they are only cast while something holds the creature back.
        if (animator.AppliesMotion && moved < Maths.Flat(animator.Velocity).Length() * GameClock.PhysicsStep / 2
            && (IsStepBefore(legs.Radius, player) || IsStepBefore(breast.Offset.Z + breast.Radius, player)))
            body.Velocity = body.Velocity with { Y = Speed };
    }

    /// <param name="front">Distance from the creature's middle to the part of its body that the step may stop, in metres.</param>
    private bool IsStepBefore(float front, Vector3 player)
    {
        var (knees, way) = (creature.Transform.Position + Vector3.UnitY * Highest, creature.Transform.Forward * (front + Search));
        if (!physics.Raycast(knees + way, -Vector3.UnitY, out var top, Highest - Lowest, built) || top.Normal.Y < 0.99f
            || physics.Raycast(knees, way, out _, way.Length(), built))
            return false;
        // A player in a house is safe, even with its door open: no creature climbs while a wall or lintel is between them. The ray begins
        // further back, as a creature at the doorstep is below the lintel already.
        var from = knees - way + Vector3.UnitY * (Lintel - top.Distance);
        var line = player with { Y = from.Y } - from;
        return !physics.Raycast(from, line, out _, line.Length(), built);
    }
}
