using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Turns whoever walks towards where he wants to go, and round what is in the way, as far as three feelers tell: before him and to
/// both sides. It finds no paths; it only doesn't run into trees.
/// </summary>
/// <param name="rotationSpeed">Radians a second, on top of what a larger turn adds.</param>
/// <param name="avoidanceAngle">Degrees by which he turns away from an obstacle in one go.</param>
/// <param name="random">Picks the side where both are as good.</param>
public sealed class Steering(float rotationSpeed, float avoidanceAngle, Random? random = null)
{
    private readonly Random random = random ?? Random.Shared;
    private bool left;
    private bool right;

    /// <summary>Where he looks, level and of length 1; zero until he has been turned for the first time.</summary>
    public Vector3 Forward { get; set; }

    /// <summary>1 while he turns right because something is in the way, -1 to the left, 0 with a free way.</summary>
    public int AvoidanceSign { get; private set; }

    /// <summary>Takes what the feelers touch. A side once chosen is kept until the way before him is free.</summary>
    public void Feel(bool front, bool left, bool right)
    {
        (this.left, this.right) = (left, right);
        if (!front)
            AvoidanceSign = 0;
        else if (AvoidanceSign == 0)
            AvoidanceSign = left == right ? random.Next(2) * 2 - 1 : left ? 1 : -1;
    }

    /// <summary>Turns towards the wanted direction, or out of the way of an obstacle.</summary>
    /// <param name="body">Where the body looks now.</param>
    /// <returns>False when he kept his direction, since the turn would lead into something.</returns>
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

    /// <summary>Turns whatever is in the way.</summary>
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
