using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Player;

/// <summary>How the player feels in the hand.</summary>
public static class PlayerSettings
{
    /// <summary>The layers that can be stood on. Players are on another: nobody lands on his own head.</summary>
    public static readonly IReadOnlyList<string> GroundLayers = ["Terrain", "Building", "Scenery"];

    public static IReadOnlyList<StaminaEventStat> StaminaCosts =>
    [
        new(PlayerStatType.DashStaminaCost, StaminaAction.Dash),
        new(PlayerStatType.SprintStaminaCost, StaminaAction.Sprint),
        new(PlayerStatType.JumpStaminaCost, StaminaAction.Jump),
    ];

    public static IReadOnlyList<ThirdPersonCameraConfig> Views => [View, ViewOfFights, ViewOfGiants];

    /// <summary>Near enough to see his shirt, and over his shoulder. Left alone, the camera drifts behind him.</summary>
    public static ThirdPersonCameraConfig View => new(ThirdPersonCameraConfigType.Default)
    {
        HeadOffset = new(0, 1.8f, 0), RightOffset = -0.9f, Distance = 4.4f,
        RotationSpeed = 0.5f, RotateToTargetTimeOut = 1.5f, Lowest = LandShape.WaterLevel + 0.25f, AboveLand = 0.7f,
    };

    /// <summary>So far to his side that he hides nobody whom he fights, not even a fox.</summary>
    public static ThirdPersonCameraConfig ViewOfFights => View with
    {
        ConfigType = ThirdPersonCameraConfigType.Aim, RightOffset = -2.1f, AdditionalDistance = 0.6f,
    };

    /// <summary>Of whoever is twice as tall as he is, one sees the head too.</summary>
    public static ThirdPersonCameraConfig ViewOfGiants => View with { ConfigType = "Giant", AdditionalDistance = 2.8f };

    /// <summary>Seconds until the next blow of a combo can begin, by the speed of blows: as long as the last one takes to swing out.</summary>
    public static Curve GapBetweenBlows => Curve.Linear((0.3f, 1), (1, 0.3f), (2.5f, 0.12f));

    /// <summary>Feet hold on all slopes that can be climbed, and a jump is over in 0.8 seconds.</summary>
    // Stairs rise by 45 degrees and the hill of Veles by 48, and both by a little more in the eyes of a computer.
    public static PlayerMovementConstants Movement => new() { BigSlopeDetectionAngle = 50, Heaviness = 1.5f, JumpDelay = 0.75f };
}
