using Drelan.Kesh.Global.OutsideServices;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>Sends events to one destination. Adapters are components on the object of the <see cref="AnalyticsManager"/>.</summary>
public interface IAnalyticsAdapter
{
    void Init(IAnalyticsServiceManager analyticsServiceManager);

    void SetUserProperty(string propName, string value);

    void SendEvent(string eventName);

    void SendEvent(string eventName, string valueName, string value);

    void SendEventParam(string eventName, string valueName, string value, IReadOnlyDictionary<string, object> eventParameters);
}

/// <summary>
/// Sends events to the external analytics service. Events wait until the service is ready. Does nothing if the game has no such service.
/// </summary>
public sealed class ServiceAnalyticsAdapter : Component, IAnalyticsAdapter
{
    private const string Separator = "_";

    private IAnalyticsServiceManager analyticsServiceManager = null!;

    /// <summary>An anonymous identifier of the player.</summary>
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
        // Copied, as the caller may change its dictionary before the service is ready.
        var parameters = new Dictionary<string, object>(eventParameters);
        WhenReady(service => service.LogEvent(ConcatEventName(eventName, valueName, value), parameters));
    }

    internal static string ConcatEventName(string eventName, string valueName, string value) =>
        string.Join(Separator, new[] { eventName, valueName, value }.Where(part => part.Length > 0));

    private void WhenReady(Action<IAnalyticsService> action)
    {
        // Without a service, the events would wait for ever.
        if (analyticsServiceManager.Service is { } service)
            analyticsServiceManager.OnAnalyticsServiceReady(() => action(service));
    }
}
