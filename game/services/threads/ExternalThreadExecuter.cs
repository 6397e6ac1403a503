using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>One worker that lives as long as there are tasks: those of the application first, then those of the scene.</summary>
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

    /// <summary>What a task can ask while it runs.</summary>
    public interface ExecuteInfo
    {
        /// <summary>Whether a scene has unloaded since the task began: its result may not be wanted any more.</summary>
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
