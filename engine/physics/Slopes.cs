using System.Numerics;

namespace Drelan.Engine;

/// <summary>Limits what a walker's velocity does on slopes. Without a limit, a body with a given velocity climbs anything.</summary>
public static class Slopes
{
    /// <summary>Returns how steep ground with this normal is, in degrees.</summary>
    public static float Angle(Vector3 normal) => Maths.Angle(normal, Vector3.UnitY);

    /// <summary>Removes the part of a walker's velocity that leads up ground steeper than the walker can climb.</summary>
    /// <param name="steepest">Steepest ground that the walker can climb, in degrees.</param>
    public static Vector3 Limit(Vector3 velocity, Vector3 groundNormal, float steepest)
    {
        if (Angle(groundNormal) <= steepest)
            return velocity;
        var down = Maths.Normal(Maths.Flat(groundNormal));
        var climb = Vector3.Dot(velocity, down);
        return climb < 0 ? velocity - down * climb : velocity;
    }
}
