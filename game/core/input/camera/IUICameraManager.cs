using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.UICamera;

/// <summary>
/// The camera that shows the menu's scenery. Viewport points go from 0 to 1, screen points count in pixels; in both, z is the
/// distance from the camera.
/// </summary>
public interface IUICameraManager : IBean
{
    Vector3 GetCameraPosition();

    /// <summary>Its angles in degrees.</summary>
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
