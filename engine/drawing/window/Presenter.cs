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
            Raylib.WaitTime(1.0 / screen.FrameRate - screen.FrameWork);
        shown = Stopwatch.GetTimestamp();
        Shown?.Invoke();
    }

    private void HandOver(Action<Picture> take)
    {
        wanted = null;
        var picture = Picture.OfWindow(screen);
        Engine.Log.Guard(null, () => take(picture));
    }
}
