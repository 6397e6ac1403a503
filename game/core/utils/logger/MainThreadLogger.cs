using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Common.Logger;

/// <summary>Writes to the game's log from the game's own thread, whichever thread it is called on.</summary>
public sealed class MainThreadLogger(IMainThreadExecutor mainThreadExecutor) : ILogger
{
    private readonly Log log = GameEngine.Current.Log;

    public void Log(string message) => mainThreadExecutor.RunGlobal(() => log.Info(message));

    public void LogWarning(string message) => mainThreadExecutor.RunGlobal(() => log.Warning(message));

    public void LogError(string message) => mainThreadExecutor.RunGlobal(() => log.Error(message));
}
