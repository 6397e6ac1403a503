using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>
/// Runs tasks on one background thread, those of the application before those of the scene. The thread works only while there are
/// tasks.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class ExternalThreadExecuter : Component, IExternalThreadExecuter, IPostResolved, ExternalThreadExecuter.ExecuteInfo
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private readonly Lock sync = new();
    private readonly Queue<Action<ExecuteInfo>> globalTasks = new();
    private readonly Queue<Action<ExecuteInfo>> sceneTasks = new();
    private bool isWorking;
    private volatile bool sceneChanged;

    /// <summary>Information for a running task.</summary>
    public interface ExecuteInfo
    {
        /// <summary>Whether a scene has been unloaded since the task began, so that its result may not be needed any more.</summary>
        bool IsSceneChanged();
    }

    public void PostResolved() => loadSceneManager.AddListener<UnloadSceneEvent>(SceneSwitch, EventContextType.Global);

    public bool IsSceneChanged() => sceneChanged;

    public void Run(Action<ExecuteInfo>? runnable, EventContextType contextType)
    {
        if (runnable is null)
            return;
        lock (sync)
        {
            (contextType == EventContextType.Global ? globalTasks : sceneTasks).Enqueue(runnable);
            if (isWorking)
                return;
            isWorking = true;
        }
        Engine.Background.Run(Work, static _ => { });
    }

    public void StopAll()
    {
        lock (sync)
        {
            globalTasks.Clear();
            sceneTasks.Clear();
        }
    }

    protected override void OnDestroyed() => StopAll();

    private bool Work()
    {
        while (Next() is { } task)
            Engine.Log.Guard(this, () => task(this));
        return true;
    }

    private Action<ExecuteInfo>? Next()
    {
        lock (sync)
        {
            sceneChanged = false;
            if (globalTasks.TryDequeue(out var task) || sceneTasks.TryDequeue(out task))
                return task;
            isWorking = false;
            return null;
        }
    }

    private void SceneSwitch(SceneEventParametrs eventParametrs)
    {
        lock (sync)
        {
            sceneTasks.Clear();
            sceneChanged = true;
        }
    }
}
