/*
 * Runs scripted fights on the host, each as a MobEventHandler stored under a hash.
 * StartEventMasterOnly registers a handler, which spawns its creatures once injected and calls
 * StopEvent when none is left. StopEvent disposes of the handler and tells the listeners the
 * result. A periodic recount lets the handlers notice creatures that vanished without dying.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Mission.MobManager;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IMobManager))]
public sealed class EventMobManager : Component, IEventMobManager, IPostResolved
{
    private const float RecountPeriod = 3;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly SceneContext sceneContext = null!;

    private readonly Dictionary<int, MobEventHandler> activeHandlers = [];
    private EventController<EventMobEvent, EventMobEventParameters>? eventController;
    private SlowUpdateProc? recountProc;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        recountProc = new(Recount, RecountPeriod);
    }

    public int StartEventMasterOnly(string eventId, Vector3 position, Quaternion rotation)
    {
        // An unknown event gives -1 as well.
        if (!Engine.Rooms.IsMaster || databaseManager.GetInfo<MobEventInfo>(eventId) is not { } info)
            return -1;
        // The key depends only on position, rotation and event name, so repeating a start with the
        // same values finds the running fight.
        var hash = DrelanUtils.HashCodeCombine(
            HashOf(position.X, position.Y, position.Z), HashOf(rotation.X, rotation.Y, rotation.Z, rotation.W), StableHash.Of(eventId));
        if (activeHandlers.ContainsKey(hash))
            return hash;
        var handler = new MobEventHandler(info, hash, position, rotation);
        // Registered before the injection, because the handler begins its work in PostInject and a
        // StopEvent during that must find the key.
        activeHandlers.Add(hash, handler);
        sceneContext.InjectDependenciesTo(handler);
        return hash;
    }

    public void StopEvent(int hash, EventResult state)
    {
        // The key goes first, so a nested call from Dispose does nothing, and a listener can start
        // the same fight again.
        if (!activeHandlers.Remove(hash, out var handler))
            return;
        handler.Dispose();
        eventController!.RaiseEvent<EventMobEvent>(new(hash, state));
    }

    public void AddListener<TA>(Action<EventMobEventParameters> action, EventContextType eventContextType) where TA : EventMobEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    /// <summary>
    /// Does nothing before PostResolved has made the event controller, whereas AddListener needs it
    /// to exist.
    /// </summary>
    public void RemoveListener<TR>(Action<EventMobEventParameters> action, EventContextType eventContextType) where TR : EventMobEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnPhysicsStep()
    {
        if (activeHandlers.Count > 0)
            recountProc?.ProceedOnFixedUpdate();
    }

    private void Recount()
    {
        // Loops over a copy, because a handler's Recount can call StopEvent, which changes the
        // dictionary.
        foreach (var handler in activeHandlers.Values.ToArray())
            handler.Recount();
    }

    private static int HashOf(params ReadOnlySpan<float> numbers)
    {
        var hash = 0;
        foreach (var number in numbers)
            hash = DrelanUtils.HashCodeCombine(hash, StableHash.Of(number));
        return hash;
    }
}
