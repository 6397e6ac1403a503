using System.Runtime.CompilerServices;

namespace Drelan.Bindwell.Core;

/// <summary>The beans of the whole application. They survive every change of scene.</summary>
[StartsScene]
public sealed class GlobalContext : BaseBindwellContext
{
    private static readonly PerGame<StrongBox<GlobalContext?>> current = new(() => new());

    public static GlobalContext Instance => Current ?? throw new NotInitializedException("GlobalContext is not initialized");

    /// <summary>Name of the scene to load once the beans have started. Empty loads none.</summary>
    public string SceneToLoad { get; set; } = "";

    /// <summary>Raised when the beans of a scene could not all be started. Nothing in that scene runs then.</summary>
    public event Action<Scene, Exception>? SceneFailed;

    internal static GlobalContext? Current => current.Value.Value;

    protected override void OnCreated()
    {
        if (Current is not null)
        {
            Withdraw();
            return;
        }
        current.Value.Value = this;
        foreach (var preset in SingletonBeanPresetObjects)
            Engine.Scenes.KeepAcrossLoads(preset);
        InitBeans();
        Engine.Scenes.KeepAcrossLoads(SceneObject);
        Engine.Scenes.Load(SceneToLoad);
    }

    internal void TellOfFailure(Scene scene, Exception exception) => SceneFailed?.Invoke(scene, exception);

    protected override void OnDestroyed()
    {
        if (Current == this)
            current.Value.Value = null;
    }

    protected override void ScannedSingletonDestroyOnLoad(SceneObject root) => Engine.Scenes.KeepAcrossLoads(root);

    /// <summary>
    /// Destroys a second context and the objects it would have started, which must not run without their services. The first
    /// context stays.
    /// </summary>
    private void Withdraw()
    {
        foreach (var root in SceneObject.Scene!.Roots.Where(IsMarked).Concat(SingletonBeanPresetObjects).Append(SceneObject).ToArray())
            root.Destroy();
    }
}
