using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>One way of walking behind somebody.</summary>
/// <param name="ConfigType">Its name.</param>
public sealed record ThirdPersonCameraConfig(string ConfigType = "")
{
    /// <summary>The point looked at, from the target's feet.</summary>
    public Vector3 HeadOffset { get; init; } = new(0, 1.7f, 0);

    /// <summary>Negative puts the camera to the right.</summary>
    public float RightOffset { get; init; } = -0.5f;

    /// <summary>Metres behind that point.</summary>
    public float Distance { get; init; } = 3;

    /// <summary>How fast it swings behind a walking target.</summary>
    public float RotationSpeed { get; init; } = 2.5f;

    /// <summary>Where it swings to, in the target's space; zero is the target's forward.</summary>
    public Vector3 DefaultLookDir { get; init; }

    public Curve XSpeed { get; init; } = EaseInOut(1);

    /// <summary>Full speed comes from half the input.</summary>
    public Curve YSpeed { get; init; } = EaseInOut(0.5f);

    public float SpeedMultiplier { get; init; } = 8;

    /// <summary>Degrees.</summary>
    public float YLimitMax { get; init; } = 70;

    public float YLimitMin { get; init; } = -40;

    public bool EnableAutoRotation { get; init; } = true;

    /// <summary>Seconds of walking without a look before it swings.</summary>
    public float RotateToTargetTimeOut { get; init; } = 1;

    public float AdditionalDistance { get; init; }

    public Vector3 AdditionalOffset { get; init; }

    /// <summary>Height of the world below which it never sinks, such as that of its water.</summary>
    public float Lowest { get; init; } = float.MinValue;

    /// <summary>Metres it keeps above open land, so that grass does not hide the target.</summary>
    public float AboveLand { get; init; }

    private static Curve EaseInOut(float end) => new(new CurveKey(0, 0), new CurveKey(end, 1));
}
