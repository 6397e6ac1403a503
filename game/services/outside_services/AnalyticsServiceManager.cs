using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>Starts the external analytics service and reports when it is ready.</summary>
public interface IAnalyticsServiceManager : IBean
{
    bool IsInit { get; }

    /// <summary>The service, or null if there is none. Don't use it before <see cref="OnAnalyticsServiceReady"/> has called back.</summary>
    IAnalyticsService? Service { get; }

    /// <summary>
    /// Runs the action at once if the service is ready. Otherwise the actions run in the order of these calls, on the thread that
    /// completes the start. Can be called on any thread.
    /// </summary>
    void OnAnalyticsServiceReady(Action action);
}

/// <summary>An external service that counts events.</summary>
public interface IAnalyticsService
{
    /// <param name="completed">Called on any thread. The argument tells whether the service can be used.</param>
    void Start(Action<bool> completed);

    void SetCollection(bool enabled);

    void SetUserId(string userId);

    void SetUserProperty(string name, string value);

    void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters = null);
}

[Singleton]
[PostResolveDependency(typeof(ISharedPreferencesManager))]
public sealed class AnalyticsServiceManager : Component, IAnalyticsServiceManager, IPostResolved
{
    /// <summary>Number of the consent for measuring what players do.</summary>
    private const int PurposeConsentNumber = 10;

    [Inject] private readonly ISharedPreferencesManager sharedPreferencesManager = null!;

    private readonly Lock gate = new();
    private readonly Queue<Action> waiting = new();

    /// <summary>Null if there is no such service: nothing is started then.</summary>
    public IAnalyticsService? Service { get; set; }

    public bool IsInit { get; private set; }

    public void PostResolved()
    {
        if (Service is not { } service)
            return;
        var isEuropean = Engine.IsEuropeanUser();
        var consent = !isEuropean || sharedPreferencesManager.GetPurposeConsent(PurposeConsentNumber);
        service.Start(available =>
        {
            if (!available)
                return;
            var told = isEuropean ? $"{consent}" : "true by default";
            Engine.Log.Info($"Enabling Analytics data collection = {told}", this);
            service.SetCollection(consent);
            Engine.Log.Info($"Enabling Crash report data collection = {told}", this);
            lock (gate)
            {
                // Calls on other threads wait for the lock, so that all actions run in the order of the calls.
                while (waiting.TryDequeue(out var action))
                    Engine.Log.Guard(this, action);
                IsInit = true;
            }
        });
    }

    public void OnAnalyticsServiceReady(Action action)
    {
        lock (gate)
            if (!IsInit)
            {
                waiting.Enqueue(action);
                return;
            }
        action();
    }
}
