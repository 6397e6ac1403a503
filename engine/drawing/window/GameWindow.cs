using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>
/// The window of a game. It takes as long to open as a game takes to start, so the game may start on another thread meanwhile: it
/// does not use the window before <see cref="Screen.Show"/>.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>How errors of the window library begin if there is no display, no OpenGL, one that is too old, or none that fits.</summary>
    private static readonly string[] failures =
        ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    private readonly TaskCompletionSource<bool> software = new();

    private bool IsOpen => software.Task.IsCompleted;

    /// <summary>
    /// Whether the game uses software rendering, because the machine has no graphics card. While the window is still opening, reading this
    /// waits for it.
    /// </summary>
    internal bool IsDrawnBySoftware => software.Task.Result;

    /// <summary>Opens the window. The calling thread will draw from then on.</summary>
    public void Open(EngineOptions options)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Complain);
        // Without AlwaysRunWindow, the library would stop a minimised game, and with it the friends who play there, and a request to quit.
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
    /// Prints what the window library complains about. If no window could be opened, the program ends here: the library would go
    /// on and crash, and no exception can pass through it.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Complain(int level, sbyte* text, sbyte* parts)
    {
        var complaint = Logging.GetLogMessage((nint)text, (nint)parts);
        Console.Error.WriteLine(complaint);
        if (!failures.Any(failure => complaint.StartsWith(failure, StringComparison.Ordinal)))
            return;
        Console.Error.WriteLine("No window could be opened. The game needs a display and a graphics driver with OpenGL 3.3.");
        Environment.Exit(1);
    }
}
