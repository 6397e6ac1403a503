namespace Drelan.Kesh.Common.Logger;

/// <summary>Writes to the log from any thread.</summary>
public interface ILogger
{
    void Log(string message);

    void LogWarning(string message);

    void LogError(string message);
}
