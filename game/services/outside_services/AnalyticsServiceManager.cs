using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>Starts the external analytics service and reports when it is ready.</summary>
public interface IAnalyticsServiceManager : IBean
{
    bool IsInit { get; }

    /// <summary>The service. Don't use it before <see cref="OnAnalyticsServiceReady"/> has called back.</summary>
    IAnalyticsService Service { get; }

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

/// <summary>Writes events to the log of the game. Sends nothing over the network.</summary>
public sealed class LogAnalyticsService(Log log) : IAnalyticsService
{
    private bool isCollecting;

    public void Start(Action<bool> completed) => completed(true);

    public void SetCollection(bool enabled) => isCollecting = enabled;

    public void SetUserId(string userId) { }

    public void SetUserProperty(string name, string value) => Write($"{name} = {value}");

    public void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters = null) =>
        Write(parameters is null ? name : $"{name} ({string.Join(", ", parameters.Select(pair => $"{pair.Key} = {pair.Value}"))})");

    private void Write(string line)
    {
        if (isCollecting)
            log.Info($"Analytics: {line}");
    }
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

    public IAnalyticsService Service { get; set; } = new LogAnalyticsService(GameEngine.Current.Log);

    public bool IsInit { get; private set; }

    public void PostResolved()
    {
        var consent = !Engine.IsEuropeanUser() || sharedPreferencesManager.GetPurposeConsent(PurposeConsentNumber);
        Service.Start(available =>
        {
            if (!available)
                return;
            Service.SetCollection(consent);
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
