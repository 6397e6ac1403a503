using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>
/// Holds a camera at its distance from the target, and brings it nearer where something stands between them. Walls bring it nearer at once,
/// as it would be inside them otherwise. All other movements are smooth.
/// </summary>
internal sealed class SpringArm(ICameraDummy probe)
{
    /// <summary>
    /// About how long the camera takes to follow the target through a doorway, in seconds. The target is in the middle of a small room by
    /// then.
    /// </summary>
    private const float Entry = 0.4f;

    /// <summary>About how long the camera takes to move away from the target again after an obstacle is gone, in seconds.</summary>
    private const float Release = 0.2f;

    /// <summary>About how long a wall takes to push the camera aside, in seconds.</summary>
    private const float Push = 0.05f;

    /// <summary>How much nearer than necessary the camera moves, in metres, as it is in the wall until it has been pushed aside.</summary>
    private const float Reserve = 0.1f;

    private float offset;
    private float speed;
    private Vector3 push;
    private Vector3 pushSpeed;

    /// <summary>Whether nothing keeps the camera from its full distance.</summary>
    public bool IsReleased => offset == 0;

    /// <summary>How far a slope behind the target pushes the camera up, in metres.</summary>
    public float Raised => Math.Max(0, push.Y);

    /// <summary>Returns the position nearest to the wanted posture from which the camera sees the target.</summary>
    /// <param name="followTransform">The followed object, which is no obstacle.</param>
    /// <param name="target">The point that the camera looks at.</param>
    /// <param name="halfWidth">Half the width of the near clip plane, in metres.</param>
    public Vector3 Place(Transform followTransform, Vector3 target, CameraPosture wanted, float halfWidth, float deltaTime)
    {
        probe.SetPosture(wanted);
        probe.PostureIsClear(followTransform, target, out var blocked);
        blocked += Math.Min(blocked, Reserve);
        var towards = Maths.Normal(target - wanted.position);
        var outside = probe.OffsetThroughDoorway(followTransform, target, wanted.position + towards * (blocked + probe.GetSize()));
        var free = outside > 0 ? blocked + outside : 0;
        offset = Maths.SmoothDamp(offset, free, ref speed, free > offset ? Entry : Release, deltaTime);
        if (blocked > offset || free == 0 && offset < 0.001f)
            (offset, speed) = (blocked, 0);
        push = Maths.SmoothDamp(push, probe.GetLastCollisionNormal() * halfWidth * Math.Min(blocked, 1), ref pushSpeed, Push, deltaTime);
        return wanted.position + towards * Math.Min(offset, Vector3.Distance(target, wanted.position)) + push;
    }
}
