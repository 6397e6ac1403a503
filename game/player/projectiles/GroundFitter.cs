using System.Numerics;

namespace Drelan.Kesh.Mission.GroundFitter;

public enum FitterMode
{
    /// <summary>Pushes the creature down while the ground is near.</summary>
    AttachNearGround = 0,

    /// <summary>Pushes the creature down while the ground is found, but isn't near yet.</summary>
    AlwaysAttach = 1,

    /// <summary>Never pushes. The ground is only checked.</summary>
    CheckGround = 2,
}

/// <summary>Keeps a walking creature on the ground.</summary>
public sealed class GroundFitter(Body rigidbody, Transform selfTransform)
{
    private readonly Physics physics = rigidbody.Engine.Physics;
    private float rayDistance = 0.3f;
    private float distanceToGround = 0.2f;

    public bool IsActive { get; private set; } = true;

    public FitterMode FitterMode { get; private set; }

    private bool CanWork => IsActive && !rigidbody.IsKinematic;

    /// <param name="rayDist">How far down the ground is searched for, in metres.</param>
    /// <param name="dist">Distance up to which the ground counts as near, in metres.</param>
    public void SetParameters(float rayDist, float dist) => (rayDistance, distanceToGround) = (rayDist, dist);

    public void SetMode(FitterMode mode) => FitterMode = mode;

    public void SetActive(bool active) => IsActive = active;

    public void UpdatePosition()
    {
        if (!CanWork || FitterMode == FitterMode.CheckGround || !FindGround(selfTransform.Position, out var distance))
            return;
        if (distance <= distanceToGround == (FitterMode == FitterMode.AttachNearGround))
            rigidbody.AddImpulse(-Vector3.UnitY * rigidbody.Mass);
    }

    /// <summary>Whether the ground is near below any of the points. False while switched off.</summary>
    public bool CheckPosition(Vector3[] points)
    {
        if (!CanWork)
            return false;
        foreach (var point in points)
            if (FindGround(point, out var distance) && distance <= distanceToGround)
                return true;
        return false;
    }

    private bool FindGround(Vector3 point, out float distance)
    {
        var found = physics.Raycast(point, -Vector3.UnitY, out var hit, rayDistance);
        distance = hit.Distance;
        return found;
    }
}
