namespace Drelan.Engine;

/// <summary>A set of objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> held = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The objects without a parent, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Its objects are built and have been called.</summary>
    public bool IsLoaded { get; internal set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>The callbacks of its own objects are put off.</summary>
    internal bool HoldsCallbacks { get; private set; }

    /// <summary>Puts an object that stands in no scene, or in another one, at the top of this one.</summary>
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
    /// Puts off the callbacks of the scene's own objects until <see cref="ReleaseCallbacks"/>. For the component that starts the
    /// scene's services, inside its <see cref="Component.OnCreated"/>, when it has to wait for something first.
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

    /// <summary>Wakes the objects of a scene just built: first who starts its services, then, unless it holds them, all others.</summary>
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

    /// <summary>Remembers an object that leaves its parent before it was released, and maybe this scene.</summary>
    internal void KeepHeld(SceneObject moved) => held.Add(moved);

    internal void SwitchOff()
    {
        foreach (var root in RootList.ToArray())
            root.SwitchOff();
    }

    internal void Destroy()
    {
        SwitchOff();
        // Whoever goes may leave something behind, which ends with the scene too.
        while (RootList.Count > 0)
            foreach (var root in RootList.ToArray())
                root.DestroyNow();
        IsLoaded = false;
    }
}
