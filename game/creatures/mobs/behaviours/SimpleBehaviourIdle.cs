namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="IdleActions">What the creature does to pass the time. Each action has a clip for the animator's state "IdleAction".</param>
public sealed record SimpleBehaviourIdleInfo(string BehaviourName, IReadOnlyList<ClipSet> IdleActions) : MobBehaviourBaseInfo(BehaviourName)
{
    public override MobBehaviourBase GetNewBehaviourInstance() => new SimpleBehaviourIdle(this);
}

/// <summary>Lets a creature stay where it is and play an idle action now and then.</summary>
public sealed class SimpleBehaviourIdle(SimpleBehaviourIdleInfo info) : MobBehaviourBase
{
    private const string ActionState = "IdleAction";
    private const float UsualLength = 5;

    private static readonly int idleAction = AnimatorGraph.Id(ActionState);

    private int shown;
    private double nextActionTime;
    private double clipTimer;

    public override int ShownAction
    {
        get => shown;
        set
        {
            if (value == shown || value > info.IdleActions.Count)
                return;
            shown = value;
            if (value > 0)
                Animator.Clips = info.IdleActions[value - 1];
            Animator.SetBool(idleAction, value > 0);
        }
    }

    public override void OnEnterBehaviour() => nextActionTime = Clock.Time + Pause();

    public override void OnExitBehaviour() => ShownAction = 0;

    public override void PerformUpdate()
    {
        Mob.Transform.Rotation = Maths.Look(Maths.Flat(Mob.Transform.Forward));
        if (info.IdleActions.Count == 0)
            return;
        if (Clock.Time > nextActionTime)
        {
            ShownAction = 0;
            ShownAction = 1 + Random.Shared.Next(info.IdleActions.Count);
            var length = info.IdleActions[ShownAction - 1].Find(ActionState)?.Length ?? UsualLength;
            clipTimer = Clock.Time + length / 2;
            nextActionTime = Clock.Time + length + Pause();
        }
        else if (Clock.Time >= clipTimer)
            // The clip plays to its end, but doesn't start again.
            ShownAction = 0;
    }

    private static float Pause() => Random.Shared.Range(3f, 5f);
}
