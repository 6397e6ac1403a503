namespace Drelan.Engine;

/// <summary>
/// Tells whether a click follows another one, or a change of the screen, as quickly as the second click of a double click. Keys count
/// like clicks.
/// </summary>
/// <param name="seconds">
/// The longest time between the two clicks of a double click. By default so short that three steady clicks a second all count.
/// </param>
public sealed class ClickTimer(double seconds = 0.3)
{
    /// <summary>At low frame rates, the two clicks of a double click are up to this many frames apart.</summary>
    private const int DoubleClickFrames = 2;

    private double time = double.NegativeInfinity;
    private long frame = -DoubleClickFrames - 1;

    /// <summary>Whether a click in this frame follows the last <see cref="Restart"/> too quickly to be a click of its own.</summary>
    public bool IsDoubleClick =>
        GameEngine.Current.Clock is var clock && (clock.RealTime - time < seconds || clock.Frame - frame <= DoubleClickFrames);

    public void Restart() => (time, frame) = (GameEngine.Current.Clock.RealTime, GameEngine.Current.Clock.Frame);
}
