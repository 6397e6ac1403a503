namespace Drelan.Engine;

/// <summary>A set of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> held = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The objects without a parent, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Whether the scene's objects are built and their first hooks have been called.</summary>
    public bool IsLoaded { get; internal set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Whether the hooks of the scene's own objects are held back. See <see cref="HoldCallbacks"/>.</summary>
    internal bool HoldsCallbacks { get; private set; }

    /// <summary>Adds an object to the top of this scene. The object may be in no scene yet, in another scene or below a parent.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.Parent is not null)
            root.SetParent(null);
        root.Scene?.RootList.Remove(root);
        AddRoot(root);
        root.RefreshActivity();
        return root;
    }

    /// <summary>
    /// Holds back the hooks of the scene's objects until <see cref="ReleaseCallbacks"/>. Called by the component that starts the scene's
    /// services, inside <see cref="Component.OnCreated"/>, if these have to wait for something first.
    /// </summary>
    public void HoldCallbacks() => HoldsCallbacks = true;

    public void ReleaseCallbacks()
    {
        HoldsCallbacks = false;
        var released = held.ToArray();
        held.Clear();
        foreach (var sceneObject in released)
            sceneObject.Hold(null);
        foreach (var sceneObject in released)
            sceneObject.TellComponents();
    }

    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var root = RootList.Find(root => root.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? root : root?.Find(path[(slash + 1)..]);
    }

    public override string ToString() => Name;

    internal void AddRoot(SceneObject root)
    {
        RootList.Add(root);
        root.EnterScene(this);
    }

    /// <summary>
    /// Activates the objects of a new scene. Only the component that starts the scene's services is called at first; all others follow at
    /// once, unless it called <see cref="HoldCallbacks"/>.
    /// </summary>
    internal void Wake()
    {
        var roots = RootList.ToArray();
        foreach (var root in roots)
        {
            held.Add(root);
            root.Hold(this);
            root.UpdateFlags();
        }
        foreach (var root in roots)
            root.TellComponents();
        if (!HoldsCallbacks)
            ReleaseCallbacks();
    }

    /// <summary>Remembers an object that changes its parent while its hooks are held back, so that these are released too.</summary>
    internal void KeepHeld(SceneObject moved) => held.Add(moved);

    internal void SwitchOff()
    {
        foreach (var root in RootList.ToArray())
            root.SwitchOff();
    }

    internal void Destroy()
    {
        SwitchOff();
        // Hooks that run here may create new objects in this scene: destroy those too.
        while (RootList.Count > 0)
            foreach (var root in RootList.ToArray())
                root.DestroyNow();
        IsLoaded = false;
    }
}
