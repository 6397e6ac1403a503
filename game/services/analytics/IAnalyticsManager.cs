using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>Sends analytics events. Callers give the type of an event; a table maps the types to names.</summary>
public interface IAnalyticsManager : IBean
{
    void SendEvent(AnalyticsEventType type);

    /// <param name="eventValue">Appended to the value that the table has for the event.</param>
    void SendEvent(AnalyticsEventType type, string eventValue);

    void SendEventParams(AnalyticsEventType type, string eventValue, Dictionary<string, object> parameters);

    void SendEventParams(AnalyticsEventType type, Dictionary<string, object> parameters);

    void SendEventParams(AnalyticsEventType type, string paramName, object paramValue);

    /// <summary>Sends the value without the table's prefix. If <paramref name="valueName"/> is empty, the table's name is used.</summary>
    void SendEvent(AnalyticsEventType type, string valueName, string eventValue);

    void SetUserProperty(string propName, string value);

    void SetAnalyticsEnabled(bool enabled);

    bool AnalyticsEnable();

    /// <summary>Runs the action on the main thread, in the next frame. Can be called on any thread.</summary>
    void SendAfterInit(Action action);
}
