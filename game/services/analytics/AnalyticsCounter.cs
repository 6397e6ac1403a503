using System.Globalization;
using System.Text.RegularExpressions;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Analytics;

public enum EventProcessType
{
    /// <summary>Adds the count to the total.</summary>
    Sum = 0,

    /// <summary>Raises the total to the count, if that is greater.</summary>
    Max = 1,
}

/// <summary>
/// Counts something over all runs of the game and reports each threshold once. Create it with <c>InjectDependenciesTo</c>. All
/// counters of an event type share their totals.
/// </summary>
/// <param name="sendingOnCounts">The thresholds to report. If there are none, every count is reported.</param>
/// <param name="sender">Receives the event type, the name in capitals and the count. By default they are sent to the analytics.</param>
public sealed partial class AnalyticsCounter(
    AnalyticsEventType eventType, IEnumerable<float> sendingOnCounts, Action<AnalyticsEventType, string, float>? sender = null)
    : IPostInject
{
    private const string PrefsKeyPrefix = "analytics-counter-";

    private static readonly PerGame<Dictionary<AnalyticsEventType, Dictionary<string, float>>> saved = new(() => []);

    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly float[] sendingOnCounts = [.. sendingOnCounts];
    private Dictionary<string, float> totals = [];

    private string PrefKey => PrefsKeyPrefix + eventType.ToString().ToLowerInvariant();

    public void PostInject()
    {
        if (saved.Value.TryGetValue(eventType, out var known))
            totals = known;
        else
            saved.Value.Add(eventType, totals = preferenceManager.LoadValue(PrefKey, totals));
    }

    public void Event(float count, EventProcessType processType) => Event("", count, processType);

    public void Event(string name, float count, EventProcessType processType)
    {
        var old = totals.GetValueOrDefault(name);
        var total = processType == EventProcessType.Sum ? old + count : Math.Max(old, count);
        totals[name] = total;
        if (sendingOnCounts.Length == 0)
            Report(name, total);
        foreach (var threshold in sendingOnCounts)
            if (old < threshold && threshold <= total)
                Report(name, threshold);
        preferenceManager.SaveValue(PrefKey, totals);
    }

    private void Report(string name, float count) => (sender ?? Send)(eventType, name.ToUpperInvariant(), count);

    private void Send(AnalyticsEventType type, string valueName, float count)
    {
        var text = count.ToString(count < 1 ? "0.#" : "0", CultureInfo.InvariantCulture);
        analyticsManager.SendEvent(type, valueName, NeitherLetterNorDigit().Replace(text, ""));
    }

    [GeneratedRegex("[^a-zA-Z0-9]")]
    private static partial Regex NeitherLetterNorDigit();
}
