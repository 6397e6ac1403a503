using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Raised when the local player's body begins or ceases to touch something.</summary>
public abstract class OnPlayerCollisionEvent : BaseEvent;

/// <param name="Entered">Whether the contact begins. Otherwise, it ends.</param>
public readonly record struct OnPlayerCollisionEventParameters(bool Entered, Collision CollisionObject);

/// <summary>Reports what the local player's body touches. The avatars of other players report nothing.</summary>
public sealed class PlayerCollision : Component, IPostInject, IEventController<OnPlayerCollisionEvent, OnPlayerCollisionEventParameters>
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<OnPlayerCollisionEvent, OnPlayerCollisionEventParameters>? eventController;

    public void PostInject() => eventController = new(loadSceneManager, autoUnloadSceneEvents: true);

    public void AddListener<TA>(Action<OnPlayerCollisionEventParameters> action, EventContextType eventContextType)
        where TA : OnPlayerCollisionEvent => eventController?.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnPlayerCollisionEventParameters> action, EventContextType eventContextType)
        where TR : OnPlayerCollisionEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnCollisionEntered(Collision collision) =>
        eventController?.RaiseEvent<OnPlayerCollisionEvent>(new(true, collision));

    protected override void OnCollisionLeft(Collision collision) =>
        eventController?.RaiseEvent<OnPlayerCollisionEvent>(new(false, collision));
}
