using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>
/// The window of a game. It takes as long to open as a game takes to begin, so the game may begin on another thread meanwhile: it
/// notices nothing of the window before <see cref="Screen.Show"/>.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>How the window library's complaints begin when there is no display, no OpenGL, an old one, or none that fits.</summary>
    private static readonly string[] failures =
        ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    private readonly TaskCompletionSource<bool> software = new();

    private bool IsOpen => software.Task.IsCompleted;

    /// <summary>The processor draws, for want of graphics. Whoever asks while the window opens waits for it.</summary>
    internal bool IsDrawnBySoftware => software.Task.Result;

    /// <summary>Opens it. This thread will draw from then on.</summary>
    public void Open(EngineOptions options)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Complain);
        // The window library would hold up a minimised game until it is seen again, and with it the friends and whoever ends it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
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

    /// <summary>
    /// Without a window the library goes on all the same, and crashes. No exception finds its way out of there, so the program ends here.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Complain(int level, sbyte* text, sbyte* parts)
    {
        var complaint = Logging.GetLogMessage((nint)text, (nint)parts);
        Console.Error.WriteLine(complaint);
        if (!failures.Any(failure => complaint.StartsWith(failure, StringComparison.Ordinal)))
            return;
        Console.Error.WriteLine("No window could be opened. It takes a display, and graphics that know OpenGL 3.3.");
        Environment.Exit(1);
    }
}
