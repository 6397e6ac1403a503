using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>
/// Runs blocking tasks on a background thread, one after the other. The tasks return their results through
/// <see cref="IMainThreadExecutor"/>.
/// </summary>
public interface IExternalThreadExecuter : IBean
{
    /// <param name="contextType">
    /// With <see cref="EventContextType.Scene"/>, the task is dropped if a scene is unloaded before the task begins.
    /// </param>
    void Run(Action<ExternalThreadExecuter.ExecuteInfo> runnable, EventContextType contextType);

    /// <summary>Drops all tasks that have not begun yet.</summary>
    void StopAll();
}
