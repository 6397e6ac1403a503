namespace Drelan.Kesh.Common.EventController;

/// <summary>
/// Base of the event markers, whose types select the listeners. Markers hold no data and are never instantiated. A family of events
/// has one marker derived from this class, whose own subclasses are its events, and a struct with their parameters.
/// </summary>
public abstract class BaseEvent;
