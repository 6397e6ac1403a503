using Drelan.Kesh.Global.OutsideServices;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>A place that events go to. It sits on the object of the <see cref="AnalyticsManager"/>.</summary>
public interface IAnalyticsAdapter
{
    void Init(IAnalyticsServiceManager analyticsServiceManager);

    void SetUserProperty(string propName, string value);

    void SendEvent(string eventName);

    void SendEvent(string eventName, string valueName, string value);

    void SendEventParam(string eventName, string valueName, string value, IReadOnlyDictionary<string, object> eventParameters);
}

/// <summary>Hands events to the outside analytics service. Those sent before it is ready wait for it.</summary>
public sealed class ServiceAnalyticsAdapter : Component, IAnalyticsAdapter
{
    private const string Separator = "_";

    private IAnalyticsServiceManager analyticsServiceManager = null!;

    /// <summary>Tells players apart; nothing about them can be found out from it.</summary>
    public string UserId { get; set; } = "";

    public void Init(IAnalyticsServiceManager manager)
    {
        analyticsServiceManager = manager;
        WhenReady(service => service.SetUserId(UserId));
    }

    public void SetUserProperty(string propName, string value) => WhenReady(service => service.SetUserProperty(propName, value));

    public void SendEvent(string eventName) => WhenReady(service => service.LogEvent(eventName));

    public void SendEvent(string eventName, string valueName, string value) =>
        WhenReady(service => service.LogEvent(ConcatEventName(eventName, valueName, value)));

    public void SendEventParam(string eventName, string valueName, string value, IReadOnlyDictionary<string, object> eventParameters)
    {
        // The caller may use its table again before the service is ready.
        var parameters = new Dictionary<string, object>(eventParameters);
        WhenReady(service => service.LogEvent(ConcatEventName(eventName, valueName, value), parameters));
    }

    internal static string ConcatEventName(string eventName, string valueName, string value) =>
        string.Join(Separator, new[] { eventName, valueName, value }.Where(part => part.Length > 0));

    private void WhenReady(Action<IAnalyticsService> action) =>
        analyticsServiceManager.OnAnalyticsServiceReady(() => action(analyticsServiceManager.Service));
}
