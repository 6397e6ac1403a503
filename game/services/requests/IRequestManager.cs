using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.RequestManager;

/// <summary>Told at the start when a time service is set up.</summary>
public abstract class OnInitializedRequestManagerEvent : BaseEvent;

public readonly record struct RequestManagerEventParameters;

/// <summary>Asks the time service for the true time.</summary>
public interface IRequestManager : IBean, IEventController<OnInitializedRequestManagerEvent, RequestManagerEventParameters>
{
    /// <summary>
    /// Calls back once on the main thread, with a failed answer if need be; without a time service, inside this call. A
    /// request of the scene is dropped when the scene goes first.
    /// </summary>
    void GetServerTimeRequest(Action<GetTimeResponse> callback, EventContextType contextType);

    /// <summary>Whether a time service is set up.</summary>
    bool IsInitialized();
}
