using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Drelan.Engine;

/// <summary>
/// The game's window or, without one, the size for which screens are laid out. All sizes are in pixels, with the origin at the lower left.
/// </summary>
public sealed unsafe class Screen(GameEngine engine) : EngineModule(engine)
{
    /// <summary>Pause between two frames while the window is minimised.</summary>
    private const int UnseenMilliseconds = 30;

    private readonly GameWindow? window = engine.Options.Headless ? null : engine.Options.Window ?? new();
    private bool cursorCaptured;
    private bool fullscreen;
    private bool staysOn;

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
    public bool IsMinimised => IsUsed && Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public bool IsFocused => !HasWindow || Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>Keyboard, mouse and touch input of the window.</summary>
    internal WindowInput Input => field ??= new(this);

    /// <summary>Pixels in one unit of the window, in which the system measures places. More than 1 on high-density displays.</summary>
    internal float Density => SDL_GetWindowPixelDensity(Handle);

    internal SDL_Window* Handle => window!.Handle;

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
        get => HasWindow && Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            fullscreen = value;
            if (!HasWindow || Fullscreen == value)
                return;
            SDL_SetWindowFullscreen(Handle, value);
            // The system may take a moment, for which the window would still seem to be as it was.
            SDL_SyncWindow(Handle);
        }
    }

    /// <summary>
    /// Whether the display stays on if the player presses nothing for a long time. Has no effect while a minimised game is stopped.
    /// </summary>
    public bool StaysOn
    {
        get => staysOn;
        set
        {
            staysOn = value;
            KeepDisplayOn();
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
        KeepDisplayOn();
        if (fullscreen)
            ShowNothing();
        // Only for a captured cursor: a free one would be moved to the middle of the window.
        if (cursorCaptured)
            ShowCursor();
    }

    /// <summary>Changes the size of the window or, in a headless game, the size for which screens are laid out.</summary>
    public void Resize(int width, int height)
    {
        if (HasWindow)
            SDL_SetWindowSize(Handle, width, height);
        else
            SetSize(width, height);
    }

    /// <summary>Moves the cursor to a place in the window. A captured cursor will be there when it is released.</summary>
    internal void PointAt(Vector2 place)
    {
        if (!IsUsed)
            return;
        var own = ToWindow(place);
        Input.PointAt(own);
        // In another window, the player needs the cursor where it is.
        if (IsFocused)
            SDL_WarpMouseInWindow(Handle, own.X, own.Y);
    }

    /// <summary>Converts a place from the window's own units, which count from the upper left, to pixels from the lower left.</summary>
    internal Vector2 ToPixels(Vector2 place) => new(place.X * Density, Height - place.Y * Density);

    /// <summary>Converts a place from pixels from the lower left to the window's own units, which count from the upper left.</summary>
    internal Vector2 ToWindow(Vector2 place) => new Vector2(place.X, Height - place.Y) / Density;

    /// <summary>Shows what has been drawn. May wait for the display.</summary>
    internal void Swap() => SDL_GL_SwapWindow(Handle);

    public override void BeginFrame()
    {
        if (!IsUsed)
            return;
        TakeEvents();
        WaitUntilSeen();
        int width, height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        SetSize(width, height);
    }

    public override void Draw()
    {
        // Nothing has to be cleared if the world covers the whole window.
        if (HasWindow && !Renderer.Of(Engine).CoversWindow)
            Clear();
    }

    public override void Dispose()
    {
        if (Engine.Options.Window is null)
            window?.Dispose();
        HasWindow = false;
        base.Dispose();
    }

    private static void Clear()
    {
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(GlName.ColourBit);
    }

    private bool Has(SDL_WindowFlags state) => (SDL_GetWindowFlags(Handle) & state) != 0;

    /// <summary>
    /// Shows an empty picture. The driver notices a new size of the window only with the next picture, and would cut that off.
    /// </summary>
    private void ShowNothing()
    {
        Clear();
        Swap();
    }

    private void TakeEvents()
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
            if (next.Type == SDL_EventType.SDL_EVENT_QUIT)
                Engine.Quit();
            else
                Input.Add(next);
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
        KeepDisplayOn();
        do
        {
            Thread.Sleep(UnseenMilliseconds);
            TakeEvents();
        }
        while (Rests);
        audio.IsPaused = false;
        KeepDisplayOn();
    }

    private void KeepDisplayOn()
    {
        if (!HasWindow)
            return;
        if (staysOn && !Rests)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    private void SetSize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        (Width, Height) = (width, height);
        FindDisplay();
        foreach (var listener in Resized?.GetInvocationList() ?? [])
            Engine.Log.Guard(null, (Action)listener);
        KeepCursorInside();
    }

    /// <summary>
    /// Moves a captured cursor to the middle. It may be where a larger window was, and the next click would go to another program.
    /// </summary>
    private void KeepCursorInside()
    {
        if (!HasWindow || !cursorCaptured)
            return;
        // Has to come before the release, after which the cursor appears at this place. Outside the smaller window, it would be captured
        // again at once, over and over.
        PointAt(Size / 2);
        SDL_SetWindowRelativeMouseMode(Handle, false);
        ShowCursor();
    }

    private void FindDisplay()
    {
        const int Usual = 60;
        if (!HasWindow || IsDrawnBySoftware)
            return;
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
        DisplayRate = mode is not null && mode->refresh_rate > 0 ? (int)MathF.Round(mode->refresh_rate) : Usual;
    }

    private void ShowCursor()
    {
        if (!HasWindow)
            return;
        if (!cursorCaptured)
            PointAt(Size / 2);
        if (!SDL_SetWindowRelativeMouseMode(Handle, cursorCaptured))
            Engine.Log.Warning($"The mouse can't turn the camera: {SDL_GetError()}");
    }
}
