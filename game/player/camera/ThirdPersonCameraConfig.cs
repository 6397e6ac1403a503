using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>
/// Settings of the third-person camera for one situation, such as walking or fighting. The speeds and limits of looking around have no
/// effect here, as those of the default configuration always apply: XSpeed, YSpeed, SpeedMultiplier, YLimitMax and YLimitMin.
/// </summary>
/// <param name="ConfigType">Name by which the configuration is chosen.</param>
public sealed record ThirdPersonCameraConfig([property: SelectiveString("ThirdPersonCameraConfig")] string ConfigType = "")
{
    /// <summary>The point that the camera looks at, in metres from the target's feet.</summary>
    public Vector3 HeadOffset { get; init; } = new(0, 1.7f, 0);

    /// <summary>How far the camera stands to the left of the target, in metres. Negative values put it to the right.</summary>
    public float RightOffset { get; init; } = -0.5f;

    /// <summary>Distance of the camera behind the point that it looks at, in metres.</summary>
    public float Distance { get; init; } = 3;

    /// <summary>Speed at which the camera swings behind a walking target, in degrees per second for each degree that is left.</summary>
    public float RotationSpeed { get; init; } = 2.5f;

    /// <summary>Direction in which the camera looks after a swing, in the target's space. Zero means the target's forward.</summary>
    public Vector3 DefaultLookDir { get; init; }

    public Curve XSpeed { get; init; } = EaseInOut(1);

    /// <summary>Maps the horizontal input to the speed of turning. Half of the input already gives full speed.</summary>
    public Curve YSpeed { get; init; } = EaseInOut(0.5f);

    public float SpeedMultiplier { get; init; } = 8;

    /// <summary>How far down the camera can look, in degrees.</summary>
    public float YLimitMax { get; init; } = 70;

    /// <summary>How far up the camera can look, as a negative number of degrees.</summary>
    public float YLimitMin { get; init; } = -40;

    public bool EnableAutoRotation { get; init; } = true;

    /// <summary>How long the target has to walk without look input before the camera swings behind it, in seconds.</summary>
    public float RotateToTargetTimeOut { get; init; } = 1;

    public float AdditionalDistance { get; init; }

    public Vector3 AdditionalOffset { get; init; }

    /// <summary>World height below which the camera never sinks, such as that of the water.</summary>
    public float Lowest { get; init; } = float.MinValue;

    /// <summary>Least height of the camera above open land, in metres, so that grass does not hide the target. 0 turns this off.</summary>
    public float AboveLand { get; init; }

    private static Curve EaseInOut(float end) => new(new CurveKey(0, 0), new CurveKey(end, 1));
}
