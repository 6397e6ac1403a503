using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>Runs actions on the game's own thread, a few in each frame. Both calls are safe from any thread.</summary>
public interface IMainThreadExecutor : IBean
{
    /// <summary>For the current scene: dropped when a scene unloads first.</summary>
    void Run(Action runnable);

    /// <summary>Runs whatever the scene, after the actions of the scene.</summary>
    void RunGlobal(Action runnable);
}
