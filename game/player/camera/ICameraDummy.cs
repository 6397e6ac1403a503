using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>A probe of the size of the camera's window: tells whether anything stands between it and the target.</summary>
public interface ICameraDummy : IBean
{
    void AddIgnoredID(int id);

    void RemoveIgnoredID(int id);

    /// <param name="followTransform">What it and all below it never block.</param>
    /// <param name="maxOffset">How far the camera has to come nearer, in metres.</param>
    bool PostureIsClear(Transform? followTransform, Vector3 targetPosition, out float maxOffset);

    bool PostureIsClear(Vector3 targetPosition, out float maxOffset);

    void SetPosture(CameraPosture posture);

    CameraPosture GetPosture();

    bool IsLineClear(Transform? followTransform, Vector3 start, Vector3 end);

    void ChangeSize(float halfWidth, float halfHeight);

    float GetSize();

    void ChangeNearPlaneOffset(float offset);

    Vector3 GetLastCollisionNormal();

    /// <summary>Whether there is nothing but sky over a place, and land at most so many metres below it.</summary>
    /// <param name="height">That of the land in the world.</param>
    bool IsOverOpenLand(Vector3 place, float depth, out float height);
}

/// <summary>Keeps the camera inside the world.</summary>
public interface ICameraBoundsManager : IBean
{
    /// <summary>True when the position had to be moved.</summary>
    bool BorderPosition(Vector3 sourcePosition, out Vector3 nearestPosition);
}

/// <summary>Lets the camera go anywhere.</summary>
[Singleton]
public sealed class DummyCameraBoundsManager : Component, ICameraBoundsManager
{
    public bool BorderPosition(Vector3 sourcePosition, out Vector3 nearestPosition)
    {
        nearestPosition = sourcePosition;
        return false;
    }
}
