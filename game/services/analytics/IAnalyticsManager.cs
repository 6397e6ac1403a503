using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>Takes note of what happens in the game. Callers name events by type; a table gives them their names.</summary>
public interface IAnalyticsManager : IBean
{
    void SendEvent(AnalyticsEventType type);

    /// <param name="eventValue">Follows the value that the table has for the event.</param>
    void SendEvent(AnalyticsEventType type, string eventValue);

    void SendEventParams(AnalyticsEventType type, string eventValue, Dictionary<string, object> parameters);

    void SendEventParams(AnalyticsEventType type, Dictionary<string, object> parameters);

    void SendEventParams(AnalyticsEventType type, string paramName, object paramValue);

    /// <summary>Sends the value as it is, under a name of its own or, when that is empty, the table's.</summary>
    void SendEvent(AnalyticsEventType type, string valueName, string eventValue);

    void SetUserProperty(string propName, string value);

    void SetAnalyticsEnabled(bool enabled);

    bool AnalyticsEnable();

    /// <summary>Puts an action off until somebody drains the waiting ones. Safe on any thread.</summary>
    void SendAfterInit(Action action);
}
