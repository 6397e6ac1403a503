/*
 * Compares the time of the first start with the current time and reports the whole days between
 * them through the analytics manager. The last reported day is stored, so another start on the
 * same day ends early.
 */
using System.Globalization;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Analytics;

/// <summary>Reports on which days after the first one the game is started again. Each day is reported once.</summary>
internal sealed class Retention(IAnalyticsManager analyticsManager, IPreferenceManager preferenceManager, ITimeManager timeManager)
{
    private const string FirstOpenKey = "FirstOpenDateTime";
    private const string SentKey = "RetentionDaySent";
    private const string OpenTimeProperty = "kesh_open_time";

    public void Report(out bool isFirstSession)
    {
        var now = timeManager.GetCurrentDateTime();
        var first = preferenceManager.LoadValue(FirstOpenKey, now);
        isFirstSession = first == now;
        if (isFirstSession)
            analyticsManager.SetUserProperty(
                OpenTimeProperty, ((long)timeManager.GetCurrentUTCUnixMilliseconds()).ToString(CultureInfo.InvariantCulture));
        // Counts full periods of 24 hours, not calendar dates: from Monday 20:00 to Tuesday 19:00
        // is still day 0.
        var days = (now - first).Days;
        // The default of -1 lets day 0 through once and stops negative days, which a clock that
        // was set back can give.
        if (preferenceManager.LoadValue(SentKey, -1) >= days)
            return;
        // Days without their own event, such as 3, send just the return event below.
        if (EventOf(days) is { } dayEvent)
            analyticsManager.SendEvent(dayEvent);
        if (days > 0)
            analyticsManager.SendEvent(AnalyticsEventType.RetentionUserReturn);
        preferenceManager.SaveValue(SentKey, days);
    }

    private static AnalyticsEventType? EventOf(int days) => days switch
    {
        0 => AnalyticsEventType.RetentionDay0,
        1 => AnalyticsEventType.RetentionDay1,
        7 => AnalyticsEventType.RetentionDay7,
        30 => AnalyticsEventType.RetentionDay30,
        _ => null,
    };
}
