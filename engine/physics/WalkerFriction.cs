using System.Numerics;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>
/// The friction of a walking character. It slides freely while the game gives it a velocity, so that it moves at exactly that
/// speed, and stands firm otherwise.
/// </summary>
internal struct WalkerFriction
{
    /// <summary>Friction of everything that has no body.</summary>
    public const float Ground = 0.8f;

    private const float Standing = 1 / Ground;
    private const float Slowest = 0.05f;

    /// <summary>Physics steps for which a velocity from the game counts. A frame may take longer than a step.</summary>
    private const int VelocitySteps = 5;

    private int stepsLeft;

    public void OnVelocitySet(Vector3 velocity) => stepsLeft = Maths.Flat(velocity).LengthSquared() > Slowest * Slowest ? VelocitySteps : 0;

    public void Apply(RigidBody walker, float friction)
    {
        var wanted = stepsLeft > 0 || friction == 0 ? 0 : Standing;
        stepsLeft = Math.Max(0, stepsLeft - 1);
        if (walker.Friction != wanted)
            Set(walker, wanted);
    }

    public static void Set(RigidBody body, float friction)
    {
        body.Friction = friction;
        foreach (var arbiter in body.Contacts)
            SetContactFriction(arbiter);
    }

    /// <summary>Sets the friction of a contact. It is 0 if one of the two bodies has none.</summary>
    public static void SetContactFriction(Arbiter arbiter) =>
        arbiter.Handle.Data.Friction = MathF.Sqrt(arbiter.Body1.Friction * arbiter.Body2.Friction);
}
