using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Finds obstacles by rays from the target to the centre and the corners of the camera's near clip plane.</summary>
[Singleton]
public sealed class BoxCameraDummy : Component, ICameraDummy
{
    /// <summary>Anything up to this height above a place counts as a roof over it, in metres.</summary>
    private const float HighestRoof = 10;

    /// <summary>How far to the side of the line of sight the wall around a doorway is searched, in metres. Doorways are narrower.</summary>
    private const float BesideDoorway = 1;

    private readonly List<RayHit> hits = new(100);
    private readonly List<Collider> touched = [];
    private readonly HashSet<int> ignoredIds = [];
    private Vector2 size;
    private float nearPlaneOffset;
    private Vector3 resultVector;

    public float DummyLength { get; set; } = 0.1f;

    public float SizeMultiplier { get; set; } = 1;

    /// <summary>Layers that block the view.</summary>
    public int LayerMask { get; set; } = Physics.AllLayers;

    public void AddIgnoredID(int id) => ignoredIds.Add(id);

    public void RemoveIgnoredID(int id) => ignoredIds.Remove(id);

    public bool PostureIsClear(Vector3 targetPosition, out float maxOffset) => PostureIsClear(null, targetPosition, out maxOffset);

    public bool PostureIsClear(Transform? followTransform, Vector3 targetPosition, out float maxOffset)
    {
        (resultVector, maxOffset) = (Vector3.Zero, 0);
        if (followTransform is null)
            return true;
        var window = Transform.Position + Transform.Forward * nearPlaneOffset;
        maxOffset = ObstacleOffset(followTransform, targetPosition, window);
        if (maxOffset == 0 && Engine.Physics.OverlapBox(window, new(size, DummyLength), Transform.Rotation, touched, LayerMask) == 0)
            return true;
        var (right, up) = (Transform.Right * size.X / 2, Transform.Up * size.Y / 2);
        foreach (var corner in (ReadOnlySpan<Vector3>)[window - right - up, window - right + up, window + right - up, window + right + up])
            maxOffset = Math.Max(maxOffset, ObstacleOffset(followTransform, targetPosition, corner));
        return maxOffset == 0;
    }

    public void SetPosture(CameraPosture posture) => Transform.SetPose(posture.position, posture.rotation);

    public CameraPosture GetPosture() => new(Transform.Position, Transform.Rotation);

    public bool IsLineClear(Transform? followTransform, Vector3 start, Vector3 end) => !FindObstacle(followTransform, start, end, out _);

    public void ChangeSize(float halfWidth, float halfHeight) => size = new Vector2(halfWidth, halfHeight) * 2 * SizeMultiplier;

    public float GetSize() => nearPlaneOffset + DummyLength;

    public void ChangeNearPlaneOffset(float offset) => nearPlaneOffset = offset;

    public Vector3 GetLastCollisionNormal() => Maths.Normal(resultVector);

    public bool IsOverOpenLand(Vector3 place, float depth, out float height)
    {
        var isOpen = Engine.Physics.Raycast(
                place + Vector3.UnitY * HighestRoof, -Vector3.UnitY, out var hit, HighestRoof + depth, LayerMask)
            && hit.Collider is TerrainCollider;
        height = hit.Point.Y;
        return isOpen;
    }

    public float OffsetThroughDoorway(Transform followTransform, Vector3 targetPosition, Vector3 place)
    {
        if (IsIndoors(targetPosition) == IsIndoors(place))
            return 0;
        var way = place - targetPosition;
        var aside = Maths.Normal(Vector3.Cross(Vector3.UnitY, way)) * BesideDoorway;
        // A doorway has a wall on both sides. A pillar or a single wall beside the target is not a doorway.
        var (left, right) = (Beside(-aside), Beside(aside));
        return left.IsWalled && right.IsWalled ? Math.Max(left.Offset, right.Offset) : 0;

        (bool IsWalled, float Offset) Beside(Vector3 step)
        {
            // Starts within the room if a wall is right beside the target.
            var isWalled = FindObstacle(followTransform, targetPosition, targetPosition + step, out var wall);
            if (isWalled)
                step *= Math.Max(0, wall.Distance - 0.1f) / BesideDoorway;
            return FindObstacle(followTransform, targetPosition + step, place + step, out var hit)
                ? (true, way.Length() - hit.Distance)
                : (isWalled, 0);
        }
    }

    /// <summary>Whether a place has a roof above it and a floor below it.</summary>
    private bool IsIndoors(Vector3 place) => Engine.Physics.Raycast(place, Vector3.UnitY, out _, HighestRoof, LayerMask)
        && Engine.Physics.Raycast(place, -Vector3.UnitY, out var below, HighestRoof, LayerMask) && below.Collider is not TerrainCollider;

    /// <summary>Returns how far before <paramref name="point"/> the first obstacle stands, in metres. 0 if the way is clear.</summary>
    private float ObstacleOffset(Transform followTransform, Vector3 target, Vector3 point)
    {
        if (!FindObstacle(followTransform, target, point, out var hit))
            return 0;
        resultVector += hit.Normal;
        return Vector3.Distance(target, point) - hit.Distance;
    }

    private bool FindObstacle(Transform? followTransform, Vector3 start, Vector3 end, out RayHit nearest)
    {
        nearest = default;
        var way = end - start;
        if (way == Vector3.Zero)
            return false;
        Engine.Physics.RaycastAll(start, Vector3.Normalize(way), hits, way.Length(), LayerMask);
        foreach (var hit in hits)
            if (!hit.Collider.SceneObject.IsWithin(followTransform?.SceneObject))
            {
                nearest = hit;
                return true;
            }
        return false;
    }
}
