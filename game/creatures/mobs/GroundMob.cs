using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A creature that walks. It notices players by sight and goes round what its feelers touch.</summary>
public sealed class GroundMob : MobBase
{
    public SensorTrigger FrontSensor { get; set; } = null!;

    public SensorTrigger LeftSensor { get; set; } = null!;

    public SensorTrigger RightSensor { get; set; } = null!;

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
        CurrentBehaviour.SetSensors(FrontSensor.Triggered, LeftSensor.Triggered, RightSensor.Triggered);
        // Only who moves it has to feel its way.
        var feels = IsMine && CurrentBehaviour == ActiveBehaviour;
        FrontSensor.ResetSensor(feels);
        LeftSensor.ResetSensor(feels);
        RightSensor.ResetSensor(feels);
    }

    private bool SeesPlayer()
    {
        var players = PlayersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i].IsDead() || players[i].IsSpirit())
                continue;
            var way = players[i].Transform.Position - Transform.Position;
            if (way.LengthSquared() < ActivateDistance * ActivateDistance
                && Vector3.Dot(Maths.Normal(way), Transform.Forward) > Info.VisionSectorDotFactor)
                return true;
        }
        return false;
    }
}
