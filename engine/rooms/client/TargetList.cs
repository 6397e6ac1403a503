namespace Drelan.Engine;

/// <summary>
/// Tells objects what happens in the rooms, in the order in which they were added. An exception in one of them is logged and does not stop
/// the others.
/// </summary>
internal sealed class TargetList(Log log)
{
    private object[] targets = [];

    public void Add(object target)
    {
        if (!targets.Contains(target))
            targets = [.. targets, target];
    }

    public void Remove(object target) => targets = Array.FindAll(targets, other => other != target);

    /// <summary>Calls each target of that type that is still registered when its turn comes.</summary>
    public void Tell<T>(Action<T> report) where T : class
    {
        foreach (var target in targets)
            if (target is T receiver && targets.Contains(target) && target.IsAlive())
                log.Guard(target, () => report(receiver));
    }
}
