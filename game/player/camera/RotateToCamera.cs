using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Keeps a sign or a mark turned to the camera, and in front of its anchor if it has one.</summary>
public sealed class RotateToCamera : Component
{
    private ICameraManager? cameraManager;

    public Transform? Anchor { get; set; }

    /// <summary>Distance from the anchor towards the camera, in metres.</summary>
    public float AnchorDistance { get; set; }

    /// <summary>Whether the object stays upright and only turns about the vertical axis.</summary>
    public bool YRotationOnly { get; set; }

    protected override void OnStart() => cameraManager = SceneContext.Instance.GetBean<ICameraManager>();

    protected override void OnLateUpdate()
    {
        var camera = cameraManager!.CurrentNearCamera();
        if (!camera.IsAlive())
            return;
        if (Anchor is { } anchor)
            Transform.Position = anchor.Position - camera.Transform.Forward * AnchorDistance;
        var rotation = Maths.Look(camera.Transform.Forward, camera.Transform.Up);
        Transform.Rotation = YRotationOnly ? Maths.Look(Maths.Flat(camera.Transform.Forward), Vector3.UnitY) : rotation;
    }
}
