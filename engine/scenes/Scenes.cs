using System.Reflection;

namespace Drelan.Engine;

/// <summary>The scenes of a game. Loads and unloads are carried out at the start of the next frame, in the order of the requests.</summary>
public sealed class Scenes
{
    private readonly GameEngine engine;
    private readonly Dictionary<string, Action<SceneBuilder>> recipes = [];
    private readonly List<Scene> open = [];
    private readonly Queue<Action> requests = new();

    internal Scenes(GameEngine engine)
    {
        this.engine = engine;
        Active = new Scene("") { IsLoaded = true };
        open.Add(Active);
    }

    /// <summary>The scene that new objects without a parent are added to.</summary>
    public Scene Active { get; private set; }

    /// <summary>The scene whose objects stay when other scenes are loaded.</summary>
    public Scene Persistent { get; } = new("Persistent") { IsLoaded = true };

    /// <summary>All open scenes but the persistent one.</summary>
    public IReadOnlyList<Scene> Open => open;

    public IReadOnlyCollection<string> Names => recipes.Keys;

    /// <summary>
    /// Raised when a scene is built and the created and enabled hooks of its objects have run, before any <see cref="Component.OnStart"/>.
    /// </summary>
    public event Action<Scene, LoadMode>? Loaded;

    /// <summary>Raised when all objects of a scene are destroyed, before the next scene is built.</summary>
    public event Action<Scene>? Unloaded;

    public void Register(string name, Action<SceneBuilder> recipe) => recipes.Add(name, recipe);

    /// <summary>Registers every method of the assembly that is marked with <see cref="SceneAttribute"/>.</summary>
    public void AddFrom(Assembly assembly)
    {
        foreach (var (name, recipe) in AttributeScanner.Find<SceneAttribute, Action<SceneBuilder>>(assembly, mark => mark.Name))
            Register(name, recipe);
    }

    /// <summary>Whether requested loads or unloads wait for the next frame.</summary>
    public bool AreLoading => requests.Count > 0;

    public bool Knows(string name) => recipes.ContainsKey(name);

    public Scene? Find(string name) => open.Find(scene => scene.Name == name);

    /// <summary>Requests a scene by its name. Returns null if the name is empty or unknown. Unknown names are logged.</summary>
    public SceneLoad? Load(string name, LoadMode mode = LoadMode.Replace)
    {
        if (name.Length == 0)
            return null;
        if (!recipes.TryGetValue(name, out var recipe))
        {
            engine.Log.Error($"There is no scene '{name}'.");
            return null;
        }
        var load = new SceneLoad(new Scene(name), mode);
        requests.Enqueue(() => CarryOut(load, recipe));
        return load;
    }

    /// <summary>Requests the end of an open scene. It may be the only one: an empty scene then takes its place.</summary>
    public void Unload(string name) => requests.Enqueue(() =>
    {
        if (Find(name) is { } scene)
            Close(scene);
    });

    public void Activate(Scene scene)
    {
        if (open.Contains(scene))
            Active = scene;
    }

    /// <summary>Moves the object's root with all below it to <see cref="Persistent"/>, so that it survives the loading of scenes.</summary>
    public void KeepAcrossLoads(SceneObject sceneObject)
    {
        if (sceneObject.Root is var root && root.Scene != Persistent)
            Persistent.Add(root);
    }

    internal void CarryOutRequests()
    {
        // Requests that are made during a load wait for the next frame.
        for (var left = requests.Count; left > 0; left--)
            requests.Dequeue()();
    }

    internal void DestroyAll()
    {
        foreach (var scene in open.ToArray())
            scene.Destroy();
        Persistent.Destroy();
    }

    private void CarryOut(SceneLoad load, Action<SceneBuilder> recipe)
    {
        var scene = load.Scene;
        if (load.Mode == LoadMode.Replace)
        {
            CloseAll();
            Active = scene;
        }
        open.Add(scene);
        engine.ShowLoadingFrame();
        engine.Log.Guard(scene, () => recipe(new SceneBuilder(scene)));
        scene.Wake();
        if (load.Mode == LoadMode.Replace)
            engine.Clock.SceneLoaded();
        scene.IsLoaded = true;
        Announce(Loaded, listener => listener(scene, load.Mode));
        load.Complete(engine.Log);
    }

    private void CloseAll()
    {
        var old = open.ToArray();
        foreach (var scene in old)
            scene.SwitchOff();
        foreach (var scene in old)
            scene.Destroy();
        open.Clear();
        foreach (var scene in old)
            Announce(Unloaded, listener => listener(scene));
    }

    private void Close(Scene scene)
    {
        scene.Destroy();
        open.Remove(scene);
        if (Active == scene)
            Active = open.Count > 0 ? open[^1] : OpenEmpty();
        Announce(Unloaded, listener => listener(scene));
    }

    private Scene OpenEmpty()
    {
        var empty = new Scene("") { IsLoaded = true };
        open.Add(empty);
        return empty;
    }

    private void Announce<T>(T? listeners, Action<T> tell) where T : Delegate
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
            engine.Log.Guard(null, () => tell((T)listener));
    }
}
