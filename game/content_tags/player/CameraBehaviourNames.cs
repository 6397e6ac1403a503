/*
 * Names the camera modes by bare words without a path; the values end in CameraBehaviour where the
 * constants end in CameraName, so use the constants' values.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the camera modes.</summary>
public static class CameraBehaviourNames
{
    public const string ThirdPersonCameraName = "ThirdPersonCameraBehaviour";
    public const string ThirdPersonCarCameraName = "ThirdPersonCarCameraBehaviour";
    public const string DialogCameraName = "DialogCameraBehaviour";
    public const string FreeFallCameraName = "FreeFallCameraBehaviour";
    public const string ViewFromAboveCameraName = "ViewFromAboveCameraBehaviour";
}
