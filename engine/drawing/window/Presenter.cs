using System.Diagnostics;
using static SDL.SDL3;

namespace Drelan.Engine;

/// <summary>Shows the finished frame. Has to be the last module, after all that draw.</summary>
public sealed class Presenter(GameEngine engine) : EngineModule(engine)
{
    private readonly Screen screen = engine.Module<Screen>();
    private Action<Picture>? wanted;
    private long shown;

    /// <summary>Raised after each picture has been shown.</summary>
    public event Action? Shown;

    internal bool HasShown => shown != 0;

    /// <summary>Seconds since the last picture was shown; always 0 without a window.</summary>
    internal double Age => screen.IsUsed ? Stopwatch.GetElapsedTime(shown).TotalSeconds : 0;

    /// <summary>Calls back with the next frame as a picture. A headless game never calls back.</summary>
    public void Photograph(Action<Picture> take) => wanted += take;

    public override void Draw()
    {
        Engine.Work.Add(FramePart.Drawing);
        if (!screen.HasWindow || !Engine.Options.IsShown)
            return;
        // The world and the interface have taken over the shaders that they need.
        if (Renderer.Of(Engine).CoversWindow)
            SpareShaders.Free();
        if (wanted is { } take)
            HandOver(take);
        screen.Swap();
        screen.BusyTime = Stopwatch.GetElapsedTime(shown).TotalSeconds;
        if (screen.FrameRate > 0)
            SDL_DelayPrecise((ulong)(Math.Max(0, 1 / EvenRate(screen.FrameRate, screen.DisplayRate) - screen.BusyTime) * 1e9));
        shown = Stopwatch.GetTimestamp();
        Shown?.Invoke();
    }

    /// <summary>
    /// Returns the highest number of frames a second. A display shows them evenly only if each stays for the
    /// same number of its own pictures.
    /// </summary>
    /// <param name="wanted">Wanted number of frames a second.</param>
    /// <param name="display">Pictures a second of the display, or 0 if frames don't wait for it.</param>
    internal static double EvenRate(int wanted, int display)
    {
        var times = Math.Max(1, Math.Ceiling((double)display / wanted - 0.5));
        var rate = display / times;
        // Displays report their rate without its fraction.
        if (display == 0 || Math.Abs(rate - wanted) < 1.5)
            return wanted;
        // The display alone sets the pace here: a timer that is the least bit slower would miss pictures.
        return times == 1 ? rate + 2 : rate;
    }

    private void HandOver(Action<Picture> take)
    {
        wanted = null;
        var picture = Picture.OfWindow(screen);
        Engine.Log.Guard(null, () => take(picture));
    }
}
