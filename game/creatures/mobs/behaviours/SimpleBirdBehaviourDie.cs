namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="DissapearTime">Seconds until the body is removed.</param>
public sealed record SimpleBirdBehaviourDieInfo(string BehaviourName, float DissapearTime = 10) : MobBehaviourBaseInfo(BehaviourName)
{
    public override MobBehaviourBase GetNewBehaviourInstance() => new SimpleBirdBehaviourDie(this);
}

/// <summary>Lets a dead creature fall, lie for a while, fade and disappear. It is used for all creatures, not only for birds.</summary>
public sealed class SimpleBirdBehaviourDie(SimpleBirdBehaviourDieInfo info) : MobBehaviourBase
{
    /// <summary>Seconds after which even a flying bird has reached the ground.</summary>
    private const float FallTime = 1.6f;

    private const float FadeTime = 2.4f;

    private static readonly int dead = AnimatorGraph.Id("Dead");

    private float timer;

    public override void OnEnterBehaviour()
    {
        timer = info.DissapearTime;
        Animator.SetBool(dead, true);
        Mob.After(FallTime, Mob.Motion.LetThrough);
        Mob.After(Math.Max(timer - FadeTime, 0), () => Mob.Leave(FadeTime));
    }

    public override void PerformUpdate()
    {
        timer -= Clock.Delta;
        if (timer <= 0)
            MobManager.UnspawnMob(Mob);
    }
}
