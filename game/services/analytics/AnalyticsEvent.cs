namespace Drelan.Kesh.Global.Analytics;

/// <summary>The names that an event is sent under. Names that are too long are cut.</summary>
/// <param name="EventName">Up to 6 letters, digits or underscores. If empty, the event is not sent.</param>
/// <param name="ValueName">Up to 16 characters. Used if the sender gives no name.</param>
/// <param name="Value">
/// Up to 16 characters, which precede the sender's value. Not used by
/// <see cref="IAnalyticsManager.SendEvent(AnalyticsEventType, string, string)"/>.
/// </param>
public sealed record AnalyticsEvent(AnalyticsEventType Type, string EventName, string ValueName = "", string Value = "");
