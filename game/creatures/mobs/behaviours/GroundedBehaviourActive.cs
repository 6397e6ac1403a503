using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <summary>The movement of a walking creature that follows a player or runs from him.</summary>
/// <param name="accelerationTime">Time over which the speed changes, in seconds.</param>
public abstract class GroundedBehaviourActive(float rotationSpeed, float obstacleAvoidanceDeltaAngle, float accelerationTime)
    : MobBehaviourBase
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private float movementAmountVelocity;

    protected Steering Steering { get; } = new(rotationSpeed, obstacleAvoidanceDeltaAngle);

    protected Transform? Target { get; private set; }

    protected float CurrentMovementAmount { get; private set; }

    protected float TargetMovementAmount { get; set; }

    /// <summary>Takes the nearest living player whom the creature minds as the target. False if there is none.</summary>
    /// <param name="radius">
    /// Distance up to which it minds its attacker, in metres. After a hit from afar, it is at least <see cref="MobBase.AlarmDistance"/>.
    /// </param>
    /// <param name="others">Distance up to which it minds all other players, in metres.</param>
    /// <param name="without">Players who don't count. Null for none.</param>
    protected bool FindTarget(float radius, float others, Dictionary<Transform, Vector3>? without = null)
    {
        Target = null;
        var nearest = float.PositiveInfinity;
        var players = playersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (players[i] is { IsLiving: true, Transform: var player } && without?.ContainsKey(player) != true
                && Vector3.Distance(player.Position, Mob.Transform.Position) is var distance && distance < nearest
                && distance < (player == Mob.Attacker ? Math.Max(radius, Mob.AlarmDistance) : others))
                (Target, nearest) = (player, distance);
        return Target is not null;
    }

    /// <summary>Brings the pace closer to the wanted one, and passes the state of the sensors to the steering.</summary>
    protected void Proceed()
    {
        CurrentMovementAmount = Maths.SmoothDamp(
            CurrentMovementAmount, TargetMovementAmount, ref movementAmountVelocity, accelerationTime, Clock.Delta);
        Steering.Feel(FrontSensorTriggered, LeftSensorTriggered, RightSensorTriggered);
    }

    protected void Stand() => (CurrentMovementAmount, TargetMovementAmount, movementAmountVelocity) = (0, 0, 0);
}
