using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Nobody waits in ambush yet.</summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class EventMobManager : Component, IEventMobManager, IPostResolved, IAbsent
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<EventMobEvent, EventMobEventParameters>? eventController;

    public void PostResolved() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    public int StartEventMasterOnly(string eventId, Vector3 position, Quaternion rotation) => -1;

    public void StopEvent(int hash, EventResult state) { }

    public void AddListener<TA>(Action<EventMobEventParameters> action, EventContextType eventContextType) where TA : EventMobEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<EventMobEventParameters> action, EventContextType eventContextType) where TR : EventMobEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);
}
