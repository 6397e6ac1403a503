using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// The maths of a left-handed world: x right, y up, z forward. Angles are in degrees; positive yaw turns right,
/// positive pitch looks down.
/// </summary>
public static class Maths
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    public static float Lerp(float from, float to, float weight) => from + (to - from) * Math.Clamp(weight, 0, 1);

    /// <summary>Returns where <paramref name="value"/> lies between the two others, 0 to 1. Also 0 if these are equal.</summary>
    public static float Between(float from, float to, float value) => from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    public static float SmoothStep(float from, float to, float value)
    {
        var t = Between(from, to, value);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Wraps the value into the range from 0 to below <paramref name="length"/>.</summary>
    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;

    /// <summary>Returns the shortest turn from one angle to the other, above -180 and up to 180 degrees.</summary>
    public static float AngleDelta(float from, float to)
    {
        var delta = Repeat(to - from, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    public static float MoveTowardsAngle(float from, float to, float step)
    {
        var delta = AngleDelta(from, to);
        return MathF.Abs(delta) <= step ? to : from + MathF.Sign(delta) * step;
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        var angle = Angle(from, to);
        return angle == 0 ? to : Quaternion.Slerp(from, to, Math.Min(1, degrees / angle));
    }

    /// <summary>Moves a value smoothly towards a target, like a damped spring that never overshoots. Call it once a frame.</summary>
    /// <param name="velocity">The current speed. The caller keeps it between calls and starts with 0.</param>
    /// <param name="smoothTime">Approximate time to reach the target, in seconds.</param>
    public static float SmoothDamp(
        float from, float to, ref float velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0)
            return from;
        smoothTime = Math.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var decay = Decay(omega * delta);
        var change = Math.Clamp(from - to, -maxSpeed * smoothTime, maxSpeed * smoothTime);
        var target = from - change;
        var pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        var result = target + (change + pull) * decay;
        if (to - from > 0 != result > to)
            return result;
        velocity = 0;
        return to;
    }

    public static Vector3 SmoothDamp(
        Vector3 from, Vector3 to, ref Vector3 velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0)
            return from;
        smoothTime = Math.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var decay = Decay(omega * delta);
        var change = Shorten(from - to, maxSpeed * smoothTime);
        var target = from - change;
        var pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        var result = target + (change + pull) * decay;
        if (Vector3.Dot(to - from, result - to) <= 0)
            return result;
        velocity = Vector3.Zero;
        return to;
    }

    public static Vector3 Shorten(Vector3 vector, float longest)
    {
        var length = vector.Length();
        return length <= longest ? vector : vector * (longest / length);
    }

    /// <summary>Returns the vector with length 1, or zero if it is almost zero.</summary>
    public static Vector3 Normal(Vector3 vector)
    {
        var length = vector.Length();
        return length > 1e-5f ? vector / length : Vector3.Zero;
    }

    /// <summary>Returns the part of the vector that is parallel to the plane with this normal.</summary>
    public static Vector3 OnPlane(Vector3 vector, Vector3 normal)
    {
        var square = normal.LengthSquared();
        return square < 1e-12f ? vector : vector - normal * (Vector3.Dot(vector, normal) / square);
    }

    public static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };

    public static float Angle(Vector3 from, Vector3 to)
    {
        var lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>Returns the angle between two directions in degrees. If the axis points up, turns to the right are positive.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -Angle(from, to) : Angle(from, to);

    public static float Angle(Quaternion from, Quaternion to)
    {
        var dot = Math.Min(MathF.Abs(Quaternion.Dot(from, to)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }

    /// <summary>Creates a rotation from angles. Roll is applied first, then pitch, then yaw.</summary>
    /// <param name="degrees">Pitch (x), yaw (y) and roll (z).</param>
    public static Quaternion Euler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion Euler(float pitch, float yaw, float roll) => Euler(new(pitch, yaw, roll));

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);

    /// <summary>Returns the angles from which <see cref="Euler(Vector3)"/> makes this rotation, each from 0 to below 360 degrees.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var q = OrIdentity(rotation);
        var sine = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sine) > 0.99999f)
        {
            pitch = MathF.CopySign(90, sine);
            yaw = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z)) * ToDegrees;
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sine) * ToDegrees;
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * ToDegrees;
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * ToDegrees;
        }
        return new(Repeat(pitch, 360), Repeat(yaw, 360), Repeat(roll, 360));
    }

    /// <summary>
    /// Returns the rotation that points forward in this direction, with its top as close to <paramref name="up"/> as can be.
    /// </summary>
    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        forward = Normal(forward);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Normal(Vector3.Cross(up ?? Vector3.UnitY, forward));
        if (right == Vector3.Zero)
            right = Normal(Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(forward.Y) : Vector3.UnitY, forward));
        var head = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, head.X, head.Y, head.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1)));
    }

    /// <summary>Returns the identity for an all-zero quaternion, which would otherwise break calculations.</summary>
    public static Quaternion OrIdentity(Quaternion rotation) => rotation == default ? Quaternion.Identity : rotation;

    public static bool IsFinite(Vector3 vector) => float.IsFinite(vector.X) && float.IsFinite(vector.Y) && float.IsFinite(vector.Z);

    private static float Decay(float x) => 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
}
