namespace Drelan.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <param name="Source">The object or component that the entry is about, or null.</param>
public readonly record struct LogEntry(LogLevel Level, string Text, object? Source, Exception? Exception)
{
    public override string ToString() =>
        (Source is null ? Text : $"{Source}: {Text}") + (Exception is null ? "" : $"{Environment.NewLine}{Exception}");
}

/// <summary>A game's log. Safe to write to from any thread.</summary>
public sealed class Log(Action<LogEntry>? sink = null)
{
    /// <summary>Raised for each entry, on the thread that wrote it.</summary>
    public event Action<LogEntry>? Written;

    public void Info(string text, object? source = null) => Write(new(LogLevel.Info, text, source, null));

    public void Warning(string text, object? source = null) => Write(new(LogLevel.Warning, text, source, null));

    public void Error(string text, object? source = null, Exception? exception = null) =>
        Write(new(LogLevel.Error, text, source, exception));

    /// <summary>Runs the action and logs any exception instead of throwing it. Returns whether the action succeeded.</summary>
    public bool Guard(object? source, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception exception)
        {
            Fault(source, exception);
            return false;
        }
    }

    internal void Fault(object? source, Exception exception) => Error(exception.Message, source, exception);

    private void Write(in LogEntry entry)
    {
        try
        {
            sink?.Invoke(entry);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The log may go to a file on a full disk, or to a console that was closed before the game started. The game has to go on.
        }
        Written?.Invoke(entry);
    }
}
