using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

/// <summary>Game time, the device's time, and the time of the server, which no player can change.</summary>
public interface ITimeManager : IBean
{
    /// <summary>Game time in seconds: it stands still while the game is paused.</summary>
    float GetTime();

    /// <summary>The device's time since 1970 in UTC.</summary>
    TimeSpan GetCurrentUTCUnix();

    /// <inheritdoc cref="GetCurrentUTCUnix"/>
    double GetCurrentUTCUnixMilliseconds();

    /// <summary>The device's local time.</summary>
    DateTime GetCurrentDateTime();

    bool IsServerTimeAvailable();

    /// <summary>The server's time in UTC. False when it is not known: the date is that of the device then.</summary>
    bool GetServerDate(out DateTime serverDate);

    /// <summary>Length of the frame in seconds of game time.</summary>
    float GetDeltaTime();

    /// <summary>The same in milliseconds since 1970.</summary>
    bool GetServerTime(out long milliseconds);

    /// <summary>A duration in its largest whole unit: "59s", "1m", "23h", "2d".</summary>
    string GetTimeString(int seconds);

    /// <summary>The same of seconds that are rounded up first.</summary>
    string GetTimeString(float seconds);

    /// <summary>A duration like "01d:04h:30m".</summary>
    string GetDDHHMMString(int seconds);
}
