using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Logger;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Global.RequestManager;

[Singleton]
[PostResolveDependency(typeof(IMainThreadExecutor), typeof(IExternalThreadExecuter), typeof(ILoadSceneManager))]
public sealed class RequestManager : Component, IRequestManager, IPostResolved
{
    /// <summary>The largest answer to accept, in bytes. Protects the memory, as a normal answer is much smaller.</summary>
    private const int LongestAnswer = 64 * 1024;

    [Inject] private readonly IMainThreadExecutor mainThreadExecutor = null!;
    [Inject] private readonly IExternalThreadExecuter externalThreadExecuter = null!;
    [Inject] private readonly IJSONSerializer jsonSerializer = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    // A redirect would send the access token to another server.
    private readonly HttpClient client =
        new(new SocketsHttpHandler { AllowAutoRedirect = false }) { MaxResponseContentBufferSize = LongestAnswer };

    private EventController<OnInitializedRequestManagerEvent, RequestManagerEventParameters> eventController = null!;
    private RequestBaseParams baseParams = null!;

    /// <summary>
    /// Base address of the time service, such as "https://time.example/". Must use HTTPS, unless the service runs on this computer.
    /// </summary>
    public Uri? Service { get; set; }

    /// <summary>The token for the time service. Empty if there is no service.</summary>
    public string AccessToken { get; set; } = "";

    /// <summary>The timeout of each attempt, in milliseconds.</summary>
    public IReadOnlyList<int> RetryTimeouts { get; set; } = [3000, 5000, 10000];

    public void PostResolved()
    {
        baseParams = new(client, RetryTimeouts, jsonSerializer, new(TimeProvider.System), new MainThreadLogger(mainThreadExecutor));
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        if (IsInitialized())
            eventController.RaiseEvent<OnInitializedRequestManagerEvent>(default);
    }

    public bool IsInitialized() => AccessToken.Length > 0 && Service is { IsAbsoluteUri: true } service
        && (service.Scheme == Uri.UriSchemeHttps || service.IsLoopback);

    public void GetServerTimeRequest(Action<GetTimeResponse> callback, EventContextType contextType)
    {
        if (!IsInitialized())
        {
            callback(new() { ErrorMessage = "No access token" });
            return;
        }
        externalThreadExecuter.Run(
            _ =>
            {
                var response = new GetTimeRequest(baseParams, Service!, AccessToken).PerformReliableRequest();
                if (contextType == EventContextType.Global)
                    mainThreadExecutor.RunGlobal(() => callback(response));
                else
                    mainThreadExecutor.Run(() => callback(response));
            },
            contextType);
    }

    public void AddListener<TA>(Action<RequestManagerEventParameters> action, EventContextType eventContextType)
        where TA : OnInitializedRequestManagerEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<RequestManagerEventParameters> action, EventContextType eventContextType)
        where TR : OnInitializedRequestManagerEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    protected override void OnDestroyed() => client.Dispose();
}
