using Raylib_cs;

namespace Drelan.Engine;

/// <summary>
/// The window of a game. It takes as long to open as a game takes to begin, so the game may begin on another thread meanwhile: it
/// notices nothing of the window before <see cref="Screen.Show"/>.
/// </summary>
public sealed class GameWindow : IDisposable
{
    private readonly TaskCompletionSource<bool> software = new();

    private bool IsOpen => software.Task.IsCompleted;

    /// <summary>The processor draws, for want of graphics. Whoever asks while the window opens waits for it.</summary>
    internal bool IsDrawnBySoftware => software.Task.Result;

    /// <summary>Opens it. This thread will draw from then on.</summary>
    public void Open(EngineOptions options)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // The window library would hold up a minimised game until it is seen again, and with it the friends and whoever ends it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("No window could be opened. Is there a display?");
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        var isSoftware = GraphicsCard.IsSoftware(GraphicsCard.Name);
        if (isSoftware)
            GraphicsCard.KeepMemory();
        software.SetResult(isSoftware);
    }

    public void Dispose()
    {
        if (!IsOpen)
            return;
        SpareShaders.Free();
        Raylib.CloseWindow();
    }
}
