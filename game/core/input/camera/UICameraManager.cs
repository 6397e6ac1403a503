using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.UICamera;

[Singleton]
public sealed class UICameraManager : Component, IUICameraManager, IPostResolved
{
    private Transform cameraTransform = null!;

    public Camera UICamera { get; set; } = null!;

    public void PostResolved() => cameraTransform = UICamera.Transform;

    public Vector3 GetCameraPosition() => cameraTransform.Position;

    public Vector3 GetCameraRotation() => cameraTransform.Angles;

    public Vector3 GetCameraRightDirection() => cameraTransform.Right;

    public float GetFarClipPlane() => UICamera.Far;

    public Vector3 ViewportToWorldPoint(Vector3 pos) => UICamera.ViewportToWorld(pos);

    public Vector3 ScreenToWorldPoint(Vector3 pos) => UICamera.ScreenToWorld(pos);

    public Ray ScreenPointToRay(Vector3 pos) => UICamera.ScreenToRay(new(pos.X, pos.Y));

    public void SetMenuCameraState(bool state) => UICamera.SceneObject.SetActive(state);

    public void SetCameraPosition(Vector3 newPosition) => cameraTransform.Position = newPosition;

    public void SetCameraRotation(Vector3 newRotation) => cameraTransform.Angles = newRotation;
}
