using System.Numerics;

namespace Drelan.Kesh.Mission.Box;

/// <summary>On the lid of a box: it stands open while the player looks into it.</summary>
public sealed class BoxLid : Component
{
    private const float DegreesPerSecond = 260;

    private BoxController? box;
    private float angle;

    /// <summary>How far it opens, in degrees.</summary>
    public float Widest { get; set; } = 75;

    protected override void OnCreated() => box = SceneObject.GetAbove<BoxController>();

    protected override void OnUpdate()
    {
        var target = box?.IsOpen == true ? -Widest : 0;
        if (angle == target)
            return;
        angle = Maths.MoveTowards(angle, target, DegreesPerSecond * Engine.Clock.UnscaledDelta);
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, angle * MathF.PI / 180);
    }
}
