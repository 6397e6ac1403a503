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

    /// <summary>
    /// Near enough to see his shirt, and so far to his side that he does not hide whoever attacks him. Left alone, the camera drifts
    /// behind him.
    /// </summary>
    public static ThirdPersonCameraConfig View => new(ThirdPersonCameraConfigType.Default)
    {
        HeadOffset = new(0, 1.8f, 0), RightOffset = -0.9f, Distance = 4.4f,
        RotationSpeed = 0.5f, RotateToTargetTimeOut = 1.5f, Lowest = LandShape.WaterLevel + 0.25f,
    };

    /// <summary>Of whoever is twice as tall as he is, one sees the head too.</summary>
    public static ThirdPersonCameraConfig ViewOfGiants => View with { ConfigType = "Giant", AdditionalDistance = 2.8f };

    /// <summary>Feet hold on all slopes that can be climbed, and a jump is over in 0.8 seconds.</summary>
    // Stairs rise by 45 degrees and the hill of Veles by 48, and both by a little more in the eyes of a computer.
    public static PlayerMovementConstants Movement => new() { BigSlopeDetectionAngle = 50, Heaviness = 1.5f, JumpDelay = 0.75f };
}
