using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Lifts a walking creature on to floors, beds and other low things in its way. Its sensors don't notice them. If it ran against the edge of
/// a floor, it would get stuck or be thrown into the air.
/// </summary>
/// <param name="reach">Distance from the creature's middle to the part of its body that meets steps first, in metres.</param>
internal sealed class StepClimber(SceneObject creature, float reach)
{
    /// <summary>Heights of the lowest and of the highest thing that a creature climbs, in metres.</summary>
    private const float Lowest = 0.03f, Highest = 0.4f;

    /// <summary>How far before the body steps are always found, in metres.</summary>
    private const float Search = 0.05f;

    /// <summary>How long before the arrival at a step a moving creature finds it, in seconds.</summary>
    private const float Foresight = 0.12f;

    /// <summary>How fast a creature climbs, in metres a second.</summary>
    private const float ClimbingSpeed = 2.5f;

    /// <summary>Speed in metres a second below which a creature doesn't climb, as it would float before the step.</summary>
    private const float Slowest = 0.3f;

    private readonly Physics physics = creature.Engine.Physics;
    private readonly int built = creature.Engine.Layers.Mask(GameLayers.Building);
    private readonly Body body = creature.Get<Body>()!;
    private readonly Animator animator = creature.Get<Animator>()!;

    private bool isClimbing;

    /// <summary>Speed of the creature's animation, in metres a second.</summary>
    private float Pace => Maths.Flat(animator.Velocity).Length();

    /// <summary>Has to be called in each physics step while the creature walks.</summary>
    public void Update()
    {
        var climbed = isClimbing;
        isClimbing = animator.AppliesMotion && Pace > Slowest && FindStep(Ahead(reach)) > 0;
        if (isClimbing)
            body.Velocity = body.Velocity with { Y = ClimbingSpeed };
        else if (climbed)
            // At the top, the creature would fly on.
            body.Velocity = body.Velocity with { Y = Math.Min(0, body.Velocity.Y) };
    }

    /// <summary>Returns how far before its middle a creature looks out for things that a part of its body is about to meet, in metres.</summary>
    /// <param name="front">Distance from the creature's middle to this part of its body, in metres.</param>
    public float Ahead(float front) => front + Search + Pace * Foresight;

    /// <summary>Returns the height of the step at a distance before the creature, in metres. 0 if there is none.</summary>
    public float FindStep(float distance)
    {
        var (knees, way) = (creature.Transform.Position + Vector3.UnitY * Highest, creature.Transform.Forward * distance);
        return physics.Raycast(knees + way, -Vector3.UnitY, out var top, Highest - Lowest, built) && top.Normal.Y > 0.99f
            && !physics.Raycast(knees, way, out _, distance, built) ? Highest - top.Distance : 0;
    }
}
