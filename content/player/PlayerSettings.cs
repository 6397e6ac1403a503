using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Player;

/// <summary>How the player's figure and its camera move.</summary>
public static class PlayerSettings
{
    public static IReadOnlyList<StaminaEventStat> StaminaCosts =>
    [
        new(PlayerStatType.DashStaminaCost, StaminaAction.Dash),
        new(PlayerStatType.SprintStaminaCost, StaminaAction.Sprint),
        new(PlayerStatType.JumpStaminaCost, StaminaAction.Jump),
    ];

    public static IReadOnlyList<ThirdPersonCameraConfig> Views => [View, ViewOfFights, ViewOfGiants];

    /// <summary>
    /// The usual camera: near the player, and over his shoulder. If he does not turn the camera, it slowly swings behind him.
    /// </summary>
    public static ThirdPersonCameraConfig View => new(ThirdPersonCameraConfigType.Default)
    {
        HeadOffset = new(0, 1.8f, 0), RightOffset = -0.9f, Distance = 4.4f,
        RotationSpeed = 0.5f, RotateToTargetTimeOut = 1.5f, Lowest = LandShape.WaterLevel + 0.25f, AboveLand = 0.7f,
    };

    /// <summary>The camera for fights: far enough to the side that the player's figure hides no enemy, not even a fox.</summary>
    public static ThirdPersonCameraConfig ViewOfFights => View with
    {
        ConfigType = ThirdPersonCameraConfigType.Aim, RightOffset = -2.1f, AdditionalDistance = 0.6f,
    };

    /// <summary>The camera near a boss twice as tall as the player: far enough away to show his head too.</summary>
    public static ThirdPersonCameraConfig ViewOfGiants => View with
    {
        ConfigType = ThirdPersonCameraConfigType.AirAim, AdditionalDistance = 2.8f,
    };

    /// <summary>
    /// Seconds until the next blow of a combo can begin, by attack speed: as long as the previous blow takes to swing out.
    /// </summary>
    public static Curve GapBetweenBlows => Curve.Linear((0.3f, 1), (1, 0.3f), (2.5f, 0.12f));

    /// <summary>
    /// The settings for walking and jumping: players stand firm on all slopes that they can climb, and a jump takes 0.8 seconds.
    /// </summary>
    // Stairs rise by 45 degrees and the hill of Veles by 48. Rounding errors make both a little steeper.
    public static PlayerMovementConstants Movement => new() { BigSlopeDetectionAngle = 50, Heaviness = 1.5f, JumpDelay = 0.75f };
}
