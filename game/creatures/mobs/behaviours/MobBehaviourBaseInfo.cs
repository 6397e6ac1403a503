using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A way to behave, as it was authored. Creatures of several kinds may share one.</summary>
public abstract record MobBehaviourBaseInfo([property: SelectiveString("MobBehaviours")] string BehaviourName) : IInfo
{
    public virtual string GetName() => BehaviourName;

    /// <summary>None for those who don't fight.</summary>
    public virtual IReadOnlyList<AttackAction>? GetAttackActions() => null;

    public abstract MobBehaviourBase GetNewBehaviourInstance();
}

public sealed class MobBehaviourDatabase(IEnumerable<MobBehaviourBaseInfo> entities) : Database<MobBehaviourBaseInfo>(entities);
