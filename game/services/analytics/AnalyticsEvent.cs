namespace Drelan.Kesh.Global.Analytics;

/// <summary>How an event is called outside. Longer names are cut.</summary>
/// <param name="EventName">Six letters, digits or underscores; without any, the event is not sent.</param>
/// <param name="ValueName">Up to sixteen, for those whose senders give no name of their own.</param>
/// <param name="Value">Stands in front of every value, up to sixteen.</param>
public sealed record AnalyticsEvent(AnalyticsEventType Type, string EventName, string ValueName = "", string Value = "");
