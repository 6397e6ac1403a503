namespace Drelan.Engine;

/// <summary>
/// Calls one hook, such as OnUpdate, on all started components that override it, in the order of their scene. Components that are added or
/// destroyed during a run join or leave before the next one. Inactive components stay in the list and are skipped.
/// </summary>
internal sealed class CallbackList(ObjectLoop loop, Hooks hook)
{
    private static readonly Comparison<Component> byOrder = static (a, b) => a.Order.CompareTo(b.Order);

    private readonly List<Component> components = [];
    private bool unsorted;
    private bool hasGone;

    public void Add(Component component)
    {
        unsorted |= components.Count > 0 && components[^1].Order > component.Order;
        components.Add(component);
    }

    public void Run()
    {
        Tidy();
        var count = components.Count;
        for (var i = 0; i < count; i++)
        {
            var component = components[i];
            if (component.IsGone)
                hasGone = true;
            else if (component.IsActive)
                loop.Call(component, hook);
        }
    }

    private void Tidy()
    {
        if (hasGone)
            components.RemoveAll(static component => component.IsGone);
        if (unsorted)
            components.Sort(byOrder);
        hasGone = unsorted = false;
    }
}
