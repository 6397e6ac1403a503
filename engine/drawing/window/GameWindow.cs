using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Drelan.Engine;

/// <summary>
/// The window of a game. It takes as long to open as a game takes to start, so the game may start on another thread meanwhile: it
/// does not use the window before <see cref="Screen.Show"/>.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>The largest part of the display's width and height that a new window takes, so that its title bar fits too.</summary>
    private const float LargestShare = 0.9f;

    private readonly TaskCompletionSource<bool> software = new();

    /// <summary>The window, or null while it is not open.</summary>
    internal SDL_Window* Handle { get; private set; }

    /// <summary>
    /// Whether the game uses software rendering, because the machine has no graphics card. While the window is still opening, reading this
    /// waits for it.
    /// </summary>
    internal bool IsDrawnBySoftware => software.Task.Result;

    /// <summary>Opens the window. The calling thread will draw from then on. Ends the program if no window can be opened.</summary>
    public void Open(EngineOptions options)
    {
        SetHints(options.Title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) || !Create(options))
        {
            Console.Error.WriteLine(SDL_GetError());
            Console.Error.WriteLine("No window could be opened. The game needs a display and a graphics driver with OpenGL 3.3.");
            Environment.Exit(1);
        }
        SDL_GL_SetSwapInterval(1);
        var isSoftware = GraphicsCard.IsSoftware(GraphicsCard.Name);
        if (isSoftware)
            GraphicsCard.KeepMemory();
        software.SetResult(isSoftware);
    }

    public void Dispose()
    {
        if (Handle is null)
            return;
        SpareShaders.Free();
        Handle = null;
        // Closes the window, too.
        SDL_Quit();
    }

    /// <summary>Returns the size of a new window, in its own units. It keeps its shape.</summary>
    /// <param name="wanted">The size on a large display that is not scaled.</param>
    /// <param name="scale">How much larger the player has told the system to show everything.</param>
    /// <param name="free">
    /// The size of the display, without task bars. 0 if it is unknown: the area that a Linux desktop reports may lie outside the display.
    /// </param>
    internal static Vector2 Fit(Vector2 wanted, float scale, Vector2 free)
    {
        var most = free == default ? new(scale) : free * LargestShare / wanted;
        return wanted * MathF.Min(scale, MathF.Min(most.X, most.Y));
    }

    private static void SetHints(string title)
    {
        SDL_SetHint(SDL_HINT_APP_ID, title);
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        // Prefer X11, as some desktops draw no title bar on Wayland.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        // The program saves the game before a signal ends it.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        // The captured mouse is as fast as the pointer.
        SDL_SetHint(SDL_HINT_MOUSE_RELATIVE_SYSTEM_SCALE, "1"u8);
        // The click that brings the window to the front counts, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // The interface handles fingers itself. Otherwise, each would also click with the mouse.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        // A pen counts as the mouse. Otherwise, it would also be a finger, and click twice.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // Input fields show the text that the player is still composing.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
    }

    private static Vector2 FindSize(Vector2 wanted)
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect free;
        return SDL_GetDisplayUsableBounds(display, &free) && SDL_GetDisplayContentScale(display) is > 0 and var scale
            ? Fit(wanted, scale, new(free.w, free.h))
            : wanted;
    }

    private void SetIcon(Picture icon)
    {
        fixed (byte* pixels = icon.Pixels)
        {
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, icon.Width * 4);
            SDL_SetWindowIcon(Handle, surface);
            SDL_DestroySurface(surface);
        }
    }

    private bool Create(EngineOptions options)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        // The world is drawn into textures, which have their own depth.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        const SDL_WindowFlags Flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var size = FindSize(new(options.Width, options.Height));
        Handle = SDL_CreateWindow(options.Title, (int)size.X, (int)size.Y, Flags);
        if (Handle is not null && options.Icon is { } icon)
            SetIcon(icon);
        return Handle is not null && SDL_SetWindowMinimumSize(Handle, (int)size.X / 2, (int)size.Y / 2)
            && SDL_GL_CreateContext(Handle) is not null;
    }
}
