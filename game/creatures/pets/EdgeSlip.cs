using System.Numerics;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>
/// Lets a pet fall that hangs in the air, as its head or back lies on the edge of a stairwell. Until it has landed, only its legs touch
/// anything.
/// </summary>
internal sealed class EdgeSlip(Body body, Collider trunk)
{
    /// <summary>Seconds for which a pet hangs before it slips off.</summary>
    private const float Hold = 0.3f;

    /// <summary>
    /// A pet is in the air if there is nothing from its knees down to this depth below its paws, in metres. On a slope, its paws are a
    /// little below the ground.
    /// </summary>
    private const float Knees = 0.2f, Depth = 0.15f;

    /// <summary>A pet that rises or falls more slowly hangs, in metres a second. In a leap, it is as slow only for a moment.</summary>
    private const float Slowest = 0.1f;

    private readonly int ground = body.Engine.Layers.Mask([.. GameLayers.Ground]);

    /// <summary>Seconds for which the pet has hung, and fallen after that.</summary>
    private float hanging;

    /// <summary>Has to be called in each physics step in which the pet can fall.</summary>
    public void Update(float seconds)
    {
        var isInAir = !body.Engine.Physics.Raycast(
            body.Transform.Position + Vector3.UnitY * Knees, -Vector3.UnitY, out _, Knees + Depth, ground);
        hanging = isInAir && (hanging > Hold || MathF.Abs(body.Velocity.Y) < Slowest) ? hanging + seconds : 0;
        trunk.IsTrigger = hanging > Hold;
    }
}
