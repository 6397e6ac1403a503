using System.Numerics;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The local player's feet. They find the ground below him and stay on it, and know whether he stands, jumps or falls.</summary>
/// <param name="groundLayerMask">The layers on which a player can stand.</param>
internal sealed class PlayerFeet(NetworkPlayer player, int groundLayerMask, PlayerMovementConstants constants)
{
    /// <summary>Seconds without ground, as on a stair, that don't count as a fall yet.</summary>
    private const float ShortestFall = 0.15f;

    /// <summary>The highest step that a player climbs without a jump, in metres: a floor on ground that slopes a little.</summary>
    private const float HighestStep = 0.4f;

    /// <summary>How far before the feet a step is found, in metres.</summary>
    private const float StepSearch = 0.05f;

    /// <summary>
    /// A floor whose middle is nearer than this to that of a wall, in metres, lies along it. Others only touch the wall's end.
    /// </summary>
    private const float OnWall = 1.5f;

    /// <summary>The fastest fall in which feet that touch an edge stand on it, in metres a second. A faster body falls past.</summary>
    private const float FastestStand = 1;

    private readonly GameClock clock = player.Engine.Clock;
    private readonly Physics physics = player.Engine.Physics;
    private readonly Body body = player.GetRigidbody();

    /// <summary>Radius of the avatar's round feet, in metres.</summary>
    private readonly float foot = player.SceneObject.Get<CapsuleCollider>()!.Radius;

    /// <summary>The layers of everything that can carry the player: the ground, and the default layer of stumps and boulders.</summary>
    private readonly int firmLayerMask = groundLayerMask | player.Engine.Layers.Mask(Layers.Default);

    /// <summary>What the feet touch. Kept, so that steps allocate nothing.</summary>
    private readonly List<Collider> touched = [];

    private double lastJumpTime = float.MinValue;
    private double lastGroundTime;
    private bool isComingDown;
    private Vector3 normal = Vector3.UnitY;

    public bool OnGround { get; private set; }

    /// <summary>Whether the player has jumped and not landed yet. He is not on the ground then.</summary>
    public bool IsJumping { get; private set; }

    public bool IsInAir => IsJumping || (!OnGround && SinceGround > ShortestFall);

    /// <summary>Seconds since the player was on the ground.</summary>
    public double SinceGround => clock.Time - lastGroundTime;

    public bool CanJump => OnGround && IsJumpOver;

    /// <summary>Speed at which the body is pulled to the ground, in metres a second. Below 0 for downwards.</summary>
    public float StickSpeed { get; private set; }

    /// <summary>Whether the last jump is so long ago that the feet can be on the ground again.</summary>
    private bool IsJumpOver => clock.Time - lastJumpTime > constants.JumpDelay;

    /// <summary>Has to be called when the body leaves the ground by a jump.</summary>
    public void Jump() => (lastJumpTime, OnGround, IsJumping) = (clock.Time, false, true);

    /// <summary>Lets the player land at the next ground, however short ago he has jumped.</summary>
    public void BreakOffJump() => IsJumping = false;

    /// <summary>Looks for the ground. Called in each physics step while the land is loaded.</summary>
    public void Check()
    {
        isComingDown |= !OnGround;
        (OnGround, normal, StickSpeed) = (false, Vector3.UnitY, 0);
        var hasGround = FindGround(player.Transform.Position + Vector3.UnitY * constants.OnGroundStickThreshold, out var ground);
        if (!hasGround && !IsOnEdge())
            return;
        IsJumping &= !IsJumpOver;
        if (hasGround)
            StickTo(ground);
        else
            (OnGround, StickSpeed) = (!IsJumping, Math.Min(body.Velocity.Y, 0));
        if (OnGround)
            lastGroundTime = clock.Time;
    }

    /// <summary>Returns the velocity with which a player on the ground follows it, and climbs a step in his way.</summary>
    /// <param name="velocity">Velocity on even ground.</param>
    /// <param name="way">Horizontal direction in which the player wants to walk, with a length of 1; zero if he doesn't.</param>
    public Vector3 Follow(Vector3 velocity, Vector3 way)
    {
        var step = StepBefore(way);
        return Maths.OnPlane(velocity, normal) + Vector3.UnitY * (step > 0 ? step * constants.StickToGroundPower : StickSpeed);
    }

    /// <param name="ground">The ground below the middle of the body.</param>
    private void StickTo(in RayHit ground)
    {
        normal = ground.Normal;
        if (IsJumping)
            return;
        OnGround = ground.Distance - constants.OnGroundStickThreshold < constants.StickGroundOffsetY;
        if (Maths.Angle(normal, Vector3.UnitY) > constants.BigSlopeDetectionAngle
            || ground.Distance >= constants.MaxDistanceToStickToGround)
            return;
        OnGround = true;
        // Round feet touch a slope beside their middle. If the middle were pulled down onto the slope, the body would slide.
        var height = ground.Point.Y + foot * (1 / normal.Y - 1);
        // Just below the upper end of stairs, the feet already touch the floor there.
        var above = ground.Point + Vector3.UnitY * ground.Distance;
        if (FindGround(above + (Vector3.UnitY - Maths.Flat(normal)) * foot, out var uphill)
            && uphill.Normal.Y > normal.Y && uphill.Point.Y < height)
            (height, normal) = (uphill.Point.Y, uphill.Normal);
        // The body is pulled to the ground by a speed, as it would visibly jerk if it were moved there at once.
        var gap = height + constants.StickGroundOffsetY - player.Transform.Position.Y;
        StickSpeed = gap * constants.StickToGroundPower;
        // After a fall, keep the falling speed until the feet are on the ground.
        if (isComingDown &= gap < -0.02f)
            StickSpeed = Math.Max(Math.Min(StickSpeed, body.Velocity.Y), gap / clock.Delta);
    }

    /// <summary>
    /// Whether the round feet stand on an edge, a stump or a boulder. Needed where a ray finds no ground below their middle.
    /// </summary>
    private bool IsOnEdge()
    {
        if (body.Velocity.Y < -FastestStand)
            return false;
        // The sphere is narrower than the feet, as they also touch walls.
        physics.OverlapSphere(player.Transform.Position + Vector3.UnitY * (foot / 2), foot * 0.8f, touched, firmLayerMask);
        foreach (var thing in touched)
            if (thing.SceneObject.Get<Body>() is null)
                return true;
        return false;
    }

    private bool FindGround(Vector3 origin, out RayHit hit) =>
        physics.Raycast(origin, -Vector3.UnitY, out hit, constants.MaxCheckDistanceToGround, groundLayerMask);

    /// <summary>Returns the height of the step that the player walks against, in metres. 0 if there is none.</summary>
    private float StepBefore(Vector3 way)
    {
        if (way == Vector3.Zero)
            return 0;
        var (ahead, over) = (foot + StepSearch, player.Transform.Position + Vector3.UnitY * HighestStep);
        if (!physics.Raycast(over + way * ahead, -Vector3.UnitY, out var top, HighestStep, groundLayerMask) || top.Normal.Y < 0.99f
            || !IsStep(top.Collider.SceneObject.GetAbove<AnchoredBuilding>())
            || physics.Raycast(over, way, out _, ahead, groundLayerMask))
            return 0;
        // At the end of a slope, the ground ahead is no higher than the slope would be there.
        var height = HighestStep - top.Distance;
        return height > -Vector3.Dot(way, normal) / normal.Y * ahead ? height : 0;
    }

    /// <summary>
    /// Whether a piece is a floor, stairs, or a wall that carries a floor. Nobody wants to walk into a campfire, onto his bed, or over the
    /// outer wall of his house.
    /// </summary>
    private static bool IsStep(AnchoredBuilding? piece) =>
        piece is { Plan.IsRealFloor: true } or { PartType: PartType.Stair } || piece is { PartType: PartType.Wall } wall
            && wall.Neighbours.Exists(other => other.Plan.IsRealFloor && other.Transform.Position - wall.Transform.Position is var away
                && away.Y > PiecePlan.Touching && Maths.Flat(away).Length() < OnWall);
}
