using System.Diagnostics;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>Shows the finished frame. The last of all modules: whatever draws stands before it.</summary>
public sealed class Presenter(GameEngine engine) : EngineModule(engine)
{
    private readonly Screen screen = engine.Module<Screen>();
    private Action<Picture>? wanted;
    private long shown;

    /// <summary>Told after each picture.</summary>
    public event Action? Shown;

    /// <summary>Seconds since the last picture was shown; always 0 without a window.</summary>
    internal double Age => screen.IsUsed ? Stopwatch.GetElapsedTime(shown).TotalSeconds : 0;

    /// <summary>Hands over the next frame as a picture. Never called in a headless game.</summary>
    public void Photograph(Action<Picture> take) => wanted += take;

    public override void Draw()
    {
        if (screen.HasWindow)
            Rlgl.DrawRenderBatchActive();
        Engine.Work.Was(FramePart.Drawing);
        if (!screen.HasWindow || !Engine.Options.IsShown)
            return;
        // The world and the interface have taken what they need.
        if (Renderer.Of(Engine).CoversWindow)
            SpareShaders.Free();
        if (wanted is { } take)
            HandOver(take);
        // Not EndDrawing, which would take in events that the next frame has to look through first.
        Raylib.SwapScreenBuffer();
        screen.FrameWork = Stopwatch.GetElapsedTime(shown).TotalSeconds;
        if (screen.FrameRate > 0)
            Raylib.WaitTime(1 / EvenRate(screen.FrameRate, screen.DisplayRate) - screen.FrameWork);
        shown = Stopwatch.GetTimestamp();
        Shown?.Invoke();
    }

    /// <summary>Pictures a second at most. A display shows them evenly only if it shows each equally often.</summary>
    /// <param name="wanted">How many there should be.</param>
    /// <param name="display">How many the display shows; 0 when it waits for none.</param>
    internal static double EvenRate(int wanted, int display)
    {
        var times = Math.Max(1, Math.Ceiling((double)display / wanted - 0.5));
        var rate = display / times;
        // Displays tell their rate without its fraction.
        if (display == 0 || Math.Abs(rate - wanted) < 1.5)
            return wanted;
        // Here the display alone sets the pace: a clock that were the least bit slower would miss pictures.
        return times == 1 ? rate + 2 : rate;
    }

    private void HandOver(Action<Picture> take)
    {
        wanted = null;
        var picture = Picture.OfWindow(screen);
        Engine.Log.Guard(null, () => take(picture));
    }
}
