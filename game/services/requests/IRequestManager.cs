using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.RequestManager;

/// <summary>Raised at the start if a time service is configured.</summary>
public abstract class OnInitializedRequestManagerEvent : BaseEvent;

public readonly record struct RequestManagerEventParameters;

/// <summary>Gets the current time from a time service.</summary>
public interface IRequestManager : IBean, IEventController<OnInitializedRequestManagerEvent, RequestManagerEventParameters>
{
    /// <summary>
    /// Calls back once on the main thread, even if the request has failed. If no time service is configured, calls back at once. A
    /// request with <see cref="EventContextType.Scene"/> is dropped when the scene is unloaded first.
    /// </summary>
    void GetServerTimeRequest(Action<GetTimeResponse> callback, EventContextType contextType);

    /// <summary>Whether a time service is configured.</summary>
    bool IsInitialized();
}
