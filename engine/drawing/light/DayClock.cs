namespace Drelan.Engine;

/// <summary>
/// The hour of the day. All players of a room compute it from a clock that they share, so only a change of the hour has to be sent.
/// </summary>
public sealed class DayClock
{
    private readonly GameClock clock;
    private double start;

    internal DayClock(GameClock clock) => this.clock = clock;

    /// <summary>Minutes of real time that a day takes.</summary>
    public float DayMinutes { get; set; } = 48;

    /// <summary>The hour at <see cref="SharedTime"/> 0.</summary>
    public float StartHour { get; set; } = 9;

    /// <summary>
    /// Returns the seconds of a clock that all players share. Null for the host, who uses the game's own clock: his day stands still while
    /// his game does, as when his device sleeps.
    /// </summary>
    public Func<double>? SharedTime { get; set; }

    /// <summary>The hour, from 0 to below 24. Setting it changes the hour for this player only.</summary>
    public float Hour
    {
        get => Maths.Repeat((float)((Now - start) / (DayMinutes * 60) * 24 % 24) + StartHour, 24);
        set => start = Now - (value - StartHour) / 24 * DayMinutes * 60;
    }

    public bool IsNight => Hour is < 5 or >= 21;

    private double Now => SharedTime?.Invoke() ?? clock.Time;
}
