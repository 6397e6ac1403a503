using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Content.Player;

/// <summary>How the player feels in the hand.</summary>
public static class PlayerSettings
{
    /// <summary>The layers that can be stood on. Players are on another: nobody lands on his own head.</summary>
    public static readonly IReadOnlyList<string> GroundLayers = ["Terrain", "Buildings"];

    public static IReadOnlyList<StaminaEventStat> StaminaCosts =>
    [
        new(PlayerStatType.DashStaminaCost, StaminaAction.Dash),
        new(PlayerStatType.SprintStaminaCost, StaminaAction.Sprint),
        new(PlayerStatType.JumpStaminaCost, StaminaAction.Jump),
    ];

    /// <summary>Feet hold on all slopes that can be climbed.</summary>
    public static PlayerMovementConstants Movement => new() { BigSlopeDetectionAngle = 45 };
}
