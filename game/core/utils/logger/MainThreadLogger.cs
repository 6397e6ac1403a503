using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Common.Logger;

/// <summary>Writes to the log on the game's main thread, whichever thread calls it.</summary>
public sealed class MainThreadLogger(IMainThreadExecutor mainThreadExecutor) : ILogger
{
    private readonly Log log = GameEngine.Current.Log;

    public void Log(string message) => mainThreadExecutor.RunGlobal(() => log.Info(message));

    public void LogWarning(string message) => mainThreadExecutor.RunGlobal(() => log.Warning(message));

    public void LogError(string message) => mainThreadExecutor.RunGlobal(() => log.Error(message));
}
