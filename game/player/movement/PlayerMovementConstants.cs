using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>How the player moves, and what movement and fighting tell each other.</summary>
public sealed record PlayerMovementConstants
{
    /// <summary>Seconds between two jumps, and before a jump can end on the ground.</summary>
    public float JumpDelay { get; init; } = 1;

    /// <summary>How fast the body is drawn to the ground: metres a second for each metre between them.</summary>
    public float StickToGroundPower { get; init; } = 15;

    /// <summary>Seconds until one dash comes back.</summary>
    public float DashRecoverDelay { get; init; } = 1;

    public int DashMaxCount { get; init; } = 2;

    public float PlayerForwardAmountSmoothTime { get; init; } = 0.2f;

    /// <summary>Radians a second.</summary>
    public float PlayerRotationSpeed { get; init; } = 20;

    public float PlayerAirControlSpeed { get; init; } = 1;

    public float PlayerAirControlAdditionalSmoothTime { get; init; } = 1;

    /// <summary>Seconds in the air before it can be left by more than falling.</summary>
    public float PlayerAirControlAdditionalEnableTime { get; init; } = 5;

    /// <summary>How much faster than other things a leaping player falls: above 1, jumps are short and firm.</summary>
    public float Heaviness { get; init; } = 1;

    public float PlayerMaxAirVelocity { get; init; } = 50;

    /// <summary>Seconds after a fight in which the fists stay up.</summary>
    public float FightToNormalTime { get; init; } = 5;

    /// <summary>Length of the ray that looks for the ground.</summary>
    public float MaxCheckDistanceToGround { get; init; } = 0.5f;

    public float MaxDistanceToStickToGround { get; init; } = 0.5f;

    public float StickGroundOffsetY { get; init; } = 0.03f;

    /// <summary>Metres above the feet from which the ground is looked for.</summary>
    public float OnGroundStickThreshold { get; init; } = 0.1f;

    /// <summary>Degrees. Steeper ground doesn't hold the feet.</summary>
    public float BigSlopeDetectionAngle { get; init; } = 25;

    public float BlockSmoothTime { get; init; } = 0.01f;

    public float BlockAnimationDuration { get; init; } = 1;

    /// <summary>Where the avatar faces.</summary>
    public Vector3 playerForwardDirection = Vector3.UnitZ;

    /// <summary>A blow is being struck: the legs wait.</summary>
    public bool isAttacking;
}
