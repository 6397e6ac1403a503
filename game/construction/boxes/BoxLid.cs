using System.Numerics;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Opens the lid of a box while any player looks into it.</summary>
public sealed class BoxLid : Component
{
    private const float DegreesPerSecond = 260;

    private BoxController? box;
    private float angle;
    private bool wasOpen;

    /// <summary>How far the lid opens, in degrees.</summary>
    public float Widest { get; set; } = 75;

    public AudioSource? Voice { get; set; }

    public Sound? Opens { get; set; }

    public Sound? Closes { get; set; }

    protected override void OnCreated() => box = SceneObject.GetAbove<BoxController>();

    protected override void OnUpdate()
    {
        var isOpen = box?.IsOpen == true;
        if (isOpen != wasOpen && (isOpen ? Opens : Closes) is { } sound)
            Voice?.PlayOnce(sound);
        wasOpen = isOpen;
        var target = isOpen ? -Widest : 0;
        if (angle == target)
            return;
        angle = Maths.MoveTowards(angle, target, DegreesPerSecond * Engine.Clock.UnscaledDelta);
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, angle * MathF.PI / 180);
    }
}
