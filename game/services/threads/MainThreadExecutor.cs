using System.Collections.Concurrent;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.MainThread;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class MainThreadExecutor : Component, IMainThreadExecutor, IPostResolved
{
    /// <summary>The most actions in a frame, so that many results at once don't delay it.</summary>
    private const int RunsPerFrame = 5;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private readonly ConcurrentQueue<Action> globalRunnables = new();
    private readonly ConcurrentQueue<Action> sceneRunnables = new();

    public void PostResolved() => loadSceneManager.AddListener<UnloadSceneEvent>(OnSceneUnload, EventContextType.Global);

    public void Run(Action runnable) => sceneRunnables.Enqueue(runnable);

    public void RunGlobal(Action runnable) => globalRunnables.Enqueue(runnable);

    protected override void OnUpdate()
    {
        for (var run = 0; run < RunsPerFrame; run++)
        {
            if (!sceneRunnables.TryDequeue(out var runnable) && !globalRunnables.TryDequeue(out runnable))
                return;
            Engine.Log.Guard(this, runnable);
        }
    }

    private void OnSceneUnload(SceneEventParametrs eventParametrs) => sceneRunnables.Clear();
}
