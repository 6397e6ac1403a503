using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Leans what lies level below its parent towards the eye, as one holds a compass: forward becomes up.</summary>
public sealed class LeanToCamera : Component
{
    private ICameraManager cameraManager = null!;

    /// <summary>Degrees; 90 stands upright.</summary>
    public float Lean { get; set; } = 65;

    protected override void OnStart() => cameraManager = SceneContext.Instance.GetBean<ICameraManager>();

    protected override void OnLateUpdate()
    {
        var view = Maths.Look(Maths.Flat(cameraManager.GetGameCameraForward()), Vector3.UnitY);
        Transform.Rotation = view * Maths.Euler(-Lean, 0, 0) * Quaternion.Inverse(view) * SceneObject.Parent!.Transform.Rotation;
    }
}
