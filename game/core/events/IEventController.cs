namespace Drelan.Kesh.Common.EventController;

/// <summary>The listeners' side of an event family, which the publishing service implements by forwarding to its bus.</summary>
/// <typeparam name="T">The family's marker.</typeparam>
/// <typeparam name="TS">What its listeners are told.</typeparam>
public interface IEventController<T, TS>
    where T : BaseEvent
    where TS : struct
{
    /// <summary>Adds a listener for exactly that marker. One that is already there (same method, same object) is not added again.</summary>
    void AddListener<TA>(Action<TS> action, EventContextType eventContextType) where TA : T;

    void RemoveListener<TR>(Action<TS> action, EventContextType eventContextType) where TR : T;
}
