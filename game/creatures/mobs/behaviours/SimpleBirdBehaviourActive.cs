using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager.MobBehaviours;

/// <param name="FlySpeed">Forward speed, in metres a second. The bird rises at the same speed.</param>
public sealed record SimpleBirdBehaviourActiveInfo(string BehaviourName, float FlySpeed = 5) : MobBehaviourBaseInfo(BehaviourName)
{
    public override MobBehaviourBase GetNewBehaviourInstance() => new SimpleBirdBehaviourActive(this);
}

/// <summary>Lets a bird fly up and away. It doesn't come back.</summary>
public sealed class SimpleBirdBehaviourActive(SimpleBirdBehaviourActiveInfo info) : MobBehaviourBase
{
    public const string FlyStageName = "Fly";

    private static readonly int fly = AnimatorGraph.Id(FlyStageName);

    public override void OnEnterBehaviour() => Animator.SetBool(fly, true);

    public override void OnExitBehaviour() => Animator.SetBool(fly, false);

    public override void PerformUpdate() =>
        Mob.Transform.Position += (Mob.Transform.Forward + Vector3.UnitY) * (info.FlySpeed * Clock.Delta);
}
