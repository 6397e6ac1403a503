using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The leap of a combo, which carries the player along the ground to his target. It ends early if something is in the way.</summary>
internal sealed class AttackLeap(NetworkPlayer player, PlayerAttackConstants constants)
{
    /// <summary>How far the ground may rise or fall in one physics step of a leap, in metres. The player follows it that far.</summary>
    private const float HighestRise = 0.5f;

    /// <summary>How far a player who jumps can sink in one physics step of a leap, in metres. More would be a jerk.</summary>
    private const float FastestFall = 0.25f;

    /// <summary>No jump takes the feet further above the ground, in metres.</summary>
    private const float HighestJump = 1.5f;

    /// <summary>How near to a target that is much lower or higher a leap ends, in metres along the ground.</summary>
    private const float LeastDistance = 0.7f;

    /// <summary>Height of the player's body, in metres. His head may touch a ceiling.</summary>
    private const float Height = 1.8f;

    /// <summary>Half the width of the player's body, in metres.</summary>
    private const float HalfWidth = 0.3f;

    private readonly GameClock clock = player.Engine.Clock;
    private readonly Physics physics = player.Engine.Physics;
    private readonly int ground = player.Engine.Layers.Mask([.. GameLayers.Ground]);
    private readonly BlowRay ray = new(player.Engine.Physics);
    private double startTime;
    private Vector3 start;

    /// <summary>Whether the player has yet to leap to a target, or is on his way.</summary>
    public bool IsDue { get; set; }

    /// <summary>
    /// Lets the leap begin where the player is now. Called for each blow, and for each new target, as that may come into reach only during
    /// the blow: the leap takes its time even then, or the player would be there at once.
    /// </summary>
    public void Start() => (startTime, start) = (clock.Time, player.Transform.Position);

    /// <summary>Called in each physics step: moves the player on towards his target, if a leap is due.</summary>
    public void GoOn(Vector3 target)
    {
        var way = target - player.Transform.Position;
        var direction = Maths.Normal(Maths.Flat(way));
        if (!IsDue || direction == Vector3.Zero)
            return;
        var time = Math.Clamp((float)(clock.Time - startTime) / constants.ChaiseTime, 0, 1);
        // From a roof, a leap that long would carry the player over his target and back.
        var distance = Math.Min(way.Length() - 1, Maths.Flat(way).Length() - LeastDistance);
        var end = player.Transform.Position + direction * Math.Max(distance, 0);
        var next = OnGround(Vector3.Lerp(start, end, Math.Clamp(constants.ChaiseCurve.At(time), 0, 1)));
        var isFree = HasHeadroom(next) && IsFree(direction, Vector3.Distance(next, player.Transform.Position));
        if (isFree)
            player.Transform.Position = next;
        IsDue = isFree && time < 1;
    }

    /// <summary>
    /// Returns the place as high above the ground as the player is now. A leap that went straight on would end in a slope, or carry the
    /// player over his target. In a jump, he rises less during the leap, or his weapon would pass over animals. Where the ground falls, the
    /// start of the leap falls with it.
    /// </summary>
    private Vector3 OnGround(Vector3 place)
    {
        var feet = player.Transform.Position;
        var (now, next) = (GroundAt(feet), GroundAt(place with { Y = feet.Y }));
        var rise = next - now is >= -HighestRise and <= HighestRise and var slope ? slope : 0;
        if (player.Animator.GetBool(AvatarAnimation.InAir))
        {
            var fall = Math.Min(rise, 0);
            start.Y += fall;
            place.Y = Math.Max(Math.Min(place.Y, feet.Y) + fall, feet.Y - FastestFall);
        }
        else
            place.Y = feet.Y + rise;
        return place with { Y = Math.Max(place.Y, next ?? float.MinValue) };
    }

    private float? GroundAt(Vector3 place) => physics.Raycast(
        place + HighestRise * Vector3.UnitY, -Vector3.UnitY, out var hit, HighestRise + HighestJump, ground) ? hit.Point.Y : null;

    /// <summary>
    /// Whether the body can stand at a place. On furniture, its head may end in the floor above, and physics would hurl it through walls.
    /// </summary>
    private bool HasHeadroom(Vector3 feet) =>
        !physics.Raycast(feet + HighestRise * Vector3.UnitY, Vector3.UnitY, out _, Height - HighestRise, ground);

    /// <summary>
    /// Whether the body can move this far, in metres, without touching anything between its knees and the top of its head. Not even the
    /// thinnest boards, which are 0.1 m thick, fit between two rays.
    /// </summary>
    private bool IsFree(Vector3 direction, float distance)
    {
        var right = Vector3.Cross(Vector3.UnitY, direction);
        for (var side = -1; side <= 1; side++)
            for (var height = 0.5f; height < Height; height += 0.1f)
            {
                var from = player.Transform.Position + right * (side * HalfWidth * 0.7f) + new Vector3(0, height, 0);
                if (ray.Cast(from, direction, distance + HalfWidth, out _))
                    return false;
            }
        return true;
    }
}
