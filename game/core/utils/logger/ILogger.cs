namespace Drelan.Kesh.Common.Logger;

/// <summary>The log, for work on other threads.</summary>
public interface ILogger
{
    void Log(string message);

    void LogWarning(string message);

    void LogError(string message);
}
