using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Where a body is drawn between two physics steps. Movement by the physics is shown smoothly and one step late; changes
/// by the game are shown at once.
/// </summary>
internal struct ShownPose
{
    /// <summary>Metres. A body that is moved farther at once is shown at its new place, not on the way.</summary>
    private const float TeleportDistance = 1;

    private Vector3 start;
    private Vector3 lag;
    private Quaternion startRotation;
    private Quaternion before;

    public ShownPose(Vector3 position, Quaternion rotation) => (start, startRotation, before) = (position, rotation, rotation);

    /// <summary>Whether the drawn pose differs from the real one.</summary>
    public readonly bool IsLate(Quaternion now) => lag != Vector3.Zero || before != now;

    public readonly Vector3 Position(Vector3 now, float betweenSteps) => now - lag * (1 - betweenSteps);

    public readonly Quaternion Rotation(Quaternion now, float betweenSteps) =>
        before == now ? now : Quaternion.Slerp(before, now, betweenSteps);

    public void OnPoseSet(Vector3 from, Vector3 to, Quaternion rotation, bool inStep)
    {
        if (Vector3.DistanceSquared(from, to) > TeleportDistance * TeleportDistance)
            this = new(to, rotation);
        else if (!inStep)
            (start, startRotation, before) = (start + to - from, rotation, rotation);
    }

    public void StepDone(Vector3 position, Quaternion rotation)
    {
        (lag, start) = (position - start, position);
        (before, startRotation) = (startRotation, rotation);
    }
}
