namespace Drelan.Kesh.Common.EventController;

/// <summary>
/// Base of the event markers. A family is one marker derived from it, with a record of parameters, and further markers
/// derived from that one. Markers carry no data and are never made: their type selects the listeners.
/// </summary>
public abstract class BaseEvent;
