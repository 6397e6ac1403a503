/*
 * Answers configuration queries from the values in RemoteConfigManagerEther, with a fixed default
 * for a value that is absent or of another type. PostResolved connects to that holder; before it
 * runs, the getters return their defaults. If the holder isn't ready, an event controller is
 * created, and OnReady later raises the load event for its listeners.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.RemoteConfig;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class ProxyRemoteConfigManager : Component, IProxyRemoteConfigManager, IPostResolved
{
    private const long DefaultLongParameter = 1;
    private const double DefaultDoubleParameter = 1;
    private const string DefaultStringParameter = "";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>? eventController;
    private RemoteConfigManagerEther? remoteConfigManagerEther;
    private bool isInit;

    public void PostResolved()
    {
        remoteConfigManagerEther = RemoteConfigManagerEther.Instance;
        isInit = remoteConfigManagerEther.IsInit;
        if (isInit)
            return;
        // Created only while values are still awaited. Otherwise it stays null, and adding or
        // removing listeners does nothing.
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        remoteConfigManagerEther.OnConfigServiceReady += OnReady;
    }

    public bool IsInit() => isInit;

    public long GetLongValue(RemoteConfigParameterName name) => Get(name, DefaultLongParameter);

    public double GetDoubleValue(RemoteConfigParameterName name) => Get(name, DefaultDoubleParameter);

    public string GetStringValue(RemoteConfigParameterName name) => Get(name, DefaultStringParameter);

    public bool GetBoolValue(RemoteConfigParameterName name) => Get(name, false);

    /// <summary>Writes the message to the log. Crash reports are not sent anywhere.</summary>
    public void CrashLog(string message) => Engine.Log.Warning(message, this);

    public void CrashLogException(Exception exception, bool addLoadedScenes) => Engine.Log.Error(
        addLoadedScenes
            ? $"{exception.Message} Scenes: {string.Join(", ", Engine.Scenes.Open.Select(scene => scene.Name))}"
            : exception.Message,
        this,
        exception);

    /// <summary>Ignores the listener if the values have already arrived, as the event is not raised again.</summary>
    public void AddListener<TA>(Action<OnLoadRemoteConfigEventParametrs> action, EventContextType eventContextType)
        where TA : OnLoadRemoteConfigEvent
    {
        // Before PostResolved there is no controller yet, so a listener added that early is
        // dropped silently.
        if (!isInit)
            eventController?.AddListener<TA>(action, eventContextType);
    }

    public void RemoveListener<TR>(Action<OnLoadRemoteConfigEventParametrs> action, EventContextType eventContextType)
        where TR : OnLoadRemoteConfigEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnDestroyed()
    {
        // The holder is kept across scene loads and its event would keep a reference to this
        // component. Uses the field because reading Instance here could create a new holder.
        if (remoteConfigManagerEther is not null)
            remoteConfigManagerEther.OnConfigServiceReady -= OnReady;
    }

    /// <summary>
    /// The stored type must match exactly, as nothing is converted. A value of 120L read through
    /// GetDoubleValue gives 1.0, not 120.
    /// </summary>
    private T Get<T>(RemoteConfigParameterName name, T fallback) =>
        remoteConfigManagerEther?.GetCurrentConfig().GetValueOrDefault(name)?.Value is T value ? value : fallback;

    private void OnReady()
    {
        // Set before the event, so that a listener which calls IsInit gets true.
        isInit = true;
        eventController?.RaiseEvent<OnLoadRemoteConfigEvent>(default);
    }
}
