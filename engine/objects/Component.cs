namespace Drelan.Engine;

/// <summary>
/// A behaviour of an object. Override only the hooks you need: no others are ever called.
/// </summary>
public abstract class Component
{
    private SceneObject? sceneObject;
    private bool enabled = true;

    /// <summary>The object this belongs to. It is set right after construction, so constructors can't use it.</summary>
    public SceneObject SceneObject => sceneObject
        ?? throw new InvalidOperationException($"{GetType().Name} belongs to no object yet. Use OnCreated instead of the constructor.");

    public Transform Transform => SceneObject.Transform;

    public GameEngine Engine => SceneObject.Engine;

    /// <summary>The component's own switch.</summary>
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

    /// <summary>Enabled, on an object that is active in a scene, and told so.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether <see cref="OnStart"/> has run, or would have if it were overridden.</summary>
    public bool HasStarted { get; internal set; }

    /// <summary>It is among those that start next, if it is active then.</summary>
    internal bool AwaitsStart { get; set; }

    internal bool IsGone { get; private set; }

    internal bool IsCreated { get; private set; }

    /// <summary>The place among the callbacks of all components: the authored order of the scene.</summary>
    internal long Order { get; set; }

    internal Hooks Hooks { get; private set; }

    private bool CanRun => !IsGone && SceneObject.Active && (!SceneObject.IsHeld || Hooks.HasFlag(Hooks.StartsScene));

    /// <summary>Once, inside the call that first makes the object active in a scene.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Every time it becomes enabled and active in the scene, inside the causing call.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first update, physics step or contact; never inside the call that made or woke the object.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all updates, routines and animators of the frame.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>Before each physics step of 0.02 s.</summary>
    protected virtual void OnPhysicsStep() { }

    /// <summary>
    /// Something came into a trigger of this object or of its body, or this object's collider came into the trigger
    /// <paramref name="other"/>. One of the two colliders has to belong to a <see cref="Body"/>.
    /// </summary>
    protected virtual void OnTriggerEntered(Collider other) { }

    /// <summary>At every physics step after the one that reported the entry, also for what rests.</summary>
    protected virtual void OnTriggerStayed(Collider other) { }

    /// <summary>Also when the other one was switched off or destroyed, so it may be gone by now.</summary>
    protected virtual void OnTriggerLeft(Collider other) { }

    /// <summary>A solid collider of this object or of its body began to touch another; one of them is dynamic.</summary>
    protected virtual void OnCollisionEntered(Collision collision) { }

    protected virtual void OnCollisionLeft(Collision collision) { }

    /// <summary>Every time it stops being enabled and active in the scene, also before it is destroyed.</summary>
    protected virtual void OnDisabled() { }

    /// <summary>Once, if <see cref="OnCreated"/> has run.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Starts a routine: it runs until its first wait inside this call, and ends with the object's deactivation.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Engine.Routines.Start(this, steps);

    /// <summary>Calls the action after that many seconds of game time, unless the object is deactivated before.</summary>
    public Routine After(float seconds, Action action) => Engine.Routines.After(this, seconds, action);

    public void StopRoutines() => Engine.Routines.StopAll(this);

    public void Destroy(float delay = 0) => Engine.Objects.Destroy(this, delay);

    /// <summary>Destroys the component and runs its callbacks inside this call.</summary>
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

    /// <summary>Brings what the component was told in line with what now holds. Safe to call at any time and any depth.</summary>
    internal void Reconcile()
    {
        if (enabled)
            Create();
        // The callback may have disabled, destroyed or already enabled it.
        var due = enabled && CanRun;
        if (due == IsActive)
            return;
        IsActive = due;
        if (due)
            Enable();
        else if (Hooks.HasFlag(Hooks.Disabled))
            Engine.Objects.Call(this, Hooks.Disabled);
    }

    /// <summary>An object's components are made when it first becomes active, also those that are disabled.</summary>
    internal void Create()
    {
        if (IsCreated || !CanRun)
            return;
        IsCreated = true;
        if (Hooks.HasFlag(Hooks.Created))
            Engine.Objects.Call(this, Hooks.Created);
    }

    internal void MarkGone() => IsGone = true;

    /// <summary>Tells it that it is disabled and destroyed, each if it is due.</summary>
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
