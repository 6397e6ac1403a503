namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="ChaiseRadius">Metres from the nearest player at which it feels safe. More than the distance at which it notices him, or it would never run.</param>
/// <param name="RotationSpeed">Radians a second.</param>
/// <param name="ObstacleAvoidanceDeltaAngle">Degrees.</param>
/// <param name="AccelerationTime">Seconds.</param>
public sealed record CowardGroundedBehaviorActiveInfo(
    string BehaviourName, float ChaiseRadius = 5, float RotationSpeed = 5, float ObstacleAvoidanceDeltaAngle = 5, float AccelerationTime = 0.5f)
    : MobBehaviourBaseInfo(BehaviourName)
{
    public override MobBehaviourBase GetNewBehaviourInstance() => new SimpleCowardGroundedBehaviourActive(this);
}

/// <summary>Runs from the nearest player until he is far enough away.</summary>
public sealed class SimpleCowardGroundedBehaviourActive(CowardGroundedBehaviorActiveInfo info)
    : GroundedBehaviourActive(info.RotationSpeed, info.ObstacleAvoidanceDeltaAngle, info.AccelerationTime)
{
    public override void OnEnterBehaviour()
    {
        Steering.Forward = Maths.Normal(Maths.Flat(Mob.Transform.Forward));
        FindTarget(info.ChaiseRadius);
    }

    public override void OnExitBehaviour()
    {
        Stand();
        Mob.ApplyMovementInput(Steering.Forward, 0);
    }

    public override void PerformUpdate()
    {
        if (!Target.IsAlive() && !FindTarget(info.ChaiseRadius))
            return;
        Proceed();
        Steering.Steer(Mob.Transform.Forward, Maths.Flat(Mob.Transform.Position - Target!.Position), Clock.Delta);
        TargetMovementAmount = Steering.AvoidanceSign == 0 ? 1 : 0;
        Mob.ApplyMovementInput(Steering.Forward, CurrentMovementAmount);
        FindTarget(info.ChaiseRadius);
    }
}
