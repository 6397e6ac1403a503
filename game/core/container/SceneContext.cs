using System.Runtime.CompilerServices;

namespace Drelan.Bindwell.Core;

/// <summary>The beans of one scene, which also find those of the application. Starts them before anything else in the scene runs.</summary>
[StartsScene]
public sealed class SceneContext : BaseBindwellContext
{
    private static readonly PerGame<StrongBox<SceneContext?>> current = new(() => new());

    /// <summary>The context of the current scene. Throws if there is none.</summary>
    public static SceneContext Instance => current.Value.Value ?? throw new BindwellException("SceneContext is not initialized");

    /// <summary>
    /// Name of the scene to load first if the application has no context yet. Empty does without the beans of the application.
    /// </summary>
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
