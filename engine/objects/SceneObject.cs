using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A node of the scene tree: a name, an own active flag, children, components, a place. Made by itself it stands in no
/// scene and nothing in it runs; <see cref="Scene.Add"/>, or a parent that is in a scene, brings it to life.
/// </summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool activeSelf = true;
    private int layer;
    private int changes;
    private Scene? heldBy;

    public SceneObject(string name, Transform? transform = null)
    {
        Engine = GameEngine.Current;
        Id = Engine.Objects.NextId();
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Attach(this);
    }

    public GameEngine Engine { get; }

    /// <summary>Unique within the running game, and never given twice.</summary>
    public int Id { get; }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            layer = value;
            // Told like a move, since what counts is who is where on which layer.
            Transform.Changed();
        }
    }

    public Transform Transform { get; }

    public SceneObject? Parent { get; private set; }

    /// <summary>The scene it stands in; none for the inert trees of templates.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>The template it was made from, if it was.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own flag alone. See <see cref="Active"/>.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        set => SetActive(value);
    }

    /// <summary>Its own flag and those of all its parents are set, and it stands in a scene.</summary>
    public bool Active { get; private set; }

    public SceneObject Root => Parent?.Root ?? this;

    internal bool IsGone { get; private set; }

    /// <summary>Set while its scene's services are still starting: only the component that starts them is called.</summary>
    internal bool IsHeld => heldBy is not null;

    /// <summary>Counts the times it stopped being active, so that what began before can be told from what began after.</summary>
    internal int Deactivations { get; private set; }

    internal List<SceneObject> ChildList => children;

    internal List<Component> ComponentList => components;

    public void SetActive(bool active)
    {
        if (activeSelf == active)
            return;
        activeSelf = active;
        Parent?.Transform.ChildrenChanged();
        RefreshActivity();
    }

    /// <summary>Adds a component. <paramref name="configure"/> runs before any of its hooks.</summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new()
    {
        var component = new T();
        Attach(component, () => configure?.Invoke(component));
        return component;
    }

    /// <summary>Adds a component that was made ready before, maybe on another thread.</summary>
    public T Add<T>(T component) where T : Component
    {
        Attach(component, null);
        return component;
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Attach(component, null);
        return component;
    }

    /// <summary>The first component of that class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsGone)
                return found;
        return null;
    }

    public Component? Get(Type type) => components.Find(component => type.IsInstanceOfType(component) && !component.IsGone);

    /// <summary>The first one on this object or, nearest first, on its parents.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first one on this object or below it, depth first. Children whose own flag is off count only if asked for.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if ((inactiveToo || child.activeSelf) && child.GetBelow<T>(inactiveToo) is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, depth first. Children whose own flag is off count only if asked for.</summary>
    public List<T> AllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, inactiveToo);
        return found;
    }

    public void CollectBelow<T>(List<T> into, bool inactiveToo = false) where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsGone)
                into.Add(found);
        foreach (var child in children)
            if (inactiveToo || child.activeSelf)
                child.CollectBelow(into, inactiveToo);
    }

    public SceneObject? Child(string name) => children.Find(child => child.Name == name);

    /// <summary>The object at a path of names below this one, such as "Body/Head".</summary>
    public SceneObject? Find(string path)
    {
        SceneObject? at = this;
        foreach (var name in path.Split('/'))
            at = at?.Child(name);
        return at;
    }

    /// <summary>The first object of that name below this one, depth first.</summary>
    public SceneObject? FindBelow(string name)
    {
        foreach (var child in children)
            if ((child.Name == name ? child : child.FindBelow(name)) is { } found)
                return found;
        return null;
    }

    /// <summary>Moves it below another object, or to the top of its scene.</summary>
    /// <param name="keepWorldPose">Stay where it is in the world, instead of keeping its local values.</param>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (keepWorldPose)
            Move(parent, (Transform.Position, Transform.Rotation));
        else
            Move(parent, null);
    }

    /// <summary>Moves it below another object and to a place in the world. It keeps its size there.</summary>
    public void SetParent(SceneObject? parent, Vector3 position, Quaternion rotation)
    {
        if (parent == Parent)
            Transform.SetPose(position, rotation);
        else
            Move(parent, (position, rotation));
    }

    /// <summary>The place among its siblings: 0 is first, and any number past the end is last.</summary>
    public void SetSiblingIndex(int index)
    {
        var siblings = Parent?.children ?? Scene?.RootList;
        if (siblings is null || !siblings.Remove(this))
            return;
        siblings.Insert(Math.Clamp(index, 0, siblings.Count), this);
        Parent?.Transform.ChildrenChanged();
    }

    public int SiblingIndex => (Parent?.children ?? Scene?.RootList)?.IndexOf(this) ?? 0;

    public void SetFirst() => SetSiblingIndex(0);

    public void SetLast() => SetSiblingIndex(int.MaxValue);

    /// <summary>Destroys it with all below it at the end of the frame, or after a delay. Without one it counts as gone at once.</summary>
    /// <param name="delay">Seconds of game time.</param>
    public void Destroy(float delay = 0) => Engine.Objects.Destroy(this, delay);

    /// <summary>Destroys it and runs all callbacks inside this call.</summary>
    public void DestroyNow()
    {
        MarkGone();
        SwitchOff();
        End();
        LeaveParent();
        Transform.Detach();
        Parent = null;
    }

    public override string ToString() => Name;

    internal void MarkGone()
    {
        IsGone = true;
        foreach (var component in components)
            component.MarkGone();
        foreach (var child in children)
            child.MarkGone();
    }

    internal void Remove(Component component)
    {
        component.End();
        components.Remove(component);
        changes++;
    }

    /// <summary>Makes it and all below it part of a scene, without yet running anything.</summary>
    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var component in components)
            if (component.Order == 0)
                component.Order = Engine.Objects.NextOrder();
        foreach (var child in children)
            child.EnterScene(scene);
    }

    internal void Hold(Scene? by)
    {
        heldBy = by;
        foreach (var child in children)
            child.Hold(by);
    }

    /// <summary>Works out anew who is active from here down, then tells those for whom it changed.</summary>
    internal void RefreshActivity()
    {
        if (UpdateFlags())
            TellComponents();
    }

    /// <summary>Tells every component from here down of what now holds, in the order of the tree.</summary>
    internal void TellComponents()
    {
        int seen;
        do
        {
            // A callback may add, remove and move things; whoever has been told already is not told again.
            seen = changes;
            for (var i = 0; i < components.Count; i++)
                components[i].Create();
            for (var i = 0; i < components.Count; i++)
                components[i].Reconcile();
            for (var i = 0; i < children.Count;)
            {
                var child = children[i];
                child.TellComponents();
                if (i < children.Count && children[i] == child)
                    i++;
            }
        }
        while (seen != changes);
    }

    /// <summary>Tells every component from here down that it is destroyed.</summary>
    internal void End()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].End();
        for (var i = 0; i < children.Count; i++)
            children[i].End();
    }

    /// <summary>Takes it out of action together with all below it, as the first half of a scene's end.</summary>
    internal void SwitchOff()
    {
        if (!Active)
            return;
        SetFlags(false);
        TellComponents();
    }

    /// <summary>Works out anew who is active from here down; true when that changed.</summary>
    internal bool UpdateFlags()
    {
        var active = activeSelf && Scene is not null && !IsGone && (Parent is null || Parent.Active);
        if (active == Active)
            return false;
        SetFlags(active);
        return true;
    }

    private void SetFlags(bool active)
    {
        Active = active;
        if (!active)
            Deactivations++;
        foreach (var child in children)
            if (active ? child.activeSelf && !child.IsGone : child.Active)
                child.SetFlags(active);
    }

    private void Attach(Component component, Action? configure)
    {
        component.Attach(this);
        configure?.Invoke();
        components.Add(component);
        changes++;
        if (Scene is null)
            return;
        component.Order = Engine.Objects.NextOrder();
        component.Create();
        component.Reconcile();
    }

    private void Move(SceneObject? parent, (Vector3 Position, Quaternion Rotation)? pose)
    {
        if (parent == Parent || IsGone || parent is { IsGone: true })
            return;
        for (var at = parent; at is not null; at = at.Parent)
            if (at == this)
                throw new ArgumentException($"'{Name}' can't be put below its own child '{parent!.Name}'.", nameof(parent));
        var above = Parent?.Transform.Scale ?? Vector3.One;
        var scene = parent is null ? Scene : parent.Scene;
        heldBy?.KeepHeld(this);
        LeaveParent();
        Parent = parent;
        if (parent is not null)
        {
            parent.children.Add(this);
            parent.changes++;
            parent.Transform.ChildrenChanged();
        }
        else
            scene?.RootList.Add(this);
        Transform.ParentChanged();
        if (pose is { } place)
            Transform.SetPose(place.Position, place.Rotation, above);
        EnterScene(scene);
        RefreshActivity();
    }

    private void LeaveParent()
    {
        // Who came last goes first, as a rule.
        if ((Parent?.children ?? Scene?.RootList) is { } siblings && siblings.LastIndexOf(this) is >= 0 and var place)
            siblings.RemoveAt(place);
        if (Parent is not null)
        {
            Parent.changes++;
            Parent.Transform.ChildrenChanged();
        }
    }
}
