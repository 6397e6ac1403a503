using System.Numerics;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>
/// The game's window or, without one, the size for which screens are laid out. All sizes are in pixels, with the origin at the lower left.
/// </summary>
public sealed class Screen(GameEngine engine) : EngineModule(engine)
{
    /// <summary>Pause between two frames while the window is minimised.</summary>
    private const int UnseenMilliseconds = 30;

    private readonly GameWindow? window = engine.Options.Headless ? null : engine.Options.Window ?? new();
    private bool cursorCaptured;
    private bool fullscreen;

    public int Width { get; private set; } = engine.Options.Width;

    public int Height { get; private set; } = engine.Options.Height;

    public Vector2 Size => new(Width, Height);

    /// <summary>
    /// Whether there is a window to draw into. False in a headless game and before <see cref="Show"/>, where
    /// everything but drawing works as usual.
    /// </summary>
    public bool HasWindow { get; private set; }

    /// <summary>Whether the game uses software rendering, because the machine has no graphics card.</summary>
    public bool IsDrawnBySoftware => window is { IsDrawnBySoftware: true };

    /// <summary>
    /// Highest number of frames a second, or the number next to it that the display can show evenly. 0 shows
    /// as many as the machine can draw.
    /// </summary>
    public int FrameRate { get; set; }

    /// <summary>
    /// Refresh rate of the display in frames a second, if drawing waits for the display. Otherwise 0, as with software rendering or without
    /// a window.
    /// </summary>
    internal int DisplayRate { get; private set; }

    /// <summary>Seconds that the last frame took, without waiting for the next.</summary>
    internal double BusyTime { get; set; }

    private bool Rests => IsMinimised && Engine is { Running: true, Rooms.OfflineMode: true };

    /// <summary>Whether a player looks at the window and uses its mouse and keys.</summary>
    internal bool IsUsed => HasWindow && Engine.Options.IsShown;

    /// <summary>Whether the window is minimised, so that nobody sees what is drawn.</summary>
    public bool IsMinimised => IsUsed && Raylib.IsWindowMinimized();

    public bool IsFocused => !HasWindow || Raylib.IsWindowFocused();

    /// <summary>Presses and releases of mouse buttons that have not been handled yet, oldest first.</summary>
    internal Queue<ButtonChange> Clicks { get; } = [];

    /// <summary>Notches by which the wheel was turned since the last frame, positive away from the player.</summary>
    internal float Wheel { get; private set; }

    /// <summary>Raised after the size has changed, for a window at the start of the next frame.</summary>
    public event Action? Resized;

    /// <summary>Whether the cursor is hidden and held in the window, as for turning the camera with the mouse.</summary>
    public bool CursorCaptured
    {
        get => cursorCaptured;
        set
        {
            if (cursorCaptured == value)
                return;
            cursorCaptured = value;
            ShowCursor();
        }
    }

    public bool Fullscreen
    {
        get => HasWindow && Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            fullscreen = value;
            if (HasWindow && Fullscreen != value)
                Raylib.ToggleBorderlessWindowed();
        }
    }

    public override void Added()
    {
        if (window is null || Engine.Options.Window is not null)
            return;
        window.Open(Engine.Options);
        Show();
    }

    /// <summary>
    /// Begins to show the game in its window, with all settings made so far. Has to be called on the thread that opened the window.
    /// </summary>
    public void Show()
    {
        HasWindow = true;
        FindDisplay();
        Fullscreen = fullscreen;
        if (fullscreen)
            WaitUntilFull();
        // For a free cursor, this call would move it to the middle of the window.
        if (cursorCaptured)
            ShowCursor();
    }

    /// <summary>Changes the size of the window or, in a headless game, the size for which screens are laid out.</summary>
    public void Resize(int width, int height)
    {
        if (HasWindow)
            Raylib.SetWindowSize(width, height);
        else
            SetSize(width, height);
    }

    /// <summary>Moves the cursor to a place in the window.</summary>
    internal void PointAt(Vector2 place)
    {
        if (!HasWindow)
            return;
        var density = Size / Vector2.Max(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        Raylib.SetMousePosition((int)(place.X / density.X), (int)((Height - place.Y) / density.Y));
    }

    public override void BeginFrame()
    {
        if (!IsUsed)
            return;
        TakeEvents();
        WaitUntilSeen();
        // A minimised window has no size: keep the last one.
        if (Raylib.GetRenderWidth() > 0 && Raylib.GetRenderHeight() > 0)
            SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public override void Draw()
    {
        if (!HasWindow)
            return;
        Raylib.BeginDrawing();
        // Nothing has to be cleared if the world covers the whole window.
        if (!Renderer.Of(Engine).CoversWindow)
            Raylib.ClearBackground(Raylib_cs.Color.Black);
    }

    public override void Dispose()
    {
        if (Engine.Options.Window is null)
            window?.Dispose();
        HasWindow = false;
        base.Dispose();
    }

    /// <summary>
    /// Waits until the system has made the window full, which takes a moment. The driver notices the new size only with the next
    /// picture and would cut that off, so an empty one is shown.
    /// </summary>
    private static void WaitUntilFull()
    {
        const int MostMilliseconds = 150;
        var monitor = Raylib.GetCurrentMonitor();
        for (var waited = 0; waited < MostMilliseconds && Raylib.GetScreenWidth() < Raylib.GetMonitorWidth(monitor); waited++)
        {
            Thread.Sleep(1);
            Raylib.PollInputEvents();
        }
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.SwapScreenBuffer();
    }

    private void TakeEvents()
    {
        var notches = PendingClickReader.Find(Clicks);
        Raylib.PollInputEvents();
        Wheel = notches ?? Raylib.GetMouseWheelMove();
        if (Raylib.WindowShouldClose())
            Engine.Quit();
    }

    /// <summary>
    /// Stops a minimised game until the window is back, if the player is alone. With friends, the game goes on, but nothing is drawn.
    /// </summary>
    private void WaitUntilSeen()
    {
        if (!IsMinimised)
            return;
        var audio = Engine.Module<Audio>();
        audio.IsPaused = Rests;
        do
        {
            Thread.Sleep(UnseenMilliseconds);
            TakeEvents();
        }
        while (Rests);
        audio.IsPaused = false;
    }

    private void SetSize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        (Width, Height) = (width, height);
        FindDisplay();
        foreach (var listener in Resized?.GetInvocationList() ?? [])
            Engine.Log.Guard(null, (Action)listener);
    }

    private void FindDisplay()
    {
        const int Usual = 60;
        if (HasWindow && !IsDrawnBySoftware)
            DisplayRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 0 and var rate ? rate : Usual;
    }

    private void ShowCursor()
    {
        if (!HasWindow)
            return;
        // DisableCursor hides the cursor, too. A second call to hide it would set it free.
        if (cursorCaptured)
            Raylib.DisableCursor();
        else
            Raylib.EnableCursor();
    }
}
