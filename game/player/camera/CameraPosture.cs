/*
 * Pairs position and rotation in a mutable struct, so assigning it copies both, and Set on a copy
 * leaves the source as it was.
 */
using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Position and rotation of a camera.</summary>
public struct CameraPosture(Vector3 position, Quaternion rotation)
{
    public Vector3 position = position;
    public Quaternion rotation = rotation;

    public CameraPosture(CameraPosture other) : this(other.position, other.rotation)
    {
    }

    public void Set(Vector3 newPosition, Quaternion newRotation) => (position, rotation) = (newPosition, newRotation);

    public void Set(CameraPosture other) => Set(other.position, other.rotation);

    /// <summary>
    /// Speeds are shares of the remaining way per second: 5 at a deltaTime of 0.02 covers 10%.
    /// Clamping stops long frames from overshooting.
    /// </summary>
    public static CameraPosture Lerp(CameraPosture start, CameraPosture end, float positionLerpSpeed, float rotationLerpSpeed,
        float deltaTime) => new(
        Vector3.Lerp(start.position, end.position, Math.Clamp(positionLerpSpeed * deltaTime, 0, 1)),
        Quaternion.Lerp(start.rotation, end.rotation, Math.Clamp(rotationLerpSpeed * deltaTime, 0, 1)));
}
