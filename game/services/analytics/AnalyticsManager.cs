/*
 * Maps event types to the names of a table and passes them to the adapters on the same scene
 * object. PostResolved fills the table, starts the adapters and then reports the session start and
 * the retention days; before that, there is no adapter to send to. Sends look up their row with
 * Find and drop the event if analytics is off or the name is empty. OnUpdate runs the actions
 * queued by SendAfterInit and reports playing time every 180 seconds. Only that queue is made for
 * several threads; the other state has no lock.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.OutsideServices;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Analytics;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(ITimeManager), typeof(IPreferenceManager), typeof(IAnalyticsServiceManager))]
public sealed partial class AnalyticsManager : Component, IAnalyticsManager, IPostResolved
{
    private const int EventNameMaxLength = 6;
    private const int ValueNameMaxLength = 16;
    private const int ValueMaxLength = 16;
    private const float SendGameSessionIntervalSeconds = 180;
    /// <summary>
    /// Marked adds this after the names have been cut, so a marked name can have 9 characters: 3
    /// from here and up to 6 from the table.
    /// </summary>
    private const string NonGooglePlayEventNamePrefix = "al_";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly IAnalyticsServiceManager analyticsServiceManager = null!;

    private readonly Dictionary<AnalyticsEventType, AnalyticsEvent> eventDictionary = [];
    private readonly HashSet<AnalyticsEventType> missing = [];
    private readonly ConcurrentQueue<Action> analyticEvents = new();
    private IAnalyticsAdapter[] adapters = [];
    private bool isEnabled = true;
    private float gameSessionTime;

    /// <summary>The names of all events. An event without an entry is not sent.</summary>
    public IReadOnlyList<AnalyticsEvent> AnalyticsEvents { get; set; } = [];

    /// <summary>Whether to send events a second time, with <see cref="AnalyticPrefics"/> before their names.</summary>
    public bool IsDoubleAnalytics { get; set; }

    public string AnalyticPrefics { get; set; } = "";

    /// <summary>Whether this copy of the game was installed from the app store. The event names of other copies get a prefix.</summary>
    public bool IsInstalledViaGooglePlay { get; set; } = true;

    /// <summary>Whether the game runs for the first time on this computer.</summary>
    public bool IsFirstSession { get; private set; }

    public void PostResolved()
    {
        // The table is read only here, so later changes to AnalyticsEvents have no effect. Two
        // rows of the same type make Add throw.
        foreach (var row in AnalyticsEvents)
            eventDictionary.Add(row.Type, new(
                row.Type,
                FixValue(row.EventName, EventNameMaxLength),
                FixValue(row.ValueName, ValueNameMaxLength),
                FixValue(row.Value, ValueMaxLength)));
        // Adapters have to be found and started before the first event, as sends just loop over
        // this array and keep nothing for later.
        adapters = [.. SceneObject.Components.OfType<IAnalyticsAdapter>()];
        foreach (var adapter in adapters)
            adapter.Init(analyticsServiceManager);
        SendEvent(AnalyticsEventType.SessionStart);
        new Retention(this, preferenceManager, timeManager).Report(out var isFirstSession);
        IsFirstSession = isFirstSession;
    }

    public void SendEvent(AnalyticsEventType type) => SendEvent(type, "");

    public void SendEvent(AnalyticsEventType type, string eventValue)
    {
        if (Find(type) is not { } row)
            return;
        // A table value of "lvl" and a sender's value of "5" go out as "lvl5". Only the table's
        // part was cut to 16 characters.
        Send(row.EventName, row.ValueName, row.Value + eventValue);
        if (IsDoubleAnalytics)
            Send(SecondName(row), row.ValueName, row.Value + eventValue);
    }

    public void SendEvent(AnalyticsEventType type, string valueName, string eventValue)
    {
        if (Find(type) is { } row)
            Send(row.EventName, valueName.Length > 0 ? valueName : row.ValueName, eventValue);
    }

    public void SendEventParams(AnalyticsEventType type, string eventValue, Dictionary<string, object> parameters)
    {
        // The pattern rejects a missing row and an empty name alike. While analytics is off, Find
        // is not reached, so no warning is logged.
        if (!isEnabled || Find(type) is not { EventName.Length: > 0 } row)
            return;
        foreach (var adapter in adapters)
            adapter.SendEventParam(Marked(row.EventName), row.ValueName, row.Value + eventValue, parameters);
        if (IsDoubleAnalytics)
            foreach (var adapter in adapters)
                adapter.SendEventParam(SecondName(row), row.ValueName, row.Value + eventValue, parameters);
    }

    public void SendEventParams(AnalyticsEventType type, Dictionary<string, object> parameters) => SendEventParams(type, "", parameters);

    public void SendEventParams(AnalyticsEventType type, string paramName, object paramValue) =>
        SendEventParams(type, new Dictionary<string, object> { [paramName] = paramValue });

    public void SetUserProperty(string propName, string value)
    {
        if (isEnabled && propName.Length > 0 && value.Length > 0)
            foreach (var adapter in adapters)
                adapter.SetUserProperty(propName, value);
    }

    public void SetAnalyticsEnabled(bool enabled) => isEnabled = enabled;

    public bool AnalyticsEnable() => isEnabled;

    public void SendAfterInit(Action action) => analyticEvents.Enqueue(action);

    protected override void OnUpdate()
    {
        // Runs until the queue is empty, so an action queued by another action still runs in the
        // same frame.
        while (analyticEvents.TryDequeue(out var action))
            Engine.Log.Guard(this, action);
        gameSessionTime += Engine.Clock.UnscaledDelta;
        if (gameSessionTime <= SendGameSessionIntervalSeconds)
            return;
        // Subtracts the interval instead of resetting to zero, so that the excess counts: 180.5
        // seconds leave 0.5. After a frame of 400 seconds, 220 are left and the next frame sends
        // another event.
        gameSessionTime -= SendGameSessionIntervalSeconds;
        SendEvent(AnalyticsEventType.GameSessionTime);
    }

    private static string FixValue(string text, int longest)
    {
        // Strips before cutting, so that removed characters do not use up the length: with a limit
        // of 6, "my-event1" becomes "myeven".
        var plain = NonAlphanumeric().Replace(text, "");
        return plain[..Math.Min(longest, plain.Length)];
    }

    /// <summary>Returns the names of an event, or null if it has none. That is logged once and must not disturb the game.</summary>
    private AnalyticsEvent? Find(AnalyticsEventType type)
    {
        if (type == AnalyticsEventType.Disabled)
            return null;
        // Add returns false for a type that is already in the set, which limits the warning to
        // one. After a failed lookup, row is null, which callers take as "do not send".
        if (!eventDictionary.TryGetValue(type, out var row) && missing.Add(type))
            Engine.Log.Warning($"The event {type} has no name, so it is not sent.", this);
        return row;
    }

    private void Send(string eventName, string valueName, string value)
    {
        if (!isEnabled || eventName.Length == 0)
            return;
        // Without a value name, only the event name goes out and the value is dropped.
        foreach (var adapter in adapters)
            if (valueName.Length == 0)
                adapter.SendEvent(Marked(eventName));
            else
                adapter.SendEvent(Marked(eventName), valueName, value);
    }

    private string SecondName(AnalyticsEvent row) => $"{AnalyticPrefics}_{row.EventName}";

    private string Marked(string eventName) => IsInstalledViaGooglePlay ? eventName : NonGooglePlayEventNamePrefix + eventName;

    [GeneratedRegex("[^a-zA-Z0-9_]")]
    private static partial Regex NonAlphanumeric();
}
