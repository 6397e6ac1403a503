namespace Drelan.Engine;

/// <summary>A behaviour of a scene object. Only the hooks that a class overrides are ever called.</summary>
public abstract class Component
{
    private SceneObject? sceneObject;
    private bool enabled = true;

    /// <summary>The object that the component belongs to. Not available in constructors, as it is set right after construction.</summary>
    public SceneObject SceneObject => sceneObject
        ?? throw new InvalidOperationException($"{GetType().Name} belongs to no object yet. Use OnCreated instead of the constructor.");

    public Transform Transform => SceneObject.Transform;

    public GameEngine Engine => SceneObject.Engine;

    /// <summary>The component's own switch. It runs only if its object is active too, see <see cref="IsActive"/>.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (sceneObject is not null)
                Reconcile();
        }
    }

    /// <summary>Whether the component is enabled and its object active in a scene. Set before <see cref="OnEnabled"/> is called.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether <see cref="OnStart"/> has run, or would have if it were overridden.</summary>
    public bool HasStarted { get; internal set; }

    /// <summary>Whether the component is queued for <see cref="OnStart"/>.</summary>
    internal bool AwaitsStart { get; set; }

    internal bool IsGone { get; private set; }

    internal bool IsCreated { get; private set; }

    /// <summary>The component's place in the calling order of hooks. Follows the order in which the scene was written.</summary>
    internal long Order { get; set; }

    internal Hooks Hooks { get; private set; }

    private bool CanRun => !IsGone && SceneObject.Active && (!SceneObject.IsHeld || Hooks.HasFlag(Hooks.StartsScene));

    /// <summary>Called once, even on a disabled component: inside the call that activates the object or adds the component.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Called each time the component becomes enabled and active in the scene, inside the call that caused it.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>Called once before the first update, physics step or contact, but never in the call that activated the object.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    /// <summary>Called each frame after all updates, routines and animators.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>Called before each physics step of 0.02 s.</summary>
    protected virtual void OnPhysicsStep() { }

    /// <summary>
    /// Called when a collider enters a trigger of this object or of its body, or when this object's collider enters the trigger
    /// <paramref name="other"/>. One of the two colliders has to belong to a <see cref="Body"/>.
    /// </summary>
    protected virtual void OnTriggerEntered(Collider other) { }

    /// <summary>Called in each physics step after the one that reported the entry, also for bodies at rest.</summary>
    protected virtual void OnTriggerStayed(Collider other) { }

    /// <summary>Called when the overlap ends, even if the other collider was switched off or destroyed. It may be gone by now.</summary>
    protected virtual void OnTriggerLeft(Collider other) { }

    /// <summary>Called when a solid collider of this object or its body starts to touch another one. At least one is dynamic.</summary>
    protected virtual void OnCollisionEntered(Collision collision) { }

    protected virtual void OnCollisionLeft(Collision collision) { }

    /// <summary>Called each time the component stops being enabled and active in the scene, also before it is destroyed.</summary>
    protected virtual void OnDisabled() { }

    /// <summary>Called once when the component is destroyed, but only if <see cref="OnCreated"/> has run.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Starts a routine and runs it up to its first wait. The routine ends when the object is deactivated.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Engine.Routines.Start(this, steps);

    /// <summary>Calls the action after that many seconds of game time, unless the object is deactivated before.</summary>
    public Routine After(float seconds, Action action) => Engine.Routines.After(this, seconds, action);

    public void StopRoutines() => Engine.Routines.StopAll(this);

    public void Destroy(float delay = 0) => Engine.Objects.Destroy(this, delay);

    /// <summary>Destroys the component at once: its hooks run inside this call.</summary>
    public void DestroyNow() => SceneObject.Remove(this);

    public override string ToString() => $"{sceneObject?.Name ?? "no object"} ({GetType().FullName})";

    internal void Run(Hooks hook)
    {
        switch (hook)
        {
            case Hooks.Update: OnUpdate(); break;
            case Hooks.LateUpdate: OnLateUpdate(); break;
            case Hooks.PhysicsStep: OnPhysicsStep(); break;
            case Hooks.Created: OnCreated(); break;
            case Hooks.Enabled: OnEnabled(); break;
            case Hooks.Start: OnStart(); break;
            case Hooks.Disabled: OnDisabled(); break;
            case Hooks.Destroyed: OnDestroyed(); break;
        }
    }

    internal void Run(Hooks hook, in Collision collision)
    {
        switch (hook)
        {
            case Hooks.TriggerEntered: OnTriggerEntered(collision.Other); break;
            case Hooks.TriggerStayed: OnTriggerStayed(collision.Other); break;
            case Hooks.TriggerLeft: OnTriggerLeft(collision.Other); break;
            case Hooks.CollisionEntered: OnCollisionEntered(collision); break;
            case Hooks.CollisionLeft: OnCollisionLeft(collision); break;
        }
    }

    internal void Attach(SceneObject owner)
    {
        sceneObject = owner;
        Hooks = HookTable.Of(GetType());
    }

    /// <summary>Calls the created, enabled and disabled hooks that are due after a change. Safe at any time, even inside a hook.</summary>
    internal void Reconcile()
    {
        if (enabled)
            Create();
        // OnCreated may have disabled, destroyed or already enabled the component.
        var due = enabled && CanRun;
        if (due == IsActive)
            return;
        IsActive = due;
        if (due)
            Enable();
        else if (Hooks.HasFlag(Hooks.Disabled))
            Engine.Objects.Call(this, Hooks.Disabled);
    }

    /// <summary>Calls <see cref="OnCreated"/> when the object first becomes active. Disabled components are created too.</summary>
    internal void Create()
    {
        if (IsCreated || !CanRun)
            return;
        IsCreated = true;
        if (Hooks.HasFlag(Hooks.Created))
            Engine.Objects.Call(this, Hooks.Created);
    }

    internal void MarkGone() => IsGone = true;

    /// <summary>Marks the component as destroyed and calls its disabled and destroyed hooks, each only if it is due.</summary>
    internal void End()
    {
        if (IsActive)
        {
            IsActive = false;
            if (Hooks.HasFlag(Hooks.Disabled))
                Engine.Objects.Call(this, Hooks.Disabled);
        }
        IsGone = true;
        if (!IsCreated)
            return;
        IsCreated = false;
        if (Hooks.HasFlag(Hooks.Destroyed))
            Engine.Objects.Call(this, Hooks.Destroyed);
    }

    private void Enable()
    {
        if (!HasStarted)
            Engine.Objects.AwaitStart(this);
        if (Hooks.HasFlag(Hooks.Enabled))
            Engine.Objects.Call(this, Hooks.Enabled);
    }
}
