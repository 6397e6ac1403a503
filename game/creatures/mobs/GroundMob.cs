using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A creature that walks. It notices players by sight and walks around obstacles that its sensors touch.</summary>
public sealed class GroundMob : MobBase
{
    /// <summary>Distance ahead at which it checks the depth of the water, in metres, and the angle to both sides, in degrees.</summary>
    private const float WaterCheckDistance = 2, SideAngle = 40;

    private StepClimber climber = null!;
    private DoorwayGuard guard = null!;

    public SensorTrigger FrontSensor { get; set; } = null!;

    public SensorTrigger LeftSensor { get; set; } = null!;

    public SensorTrigger RightSensor { get; set; } = null!;

    /// <summary>Finds ways to players, but not into their houses.</summary>
    internal Detour Detour { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        climber = new(SceneObject, SceneObject.Get<CapsuleCollider>()!.Radius);
        guard = new(SceneObject, climber);
        Detour = new(Transform, (place, next) => next.Y < Math.Min(Lowest, place.Y) || guard.IsBarred(place, next));
    }

    protected override void OnUpdate()
    {
        if (!Inited)
            return;
        base.OnUpdate();
        if (AttackRPCReceived)
            AttackRPCReceived = !CurrentBehaviour.PerformAttackUpdate();
        if (!IsMine)
            return;
        if (!IsDead() && SeesPlayer())
            ChangeBehaviour(ActiveBehaviour);
        CurrentBehaviour.PerformUpdate();
    }

    protected override void OnPhysicsStep()
    {
        if (!Inited)
            return;
        // Only the owner moves the creature, so only he needs the sensors.
        var feels = IsMine && CurrentBehaviour == ActiveBehaviour;
        var isAtWater = feels && Transform.Position.Y < Lowest + WaterCheckDistance;
        var isAtDoor = feels && guard.Update();
        if (feels && !isAtDoor)
            climber.Update();
        CurrentBehaviour.SetSensors(FrontSensor.Triggered || isAtDoor || (isAtWater && IsTooDeep(0)),
            LeftSensor.Triggered || (feels && guard.LeadsBack(-SideAngle)) || (isAtWater && IsTooDeep(-SideAngle)),
            RightSensor.Triggered || (feels && guard.LeadsBack(SideAngle)) || (isAtWater && IsTooDeep(SideAngle)));
        FrontSensor.ResetSensor(feels);
        LeftSensor.ResetSensor(feels);
        RightSensor.ResetSensor(feels);
    }

    /// <summary>
    /// Whether the water in this direction is too deep. A creature that is in deep water already may go wherever it gets no deeper.
    /// </summary>
    private bool IsTooDeep(float yaw) =>
        TerrainManager.TryGetPointOnTerrain(
            Transform.Position + Vector3.Transform(Transform.Forward, Maths.Yaw(yaw)) * WaterCheckDistance, out var ground)
        && ground.Y < Math.Min(Lowest, Transform.Position.Y);

    private bool SeesPlayer()
    {
        var players = PlayersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
        {
            if (!players[i].IsLiving)
                continue;
            var way = players[i].Transform.Position - Transform.Position;
            if (way.LengthSquared() < ActivateDistance * ActivateDistance
                && Vector3.Dot(Maths.Normal(way), Transform.Forward) > Info.VisionSectorDotFactor)
                return true;
        }
        return false;
    }
}
