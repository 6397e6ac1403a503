using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// What a creature does in one of its moods, such as idling or fighting. Only the owner's client runs it, but every client plays the
/// attacks.
/// </summary>
public abstract class MobBehaviourBase : ISubBean
{
    [Inject] private readonly IMobManager mobManager = null!;

    /// <summary>Number of the idle action that is played, from 1. 0 for none. The copies on other clients follow it.</summary>
    public virtual int ShownAction { get; set; }

    protected IMobManager MobManager => mobManager;

    protected MobBase Mob { get; private set; } = null!;

    protected Animator Animator => Mob.Animator;

    protected GameClock Clock => Mob.Engine.Clock;

    protected bool FrontSensorTriggered { get; private set; }

    protected bool LeftSensorTriggered { get; private set; }

    protected bool RightSensorTriggered { get; private set; }

    public virtual void Init(MobBase mob) => Mob = mob;

    /// <summary>Called when the attack with this index begins.</summary>
    public virtual void RPCAttackReceived(int actionIndex) { }

    public virtual void OnEnterBehaviour() { }

    public virtual void OnExitBehaviour() { }

    /// <summary>Called once a frame on the owner's client.</summary>
    public virtual void PerformUpdate() { }

    /// <summary>Called once a frame on every client while an attack is played. True when the attack is over.</summary>
    public virtual bool PerformAttackUpdate() => true;

    public virtual void OnHit() { }

    public virtual void InterruptAttack() { }

    /// <summary>Called when the creature has a new owner.</summary>
    public virtual void FindNewTarget() { }

    public void SetSensors(bool front, bool left, bool right) =>
        (FrontSensorTriggered, LeftSensorTriggered, RightSensorTriggered) = (front, left, right);
}
