using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>The data of a behaviour. Several types of creatures may share one.</summary>
public abstract record MobBehaviourBaseInfo([property: SelectiveString("MobBehaviours")] string BehaviourName) : IInfo
{
    public virtual string GetName() => BehaviourName;

    /// <summary>The attacks, or null for a creature that doesn't fight.</summary>
    public virtual IReadOnlyList<AttackAction>? GetAttackActions() => null;

    public abstract MobBehaviourBase GetNewBehaviourInstance();
}

public sealed class MobBehaviourDatabase(IEnumerable<MobBehaviourBaseInfo> entities) : Database<MobBehaviourBaseInfo>(entities);
