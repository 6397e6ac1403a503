using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.MainThread;

/// <summary>
/// Runs blocking tasks off the main thread, one after another. They hand their results back through
/// <see cref="IMainThreadExecutor"/>.
/// </summary>
public interface IExternalThreadExecuter : IBean
{
    /// <param name="contextType"><see cref="EventContextType.Scene"/>: dropped, if it has not begun, when a scene unloads.</param>
    void Run(Action<ExternalThreadExecuter.ExecuteInfo> runnable, EventContextType contextType);

    /// <summary>Drops all tasks that have not begun.</summary>
    void StopAll();
}
