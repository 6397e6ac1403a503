using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Settings of the player's movement, and the state that movement and combat share.</summary>
public sealed record PlayerMovementConstants
{
    /// <summary>Shortest time between two jumps, and before a jump can end on the ground, in seconds.</summary>
    public float JumpDelay { get; init; } = 1;

    /// <summary>How fast the body is pulled to the ground: metres a second for each metre between them.</summary>
    public float StickToGroundPower { get; init; } = 15;

    /// <summary>Seconds until one used dash is available again.</summary>
    public float DashRecoverDelay { get; init; } = 1;

    public int DashMaxCount { get; init; } = 2;

    public float PlayerForwardAmountSmoothTime { get; init; } = 0.2f;

    /// <summary>Turning speed of the avatar, in radians a second.</summary>
    public float PlayerRotationSpeed { get; init; } = 20;

    public float PlayerAirControlSpeed { get; init; } = 1;

    public float PlayerAirControlAdditionalSmoothTime { get; init; } = 1;

    /// <summary>Seconds without ground after which the player gets more control in the air. This frees players who are stuck.</summary>
    public float PlayerAirControlAdditionalEnableTime { get; init; } = 5;

    /// <summary>Factor for gravity during a jump. Above 1, jumps are shorter and lower.</summary>
    public float Heaviness { get; init; } = 1;

    public float PlayerMaxAirVelocity { get; init; } = 50;

    /// <summary>Seconds after a fight until the avatar lowers its weapon.</summary>
    public float FightToNormalTime { get; init; } = 5;

    /// <summary>Length of the ray that searches for the ground, in metres.</summary>
    public float MaxCheckDistanceToGround { get; init; } = 0.5f;

    public float MaxDistanceToStickToGround { get; init; } = 0.5f;

    public float StickGroundOffsetY { get; init; } = 0.03f;

    /// <summary>Height above the feet at which the search for the ground starts, in metres.</summary>
    public float OnGroundStickThreshold { get; init; } = 0.1f;

    /// <summary>The steepest slope to which the body is pulled down, in degrees.</summary>
    public float BigSlopeDetectionAngle { get; init; } = 25;

    public float BlockSmoothTime { get; init; } = 0.01f;

    public float BlockAnimationDuration { get; init; } = 1;

    /// <summary>The direction in which the avatar faces.</summary>
    public Vector3 playerForwardDirection = Vector3.UnitZ;

    /// <summary>Whether the player is attacking. He can't walk meanwhile.</summary>
    public bool isAttacking;

    /// <summary>Turns the avatar as far towards a horizontal direction as its turning speed allows.</summary>
    /// <param name="direction">Zero leaves the avatar as it is.</param>
    public void TurnTowards(Vector3 direction, float seconds)
    {
        if (direction == Vector3.Zero)
            return;
        var most = PlayerRotationSpeed * seconds * Maths.ToDegrees;
        var angle = Maths.SignedAngle(playerForwardDirection, direction, Vector3.UnitY);
        playerForwardDirection = Vector3.Transform(playerForwardDirection, Maths.Yaw(Math.Clamp(angle, -most, most)));
    }
}
