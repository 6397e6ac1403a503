using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Turns a walking creature towards its goal, and around obstacles that its three sensors touch: in front and on both sides. It doesn't
/// search for paths. It only keeps the creature from running into trees.
/// </summary>
/// <param name="rotationSpeed">Turning speed, in radians a second. Larger turns are faster.</param>
/// <param name="avoidanceAngle">Angle by which the creature turns away from an obstacle in one go, in degrees.</param>
/// <param name="random">Chooses the side if both are equally good.</param>
public sealed class Steering(float rotationSpeed, float avoidanceAngle, Random? random = null)
{
    private readonly Random random = random ?? Random.Shared;
    private bool left;
    private bool right;

    /// <summary>
    /// The direction in which the creature looks: horizontal and of length 1. Zero until it has been turned for the first time.
    /// </summary>
    public Vector3 Forward { get; set; }

    /// <summary>1 while the creature turns right to avoid an obstacle, -1 while it turns left, 0 while the way is free.</summary>
    public int AvoidanceSign { get; private set; }

    /// <summary>Takes what the sensors touch. A side once chosen is kept until the way ahead is free.</summary>
    public void Feel(bool front, bool left, bool right)
    {
        (this.left, this.right) = (left, right);
        if (!front)
            AvoidanceSign = 0;
        else if (AvoidanceSign == 0)
            AvoidanceSign = left == right ? random.Next(2) * 2 - 1 : left ? 1 : -1;
    }

    /// <summary>Turns towards the wanted direction, or out of the way of an obstacle.</summary>
    /// <param name="body">Direction in which the body looks now.</param>
    /// <returns>False if the direction was kept, as the turn would lead into an obstacle.</returns>
    public bool Steer(Vector3 body, Vector3 wanted, float seconds, float factor = 1)
    {
        if (Forward == Vector3.Zero)
            Forward = Maths.Normal(Maths.Flat(body));
        if (AvoidanceSign != 0)
        {
            Turn(Vector3.Transform(body, Maths.Yaw(AvoidanceSign * avoidanceAngle)), seconds, factor);
            return true;
        }
        var angle = Maths.SignedAngle(Forward, wanted, Vector3.UnitY);
        if ((left && angle < 0) || (right && angle > 0))
            return false;
        Turn(wanted, seconds, factor);
        return true;
    }

    /// <summary>Turns towards a direction, whatever is in the way.</summary>
    public void Turn(Vector3 wanted, float seconds, float factor = 1)
    {
        wanted = Maths.Normal(Maths.Flat(wanted));
        if (wanted == Vector3.Zero)
            return;
        var angle = Maths.SignedAngle(Forward, wanted, Vector3.UnitY);
        var most = (MathF.Abs(angle) * Maths.ToRadians * 2 + rotationSpeed * factor) * seconds * Maths.ToDegrees;
        Forward = Maths.Normal(Maths.Flat(Vector3.Transform(Forward, Maths.Yaw(Math.Clamp(angle, -most, most)))));
    }
}
