namespace Drelan.Engine;

/// <summary>
/// What a routine can yield to be resumed later. Yielding null waits for the next frame; another <see cref="Routine"/> or IEnumerator waits
/// until that one ends.
/// </summary>
public abstract class Wait
{
    /// <summary>Waits for the end of the next physics step.</summary>
    public static readonly Wait PhysicsStep = new UntilPhysicsStep();

    /// <summary>Waits for this many seconds of game time, which stops while the game is paused.</summary>
    public static Wait Seconds(float seconds) => new UntilTime(static clock => clock.Time, seconds);

    public static Wait RealSeconds(float seconds) => new UntilTime(static clock => clock.RealTime, seconds);

    public static Wait Until(Func<bool> condition) => new UntilCondition(condition);

    internal virtual void Begin(GameClock clock) { }

    internal abstract bool IsOver(GameClock clock);

    private sealed class UntilTime(Func<GameClock, double> time, float seconds) : Wait
    {
        private double end;

        internal override void Begin(GameClock clock) => end = time(clock) + seconds;

        internal override bool IsOver(GameClock clock) => time(clock) >= end - 1e-6;
    }

    private sealed class UntilCondition(Func<bool> condition) : Wait
    {
        internal override bool IsOver(GameClock clock) => condition();
    }

    private sealed class UntilPhysicsStep : Wait
    {
        internal override bool IsOver(GameClock clock) => false;
    }
}
