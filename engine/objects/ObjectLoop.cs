namespace Drelan.Engine;

/// <summary>Calls the hooks of a game's components, each at its time and in the order of their scene.</summary>
internal sealed class ObjectLoop
{
    private readonly GameEngine engine;
    private readonly Queue<Component> starts = new();
    private readonly List<object> toDestroy = [];
    private readonly List<(double Time, object Target)> delayed = [];
    private int lastId;
    private long lastOrder;

    public ObjectLoop(GameEngine engine)
    {
        this.engine = engine;
        Updates = new(this, Hooks.Update);
        LateUpdates = new(this, Hooks.LateUpdate);
        PhysicsSteps = new(this, Hooks.PhysicsStep);
    }

    public CallbackList Updates { get; }

    public CallbackList LateUpdates { get; }

    public CallbackList PhysicsSteps { get; }

    public int NextId() => ++lastId;

    public long NextOrder() => ++lastOrder;

    /// <summary>Runs one hook. An exception is logged with its component and ends only this hook.</summary>
    public void Call(Component component, Hooks hook)
    {
        try
        {
            component.Run(hook);
        }
        catch (Exception exception)
        {
            engine.Log.Fault(component, exception);
        }
    }

    /// <summary>Runs a trigger or collision hook. An exception is logged with its component and ends only this hook.</summary>
    public void Call(Component component, Hooks hook, in Collision collision)
    {
        try
        {
            component.Run(hook, collision);
        }
        catch (Exception exception)
        {
            engine.Log.Fault(component, exception);
        }
    }

    public void AwaitStart(Component component)
    {
        if (component.AwaitsStart)
            return;
        component.AwaitsStart = true;
        starts.Enqueue(component);
    }

    public void RunStarts()
    {
        // A component that starts here may activate others: they start in this pass too.
        while (starts.TryDequeue(out var component))
            Start(component);
    }

    public void Destroy(object target, float delay)
    {
        if (!target.IsAlive())
            return;
        if (delay > 0)
        {
            delayed.Add((engine.Clock.Time + delay, target));
            return;
        }
        if (target is SceneObject sceneObject)
            sceneObject.MarkGone();
        else
            ((Component)target).MarkGone();
        toDestroy.Add(target);
    }

    public void DestroyWaiting()
    {
        for (var i = 0; i < delayed.Count; i++)
            if (delayed[i].Time <= engine.Clock.Time)
            {
                Destroy(delayed[i].Target, 0);
                delayed.RemoveAt(i--);
            }
        for (var i = 0; i < toDestroy.Count; i++)
            if (toDestroy[i] is SceneObject sceneObject)
                sceneObject.DestroyNow();
            else
                ((Component)toDestroy[i]).DestroyNow();
        toDestroy.Clear();
    }

    private void Start(Component component)
    {
        component.AwaitsStart = false;
        // Deactivated since it was queued: the next activation queues it again.
        if (!component.IsActive || component.HasStarted)
            return;
        component.HasStarted = true;
        var hooks = component.Hooks;
        if (hooks.HasFlag(Hooks.Start))
            Call(component, Hooks.Start);
        if (hooks.HasFlag(Hooks.PhysicsStep))
            PhysicsSteps.Add(component);
        if (hooks.HasFlag(Hooks.Update))
            Updates.Add(component);
        if (hooks.HasFlag(Hooks.LateUpdate))
            LateUpdates.Add(component);
    }
}
