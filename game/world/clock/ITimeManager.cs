using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Clock;

/// <summary>Gives the game time, the device's time, and the server's time, which no player can change.</summary>
public interface ITimeManager : IBean
{
    /// <summary>Game time in seconds. It stands still while the game is paused.</summary>
    float GetTime();

    /// <summary>The device's time, as the time since 1970 (UTC).</summary>
    TimeSpan GetCurrentUTCUnix();

    /// <inheritdoc cref="GetCurrentUTCUnix"/>
    double GetCurrentUTCUnixMilliseconds();

    /// <summary>The device's local time.</summary>
    DateTime GetCurrentDateTime();

    bool IsServerTimeAvailable();

    /// <summary>Gets the server's time in UTC. If it is not known, returns false and gives the device's time.</summary>
    bool GetServerDate(out DateTime serverDate);

    /// <summary>Length of the frame in seconds of game time.</summary>
    float GetDeltaTime();

    /// <summary>
    /// Gets the server's time in milliseconds since 1970 (UTC). If it is not known, returns false and gives the device's time.
    /// </summary>
    bool GetServerTime(out long milliseconds);

    /// <summary>A duration in its largest whole unit: "59s", "1m", "23h", "2d".</summary>
    string GetTimeString(int seconds);

    /// <summary>Like <see cref="GetTimeString(int)"/>, but rounds the seconds up first.</summary>
    string GetTimeString(float seconds);

    /// <summary>A duration like "01d:04h:30m".</summary>
    string GetDDHHMMString(int seconds);
}
