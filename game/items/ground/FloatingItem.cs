using System.Numerics;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Lets an object bob along its own up direction.</summary>
public sealed class FloatingItem : Component
{
    private Vector3 start;

    /// <summary>Height of the movement above and below the resting place, in metres.</summary>
    public float Amplitude { get; set; } = 1;

    /// <summary>Speed in radians per second.</summary>
    public float Speed { get; set; } = 2;

    /// <summary>Makes the current place the new resting place.</summary>
    public void Restart() => start = Transform.LocalPosition;

    protected override void OnCreated() => Restart();

    protected override void OnPhysicsStep() =>
        Transform.LocalPosition = start + Vector3.Transform(Vector3.UnitY,
            Transform.LocalRotation) * Amplitude * MathF.Sin(Speed * Engine.Clock.WaveTime);
}
