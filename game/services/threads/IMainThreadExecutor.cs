using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>Runs actions on the main thread, a few in each frame. Can be called on any thread.</summary>
public interface IMainThreadExecutor : IBean
{
    /// <summary>Runs an action for the current scene. The action is dropped if a scene is unloaded first.</summary>
    void Run(Action runnable);

    /// <summary>Runs an action in any scene, after the waiting actions of the scene.</summary>
    void RunGlobal(Action runnable);
}
