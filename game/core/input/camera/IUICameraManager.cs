using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.UICamera;

/// <summary>
/// The camera that shows the scenery behind the menu. Viewport coordinates go from 0 to 1, screen coordinates are pixels; in both,
/// z is the distance from the camera in metres.
/// </summary>
public interface IUICameraManager : IBean
{
    Vector3 GetCameraPosition();

    /// <summary>Returns the camera's Euler angles in degrees.</summary>
    Vector3 GetCameraRotation();

    Vector3 GetCameraRightDirection();

    float GetFarClipPlane();

    Vector3 ViewportToWorldPoint(Vector3 pos);

    Vector3 ScreenToWorldPoint(Vector3 pos);

    Ray ScreenPointToRay(Vector3 pos);

    void SetMenuCameraState(bool state);

    void SetCameraPosition(Vector3 newPosition);

    void SetCameraRotation(Vector3 newRotation);
}
