using System.Collections;
using System.Reflection;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Tests;

namespace Drelan.Bindwell.Test.Integration;

/// <summary>
/// The base of tests that need a scene of their own. Each scenario has its own game, loads the scene there, and runs frame by
/// frame. An error in the game's log fails it.
/// </summary>
[Trait("Category", "Unit")]
public abstract class BaseLoadSceneForTest : IDisposable
{
    protected readonly TestGame game = TestGame.SelfCheck();

    /// <summary>The container of the scene, once the scene has loaded.</summary>
    protected BindwellContext context = null!;

    protected virtual string SceneName => "TestScene";

    public void Run(MethodInfo scenario)
    {
        var routine = game.In(() => game.Engine.Scenes.Persistent.Add(new SceneObject(scenario.Name)).Add<Runner>()
            .StartRoutine((IEnumerator)scenario.Invoke(this, null)!));
        game.Until(() => !routine.IsRunning, what: $"{scenario.Name} ends");
        game.Step();
    }

    public void Dispose()
    {
        game.In(ClearMocks);
        game.In(DestroyEveryObject);
        game.Dispose();
    }

    protected IEnumerator LoadScene() => LoadScene(SceneName, LoadMode.Replace);

    protected IEnumerator LoadScene(string sceneName, LoadMode loadingMode)
    {
        yield return LoadOnly(sceneName, loadingMode);
        // The scene's container may have to load the global one first.
        yield return TestUtils.WaitForEndFrames(3);
        context = SceneContext.Instance;
    }

    /// <summary>Loads a scene that has no container.</summary>
    protected static IEnumerator LoadOnly(string sceneName, LoadMode loadingMode)
    {
        var load = GameEngine.Current.Scenes.Load(sceneName, loadingMode)!;
        yield return Wait.Until(() => load.IsDone);
    }

    protected static void ClearMocks()
    {
        GameEngine.Current.Clock.Scale = 1;
        Mocks.ClearMocks();
    }

    /// <summary>Destroys all objects, including those that outlive their scene.</summary>
    protected static void DestroyEveryObject()
    {
        var scenes = GameEngine.Current.Scenes;
        foreach (var root in scenes.Open.Append(scenes.Persistent).SelectMany(scene => scene.Roots).Where(root => root.Active).ToArray())
            if (root.IsAlive())
                root.DestroyNow();
    }

    private sealed class Runner : Component;
}
