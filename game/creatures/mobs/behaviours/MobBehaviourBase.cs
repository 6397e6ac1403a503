using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>What a creature does in one of its moods. Its owner's copy alone lives by it; attacks are played by every copy.</summary>
public abstract class MobBehaviourBase : ISubBean
{
    [Inject] private readonly IMobManager mobManager = null!;

    /// <summary>What it shows of a list of things to do, counted from 1; 0 for nothing. Copies follow it.</summary>
    public virtual int ShownAction { get; set; }

    protected IMobManager MobManager => mobManager;

    protected MobBase Mob { get; private set; } = null!;

    protected Animator Animator => Mob.Animator;

    protected GameClock Clock => Mob.Engine.Clock;

    protected bool FrontSensorTriggered { get; private set; }

    protected bool LeftSensorTriggered { get; private set; }

    protected bool RightSensorTriggered { get; private set; }

    public virtual void Init(MobBase mob) => Mob = mob;

    /// <summary>An attack of that number begins.</summary>
    public virtual void RPCAttackReceived(int actionIndex) { }

    public virtual void OnEnterBehaviour() { }

    public virtual void OnExitBehaviour() { }

    /// <summary>Once a frame, on the owner.</summary>
    public virtual void PerformUpdate() { }

    /// <summary>Once a frame while an attack is played, on every client. True when it is over.</summary>
    public virtual bool PerformAttackUpdate() => true;

    public virtual void OnHit() { }

    public virtual void InterruptAttack() { }

    /// <summary>It has a new owner.</summary>
    public virtual void FindNewTarget() { }

    public void SetSensors(bool front, bool left, bool right) =>
        (FrontSensorTriggered, LeftSensorTriggered, RightSensorTriggered) = (front, left, right);
}
