namespace Drelan.Engine;

/// <summary>
/// Reports contacts to components: first to those on the collider's own object, then to those on its body's object. A component
/// that has not started yet is told after the next step.
/// </summary>
internal sealed class TouchReports(ObjectLoop loop)
{
    private readonly List<Report> waiting = [];
    private readonly List<Report> due = [];

    private readonly record struct Report(Component Component, Hooks Hook, Collision Collision);

    public void TellWaiting()
    {
        due.AddRange(waiting);
        waiting.Clear();
        foreach (var report in due)
            Tell(report.Component, report.Hook, report.Collision);
        due.Clear();
    }

    public void Tell(TouchList touches, Hooks left, Hooks entered, Hooks stayed = Hooks.None)
    {
        foreach (var touch in touches.Left)
            Tell(touch, left);
        foreach (var touch in touches.Entered)
            Tell(touch, entered);
        if (stayed == Hooks.None)
            return;
        foreach (var touch in touches.Stayed)
            if (touch.Lasts)
                Tell(touch, stayed);
    }

    private void Tell(in ColliderPair touch, Hooks hook)
    {
        Tell(touch.First, touch.FirstBody, hook, touch, second: false);
        Tell(touch.Second, touch.SecondBody, hook, touch, second: true);
    }

    private void Tell(Collider collider, Body? body, Hooks hook, in ColliderPair touch, bool second)
    {
        var own = collider.SceneObject;
        TellObject(own, hook, touch, second);
        if (body is not null && body.SceneObject != own)
            TellObject(body.SceneObject, hook, touch, second);
    }

    private void TellObject(SceneObject at, Hooks hook, in ColliderPair touch, bool second)
    {
        for (var i = 0; i < at.Components.Count; i++)
            if (at.Components[i] is var component && (component.Hooks & hook) != 0)
                Tell(component, hook, hook == Hooks.CollisionEntered
                    ? CollisionPass.Describe(touch, second)
                    : new(second ? touch.First : touch.Second, default, default, default));
    }

    private void Tell(Component component, Hooks hook, in Collision collision)
    {
        // In the frame in which an object is destroyed, it is still active, but its parts can no longer find each other.
        if (component.IsGone || !component.IsActive)
            return;
        if (component.HasStarted)
            loop.Call(component, hook, collision);
        else if (hook != Hooks.TriggerStayed)
            waiting.Add(new(component, hook, collision));
    }
}
