using System.Numerics;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Bobs along its own up direction.</summary>
public sealed class FloatingItem : Component
{
    private Vector3 start;

    /// <summary>Metres.</summary>
    public float Amplitude { get; set; } = 1;

    /// <summary>Radians a second.</summary>
    public float Speed { get; set; } = 2;

    /// <summary>Bobs around the place where it is now.</summary>
    public void Restart() => start = Transform.LocalPosition;

    protected override void OnCreated() => Restart();

    protected override void OnPhysicsStep() =>
        Transform.LocalPosition = start + Vector3.Transform(Vector3.UnitY,
            Transform.LocalRotation) * Amplitude * MathF.Sin(Speed * Engine.Clock.Time);
}
