using Drelan.Kesh.Global.OutsideServices;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>Writes events to the log of the game, for developers. Sends nothing over the network.</summary>
public sealed class DummyAnalyticsAdapter : Component, IAnalyticsAdapter
{
    /// <summary>How many lines are kept.</summary>
    private const int MaxLines = 1000;

    private readonly Queue<string> lines = new();

    /// <summary>The latest lines that the adapter has written, oldest first.</summary>
    public IReadOnlyCollection<string> LogList => lines;

    public void Init(IAnalyticsServiceManager analyticsServiceManager) => ResetLog();

    public void ResetLog() => lines.Clear();

    public void SetUserProperty(string propName, string value) => Write($"SetUserProperty {propName} = {value}");

    public void SendEvent(string eventName) => Write(eventName);

    public void SendEvent(string eventName, string valueName, string value) => Write($"{eventName}, {valueName}, {value}");

    public void SendEventParam(string eventName, string valueName, string value, IReadOnlyDictionary<string, object> eventParameters) =>
        Write(string.Join(Environment.NewLine,
            [$"{eventName}, {valueName}, {value}", .. eventParameters.Select(parameter => $"{parameter.Key} = {parameter.Value}"), ""]));

    private void Write(string text)
    {
        var line = $"{nameof(DummyAnalyticsAdapter)}: {text}";
        if (lines.Count == MaxLines)
            lines.Dequeue();
        lines.Enqueue(line);
        Engine.Log.Info(line);
    }
}
