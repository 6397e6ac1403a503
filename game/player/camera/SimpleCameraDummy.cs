using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>
/// Notices by a sphere around the camera that something is in its way. Unlike <see cref="BoxCameraDummy"/>, it can't tell where the way is
/// free, so that the camera stays in its place.
/// </summary>
[Singleton]
public sealed class SimpleCameraDummy : Component, ICameraDummy
{
    private readonly SphereCollider sphere = new() { IsTrigger = true };
    private Collider? otherCollider;

    /// <summary>Radius of the sphere, in lengths from the centre of the near clip plane to its corners.</summary>
    public float SizeMultiplier { get; set; } = 1.3f;

    public void AddIgnoredID(int id) { }

    public void RemoveIgnoredID(int id) { }

    public bool PostureIsClear(Transform? followTransform, Vector3 targetPosition, out float maxOffset) =>
        PostureIsClear(targetPosition, out maxOffset);

    public bool PostureIsClear(Vector3 targetPosition, out float maxOffset)
    {
        maxOffset = 0;
        return otherCollider is null;
    }

    public void SetPosture(CameraPosture posture) => Transform.SetPose(posture.position, posture.rotation);

    public CameraPosture GetPosture() => new(Transform.Position, Transform.Rotation);

    public bool IsLineClear(Transform? followTransform, Vector3 start, Vector3 end) => true;

    public void ChangeSize(float halfWidth, float halfHeight)
    {
        var radius = new Vector2(halfWidth, halfHeight).Length() * SizeMultiplier;
        // Called in every frame, and a collider builds its shape again each time that its radius is set.
        if (sphere.Radius != radius)
            sphere.Radius = radius;
    }

    public float GetSize() => sphere.Radius + sphere.Offset.Z;

    public void ChangeNearPlaneOffset(float offset) => sphere.Offset = new(0, 0, offset);

    public Vector3 GetLastCollisionNormal() => Vector3.Zero;

    public bool IsOverOpenLand(Vector3 place, float depth, out float height)
    {
        height = 0;
        return false;
    }

    public float OffsetThroughDoorway(Transform followTransform, Vector3 targetPosition, Vector3 place) => 0;

    protected override void OnCreated()
    {
        SceneObject.Add<Body>(body => body.IsKinematic = true);
        SceneObject.Add(sphere);
    }

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other)
    {
        if (!other.IsTrigger)
            otherCollider = other;
    }

    // If something else is still in the sphere, that is reported right after this.
    protected override void OnTriggerLeft(Collider other) => otherCollider = null;
}
