using System.Runtime.CompilerServices;

namespace Drelan.Bindwell.Core;

/// <summary>
/// The beans of one scene, which also find those of the application. It starts them before anything else of its scene runs.
/// </summary>
[StartsScene]
public sealed class SceneContext : BaseBindwellContext
{
    private static readonly PerGame<StrongBox<SceneContext?>> current = new(() => new());

    /// <summary>The context of the current scene.</summary>
    public static SceneContext Instance => current.Value.Value ?? throw new BindwellException("SceneContext is not initialized");

    /// <summary>The scene to load first when the beans of the application are missing; empty means to do without them.</summary>
    public string GlobalContextSceneName { get; set; } = "";

    protected override void OnCreated()
    {
        if (current.Value.Value is not null)
            throw new BindwellException("Bindwell Context duplication");
        current.Value.Value = this;
        if (GlobalContext.Current is null && Engine.Scenes.Load(GlobalContextSceneName, LoadMode.Additive) is not null)
        {
            SceneObject.Scene!.HoldCallbacks();
            Engine.Scenes.Loaded += OnSceneLoaded;
        }
        else
            Begin();
    }

    protected override void OnDestroyed()
    {
        Engine.Scenes.Loaded -= OnSceneLoaded;
        if (current.Value.Value == this)
            current.Value.Value = null;
    }

    private void OnSceneLoaded(Scene scene, LoadMode mode)
    {
        if (scene.Name != GlobalContextSceneName)
            return;
        Engine.Scenes.Loaded -= OnSceneLoaded;
        Begin();
        SceneObject.Scene!.ReleaseCallbacks();
    }

    private void Begin()
    {
        if (GlobalContext.Current is { } global)
            SetGlobalContext(global.SingletonContext);
        try
        {
            InitBeans();
        }
        catch (Exception exception)
        {
            GlobalContext.Current?.TellOfFailure(SceneObject.Scene!, exception);
            throw;
        }
    }
}
