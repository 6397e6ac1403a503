using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.RequestManager;

namespace Drelan.Kesh.Global.Clock;

/// <summary>
/// Asks a time service for the server's time now and then. In between, the time that has passed on the device's clock is added, but never
/// less than nothing and never more than <see cref="MaxPermittedSpanWithoutSync"/>.
/// </summary>
[Singleton]
[PostResolveDependency]
public sealed class TimeManager : Component, ITimeManager, IPostResolved
{
    /// <summary>Key of the room's entry with the host's date: seconds since 1970, less the time on the rooms server's clock.</summary>
    private const string RoomCalendarKey = "Calendar";

    [Inject] private readonly IRequestManager requestManager = null!;

    private SyncInfo? lastSyncInfo;
    private double nextSyncTime = double.MaxValue;
    private double nextSyncFailTime;
    private bool requestWasSend;

    private sealed record SyncInfo(DateTime ServerDateTimeUTC, DateTime LocalDateTimeUTC);

    /// <summary>Seconds from an answer to the next request. All settings of this class are in seconds of real time.</summary>
    public float SyncDeltaTime { get; set; } = 1800;

    /// <summary>Seconds for which an answer is trusted.</summary>
    public float MaxPermittedSpanWithoutSync { get; set; } = 2700;

    public float SyncRetryDeltaTime { get; set; } = 2;

    public float FirstSyncDelay { get; set; } = 3;

    /// <summary>
    /// Whether to take the device's clock for the server's, without asking a time service. In a room, all players then use the clock of the
    /// host.
    /// </summary>
    public bool UseLocalTime { get; set; } = true;

    /// <summary>The entry that a host must put into his room's table, so that all players use his date.</summary>
    public static KeyValuePair<string, object?> RoomCalendar(GameEngine host) =>
        new(RoomCalendarKey, (host.Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds - host.Rooms.ServerNow);

    public void PostResolved() => nextSyncTime = Engine.Clock.RealTime + FirstSyncDelay;

    public float GetTime() => (float)Engine.Clock.Time;

    public float GetDeltaTime() => Engine.Clock.Delta;

    public TimeSpan GetCurrentUTCUnix() => Engine.Clock.UtcNow - DateTime.UnixEpoch;

    public double GetCurrentUTCUnixMilliseconds() => GetCurrentUTCUnix().TotalMilliseconds;

    public DateTime GetCurrentDateTime() => Engine.Clock.UtcNow.ToLocalTime();

    public bool IsServerTimeAvailable() => UseLocalTime || lastSyncInfo is not null;

    public bool GetServerDate(out DateTime serverDate)
    {
        serverDate = Engine.Clock.UtcNow;
        if (UseLocalTime)
            serverDate = RoomDate() ?? serverDate;
        else if (lastSyncInfo is { } sync)
        {
            var elapsed = (serverDate - sync.LocalDateTimeUTC).TotalSeconds;
            serverDate = sync.ServerDateTimeUTC.AddSeconds(Math.Clamp(elapsed, 0, MaxPermittedSpanWithoutSync));
        }
        return IsServerTimeAvailable();
    }

    public bool GetServerTime(out long milliseconds)
    {
        var isAvailable = GetServerDate(out var date);
        milliseconds = (long)(date - DateTime.UnixEpoch).TotalMilliseconds;
        return isAvailable;
    }

    public string GetTimeString(int seconds) => seconds switch
    {
        < 60 => string.Create(CultureInfo.InvariantCulture, $"{seconds}s"),
        < 3600 => string.Create(CultureInfo.InvariantCulture, $"{seconds / 60}m"),
        < 86400 => string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600}h"),
        _ => string.Create(CultureInfo.InvariantCulture, $"{seconds / 86400}d"),
    };

    public string GetTimeString(float seconds) => GetTimeString((int)MathF.Ceiling(seconds));

    public string GetDDHHMMString(int seconds)
    {
        var span = TimeSpan.FromSeconds(seconds);
        return $"{span.Days:D2}d:{span.Hours:D2}h:{span.Minutes:D2}m";
    }

    protected override void OnUpdate()
    {
        if (UseLocalTime)
            return;
        if (Engine.Clock.RealTime > nextSyncFailTime)
            lastSyncInfo = null;
        if (Engine.Clock.RealTime < nextSyncTime || requestWasSend)
            return;
        requestWasSend = true;
        requestManager.GetServerTimeRequest(OnServerTime, EventContextType.Global);
    }

    /// <summary>
    /// The date that all players of this room share, so that everything has the same age for all of them. Null outside an online room.
    /// </summary>
    private DateTime? RoomDate()
    {
        if (Engine.Rooms is not { OfflineMode: false, CurrentRoom: { } room }
            || !room.Properties.TryGetValue(RoomCalendarKey, out var value)
            || value is not double ahead)
            return null;
        var seconds = Engine.Rooms.ServerNow + ahead;
        // The host's game may have sent any number.
        return seconds >= 0 && seconds < (DateTime.MaxValue - DateTime.UnixEpoch).TotalSeconds
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : null;
    }

    private void OnServerTime(GetTimeResponse response)
    {
        requestWasSend = false;
        var now = Engine.Clock.RealTime;
        if (!response.IsOk)
        {
            nextSyncTime = now + SyncRetryDeltaTime;
            return;
        }
        lastSyncInfo = new(response.DateTimeUTC, Engine.Clock.UtcNow);
        nextSyncFailTime = now + MaxPermittedSpanWithoutSync;
        nextSyncTime = now + SyncDeltaTime;
    }
}
