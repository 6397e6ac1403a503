using System.Numerics;

namespace Drelan.Engine;

internal static class ParticleMotion
{
    /// <summary>Returns where a particle is at an age, in seconds.</summary>
    public static Vector3 Place(ParticleKind kind, in ParticleEmitter.Birth birth, float age)
    {
        var way = kind.Drag > 0 ? (1 - MathF.Exp(-kind.Drag * age)) / kind.Drag : age;
        var place = birth.Place + birth.Velocity * way;
        place.Y -= kind.Gravity * age * age / 2;
        if (kind.Wander > 0)
        {
            var turn = birth.Luck * 40;
            var wander = kind.Wander * Math.Min(1, age);
            place += new Vector3(MathF.Sin(age * 1.3f + turn), 0.4f * MathF.Sin(age * 0.9f + turn * 2), MathF.Cos(age * 1.1f + turn))
                * wander;
        }
        return place;
    }
}
