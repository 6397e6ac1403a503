using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="ChaiseRadius">Distance from the nearest player at which the creature feels safe, in metres. It must be larger than the one
/// at which the creature notices him, or it would never run.</param>
/// <param name="RotationSpeed">Turning speed, in radians a second.</param>
/// <param name="ObstacleAvoidanceDeltaAngle">Angle of a turn away from an obstacle, in degrees.</param>
/// <param name="AccelerationTime">Time over which the speed changes, in seconds.</param>
public sealed record CowardGroundedBehaviorActiveInfo(
    string BehaviourName, float ChaiseRadius = 5, float RotationSpeed = 5, float ObstacleAvoidanceDeltaAngle = 5,
    float AccelerationTime = 0.5f)
    : MobBehaviourBaseInfo(BehaviourName)
{
    public override MobBehaviourBase GetNewBehaviourInstance() => new SimpleCowardGroundedBehaviourActive(this);
}

/// <summary>
/// Runs from the nearest player until he is far enough away, then looks back at him. So players can only get near by going around it.
/// </summary>
public sealed class SimpleCowardGroundedBehaviourActive(CowardGroundedBehaviorActiveInfo info)
    : GroundedBehaviourActive(info.RotationSpeed, info.ObstacleAvoidanceDeltaAngle, info.AccelerationTime)
{
    /// <summary>Cosine of the angle to the player within which the creature counts as looking at him.</summary>
    private const float LookCosine = 0.97f;

    /// <summary>The last known position of the player.</summary>
    private Vector3 danger;

    public override void OnEnterBehaviour()
    {
        Steering.Forward = Maths.Normal(Maths.Flat(Mob.Transform.Forward));
        danger = Mob.Transform.Position;
        FindTarget(info.ChaiseRadius, info.ChaiseRadius);
    }

    public override void OnExitBehaviour()
    {
        Stand();
        Mob.ApplyMovementInput(Steering.Forward, 0);
    }

    public override void PerformUpdate()
    {
        if (Target.IsAlive())
            Flee();
        else
            LookBack();
    }

    private void Flee()
    {
        Proceed();
        danger = Target!.Position;
        Steering.Steer(Mob.Transform.Forward, Maths.Flat(Mob.Transform.Position - danger), Clock.Delta);
        TargetMovementAmount = Steering.AvoidanceSign == 0 ? 1 : 0;
        Mob.ApplyMovementInput(Steering.Forward, CurrentMovementAmount);
        FindTarget(info.ChaiseRadius, info.ChaiseRadius);
    }

    private void LookBack()
    {
        var way = Maths.Normal(Maths.Flat(danger - Mob.Transform.Position));
        Stand();
        Steering.Turn(way, Clock.Delta);
        Mob.ApplyMovementInput(Steering.Forward, 0);
        if (way == Vector3.Zero || Vector3.Dot(Steering.Forward, way) > LookCosine)
            Mob.ChangeBehaviourToIdle();
    }
}
