using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Common.EventController.Test;

/// <summary>Publishes a family of events, in the way that every service does.</summary>
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class EventControllerTestManager : Component, IEventControllerTestManager, IPostResolved
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<TestEvent, TestEventParametrs> eventController = null!;

    public void PostResolved() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    public void RaiseEvents(int testValue) => eventController.RaiseEvent<TestEvent>(new(testValue, 0));

    public EventController<TestEvent, TestEventParametrs> GetEventController() => eventController;

    public void AddListener<TA>(Action<TestEventParametrs> action, EventContextType eventContextType) where TA : TestEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TestEventParametrs> action, EventContextType eventContextType) where TR : TestEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);
}
