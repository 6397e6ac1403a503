using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>A probe as large as the camera's near clip plane. Tells whether anything stands between the camera and its target.</summary>
public interface ICameraDummy : IBean
{
    void AddIgnoredID(int id);

    void RemoveIgnoredID(int id);

    /// <param name="followTransform">The followed object, which never blocks the view. If null, the way always counts as clear.</param>
    /// <param name="maxOffset">How far the camera has to move towards the target, in metres.</param>
    bool PostureIsClear(Transform? followTransform, Vector3 targetPosition, out float maxOffset);

    bool PostureIsClear(Vector3 targetPosition, out float maxOffset);

    void SetPosture(CameraPosture posture);

    CameraPosture GetPosture();

    bool IsLineClear(Transform? followTransform, Vector3 start, Vector3 end);

    void ChangeSize(float halfWidth, float halfHeight);

    float GetSize();

    void ChangeNearPlaneOffset(float offset);

    Vector3 GetLastCollisionNormal();

    /// <summary>Whether a place lies under the open sky, with land at most <paramref name="depth"/> metres below it.</summary>
    /// <param name="height">World height of the land at this place, in metres. Only valid if the result is true.</param>
    bool IsOverOpenLand(Vector3 place, float depth, out float height);

    /// <summary>
    /// Returns how far a camera at this place has to move towards the target to be on the same side of a doorway, in metres. 0 if both are
    /// indoors, or both outdoors.
    /// </summary>
    float OffsetThroughDoorway(Transform followTransform, Vector3 targetPosition, Vector3 place);
}

/// <summary>Keeps the camera inside the world.</summary>
public interface ICameraBoundsManager : IBean
{
    /// <summary>Whether the position lies outside the world, so that <paramref name="nearestPosition"/> has to be used.</summary>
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
