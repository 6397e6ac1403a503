using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Reports the progress of the tutorial to analytics. Each value is sent only once per player.</summary>
internal sealed class SentLessons(IPreferenceManager preferenceManager, IAnalyticsManager analyticsManager)
{
    private const string Key = "analytics-tutorial-steps-completed";

    private readonly HashSet<string> sent = [.. preferenceManager.LoadValue<HashSet<string>>(Key, [])];

    public void Send(AnalyticsEventType type, string value)
    {
        if (type == AnalyticsEventType.Disabled || value.Length == 0 || !sent.Add(value))
            return;
        analyticsManager.SendEvent(type, value);
        preferenceManager.SaveValue(Key, sent.ToHashSet());
        preferenceManager.SaveSoon();
    }
}
