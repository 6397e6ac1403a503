using System.Numerics;

namespace Drelan.Engine;

/// <summary>What a given velocity may do on sloping ground. By itself it would climb anything.</summary>
public static class Slopes
{
    /// <summary>How steep the ground with that normal is, in degrees.</summary>
    public static float Angle(Vector3 normal) => Maths.Angle(normal, Vector3.UnitY);

    /// <summary>Takes away the part of a walker's velocity that leads up ground steeper than it can climb.</summary>
    /// <param name="steepest">Degrees.</param>
    public static Vector3 Limit(Vector3 velocity, Vector3 groundNormal, float steepest)
    {
        if (Angle(groundNormal) <= steepest)
            return velocity;
        var down = Maths.Normal(Maths.Flat(groundNormal));
        var climb = Vector3.Dot(velocity, down);
        return climb < 0 ? velocity - down * climb : velocity;
    }
}
