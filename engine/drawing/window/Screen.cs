using System.Numerics;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>
/// The game's window, or, without one, the size that screens are laid out for. All sizes are pixels, with the origin at
/// the lower left.
/// </summary>
public sealed class Screen(GameEngine engine) : EngineModule(engine)
{
    /// <summary>Between two frames that nobody sees.</summary>
    private const int UnseenMilliseconds = 30;

    private readonly GameWindow? window = engine.Options.Headless ? null : engine.Options.Window ?? new();
    private bool cursorCaptured;
    private bool fullscreen;

    public int Width { get; private set; } = engine.Options.Width;

    public int Height { get; private set; } = engine.Options.Height;

    public Vector2 Size => new(Width, Height);

    /// <summary>False in a headless game and until <see cref="Show"/>: nothing is drawn there, and all else behaves the same.</summary>
    public bool HasWindow { get; private set; }

    /// <summary>The processor draws, for want of graphics.</summary>
    public bool IsDrawnBySoftware => window is { IsDrawnBySoftware: true };

    /// <summary>
    /// The most pictures a second, or the number next to it that the display can show evenly; 0 shows as many as the machine can.
    /// </summary>
    public int FrameRate { get; set; }

    /// <summary>Pictures a second of the display that each frame waits for; 0 where none does.</summary>
    internal int DisplayRate { get; private set; }

    /// <summary>Seconds that the last frame took, without waiting for the next.</summary>
    internal double FrameWork { get; set; }

    private bool Rests => IsMinimised && Engine is { Running: true, Rooms.OfflineMode: true };

    /// <summary>Somebody sits before it, and uses its mouse and keys.</summary>
    internal bool IsUsed => HasWindow && Engine.Options.IsShown;

    /// <summary>The window is put away: nobody sees what is drawn.</summary>
    public bool IsMinimised => IsUsed && Raylib.IsWindowMinimized();

    public bool IsFocused => !HasWindow || Raylib.IsWindowFocused();

    /// <summary>What the mouse buttons have done and nobody has heard of yet, oldest first.</summary>
    internal Queue<ButtonChange> Clicks { get; } = [];

    /// <summary>Notches that the wheel has turned since the frame before, positive away from the player.</summary>
    internal float Wheel { get; private set; }

    /// <summary>Told at the start of the frame after the size has changed.</summary>
    public event Action? Resized;

    /// <summary>Hidden and held in the window, as a game wants it that turns its camera with the mouse.</summary>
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

    /// <summary>From now on the game is seen, in a window that is as it was wished meanwhile. On the thread that opened it.</summary>
    public void Show()
    {
        HasWindow = true;
        FindDisplay();
        Fullscreen = fullscreen;
        if (fullscreen)
            WaitUntilFull();
        // Showing it moves it to the middle.
        if (cursorCaptured)
            ShowCursor();
    }

    /// <summary>Changes the window's size, or the size that a headless game lays its screens out for.</summary>
    public void Resize(int width, int height)
    {
        if (HasWindow)
            Raylib.SetWindowSize(width, height);
        else
            SetSize(width, height);
    }

    /// <summary>Moves the window's cursor.</summary>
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
        // A minimised window has no size worth following.
        if (Raylib.GetRenderWidth() > 0 && Raylib.GetRenderHeight() > 0)
            SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public override void Draw()
    {
        if (!HasWindow)
            return;
        Raylib.BeginDrawing();
        // The world covers all of the window.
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
    /// The system enlarges the window a moment later, and a driver notices it with the next picture. That one would be cut off, so it is
    /// an empty one.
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
        var notches = WaitingClicks.Find(Clicks);
        Raylib.PollInputEvents();
        Wheel = notches ?? Raylib.GetMouseWheelMove();
        if (Raylib.WindowShouldClose())
            Engine.Quit();
    }

    /// <summary>Who plays alone and puts the game away finds it as it was. Friends play on meanwhile, and nothing is drawn.</summary>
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
        // This hides it too. Hiding it once more would set it free.
        if (cursorCaptured)
            Raylib.DisableCursor();
        else
            Raylib.EnableCursor();
    }
}
