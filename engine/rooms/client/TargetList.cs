namespace Drelan.Engine;

/// <summary>The receivers of reports, told in the order of their adding. What one of them throws is logged and stops no other.</summary>
internal sealed class TargetList(Log log)
{
    private object[] targets = [];

    public void Add(object target)
    {
        if (!targets.Contains(target))
            targets = [.. targets, target];
    }

    public void Remove(object target) => targets = Array.FindAll(targets, other => other != target);

    /// <summary>Calls those that are still there when their turn comes.</summary>
    public void Tell<T>(Action<T> report) where T : class
    {
        foreach (var target in targets)
            if (target is T receiver && targets.Contains(target) && target.IsAlive())
                log.Guard(target, () => report(receiver));
    }
}
