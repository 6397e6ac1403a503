namespace Drelan.Kesh.Common.EventController;

/// <summary>
/// Adds and removes the listeners of an event family. The publishing service implements this by forwarding to its
/// <see cref="EventController{T, TS}"/>.
/// </summary>
/// <typeparam name="T">The base marker of the event family.</typeparam>
/// <typeparam name="TS">The parameters that listeners receive.</typeparam>
public interface IEventController<T, TS>
    where T : BaseEvent
    where TS : struct
{
    /// <summary>
    /// Adds a listener for exactly this marker. Does nothing if the same method of the same object is already registered.
    /// </summary>
    void AddListener<TA>(Action<TS> action, EventContextType eventContextType) where TA : T;

    void RemoveListener<TR>(Action<TS> action, EventContextType eventContextType) where TR : T;
}
