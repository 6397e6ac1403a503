using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_Scancode;
using static SDL.SDL3;

namespace Drelan.Engine;

/// <summary>Passes the window's keyboard, mouse and touch events on to the input devices, in the order in which they happened.</summary>
internal sealed unsafe class WindowInput(Screen screen)
{
    /// <summary>
    /// Time after the window has got the keyboard in which a click is still the one that brought the window to the front, in nanoseconds.
    /// </summary>
    private const ulong FrontClick = 100_000_000;

    /// <summary>Events that have not been passed on yet, with the text that they bring.</summary>
    private readonly Queue<(SDL_Event Event, string Text)> waiting = [];

    /// <summary>The pointer's position, in the window's own units from the upper left.</summary>
    private Vector2 pointer;

    /// <summary>The pointer's position that was last passed on, in pixels. Null if it has to be passed on again.</summary>
    private Vector2? told;

    /// <summary>Movement of the mouse since the last frame, in the window's own units.</summary>
    private Vector2 moved;

    /// <summary>
    /// From when on clicks count while the cursor is captured, in nanoseconds. An earlier one only brings the window to the front: the
    /// player doesn't mean to attack or to build.
    /// </summary>
    private ulong clicksFrom;

    /// <summary>Where the player types a text, in pixels, or null.</summary>
    private Rect? typingArea;

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Returns what the player's keyboard has in the place of a letter of a US keyboard.</summary>
    public static string Printed(char letter)
    {
        // Where letters are not Latin, as on a Russian keyboard, the US ones are returned: such keyboards have both.
        var code = (uint)SDL_GetKeyFromScancode(SDL_SCANCODE_A + (letter - 'A'), SDL_Keymod.SDL_KMOD_NONE, true);
        return $"{(code is > ' ' and <= char.MaxValue ? Capital((char)code) : letter)}";
    }

    /// <summary>Returns the key that has a letter on the player's keyboard.</summary>
    public static Key KeyWith(char letter)
    {
        var place = SDL_GetScancodeFromKey((SDL_Keycode)char.ToLowerInvariant(letter), null);
        return place == SDL_SCANCODE_UNKNOWN ? Key.A + (letter - 'A') : KeyOf(place);
    }

    /// <summary>Adds an event of the window.</summary>
    public void Add(in SDL_Event added)
    {
        switch (added.Type)
        {
            // A captured mouse has no place, so its movement doesn't have to wait until earlier events have been handled.
            case SDL_EVENT_MOUSE_MOTION when screen.CursorCaptured:
                moved += new Vector2(added.motion.xrel, added.motion.yrel);
                break;
            // Touchpads report fingers, too, which are not on the screen.
            case >= SDL_EVENT_FINGER_DOWN and <= SDL_EVENT_FINGER_CANCELED
                when SDL_GetTouchDeviceType(added.tfinger.touchID) != SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT:
                break;
            default:
                waiting.Enqueue((added, TextOf(added)));
                break;
        }
    }

    /// <summary>Sets where the pointer is, in the window's own units from the upper left.</summary>
    public void PointAt(Vector2 place) => (pointer, told) = (place, null);

    /// <summary>
    /// Lets the keyboard type text while an area, in pixels, is given. The system shows beside it which letters the player can choose.
    /// </summary>
    public void TypeAt(Rect? area)
    {
        if (typingArea == area)
            return;
        if (area is { } now)
        {
            var (corner, size) = (screen.ToWindow(new(now.Left, now.Top)), now.Size / screen.Density);
            var place = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
            SDL_SetTextInputArea(screen.Handle, &place, 0);
        }
        if (typingArea is null)
            SDL_StartTextInput(screen.Handle);
        else if (area is null)
            SDL_StopTextInput(screen.Handle);
        typingArea = area;
    }

    /// <summary>
    /// Passes events on up to the first press of a key, a button or a finger, and the letters that this key types. The rest waits for the
    /// next frame: by then, the screen that the press has opened or closed is there or gone.
    /// </summary>
    public void Read(InputDevices devices)
    {
        var (hasPressed, hasReleased) = (false, false);
        for (; waiting.TryPeek(out var next) && !HasToWait(next.Event); waiting.Dequeue())
        {
            Pass(devices, next.Event, next.Text);
            // A key that types a letter lets others follow. Those that erase or move the caret don't.
            hasPressed = IsPress(next.Event) || hasPressed && next.Event.Type != SDL_EVENT_TEXT_INPUT;
            hasReleased |= next.Event.Type == SDL_EVENT_MOUSE_BUTTON_UP;
        }
        var position = screen.ToPixels(pointer);
        // The pointer stays where an input script has moved it until the mouse or the window changes.
        if (position != told || moved != default)
            devices.MoveMouse(position, new Vector2(moved.X, -moved.Y) * screen.Density);
        (told, moved) = (position, default);

        bool IsPress(in SDL_Event next) => next.Type is SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_FINGER_DOWN
            || next.Type == SDL_EVENT_KEY_DOWN && (!next.key.repeat || typingArea is not null);

        bool HasToWait(in SDL_Event next) => next.Type switch
        {
            SDL_EVENT_TEXT_INPUT => false,
            SDL_EVENT_KEY_DOWN when next.key.repeat => false,
            // What was dragged drops where the button was released.
            SDL_EVENT_MOUSE_MOTION => hasPressed || hasReleased,
            _ => hasPressed,
        };
    }

    private void Pass(InputDevices devices, in SDL_Event next, string text)
    {
        switch (next.Type)
        {
            // While a text is being composed, keys choose its letters.
            case SDL_EVENT_KEY_DOWN when devices.Composed.Length == 0 && KeyOf(next.key.scancode) is var key and not Key.None:
                if (next.key.repeat)
                    devices.Keys.Repeat(key);
                else
                    devices.Keys.Set(key, true);
                break;
            case SDL_EVENT_KEY_UP:
                devices.Keys.Set(KeyOf(next.key.scancode), false);
                break;
            case SDL_EVENT_KEYMAP_CHANGED:
                devices.ChangeLetters();
                break;
            case SDL_EVENT_TEXT_INPUT:
                devices.Type(text);
                break;
            // The text of a field that was left meanwhile is dropped: nothing would end it.
            case SDL_EVENT_TEXT_EDITING when typingArea is not null:
                devices.Composed = text;
                break;
            case SDL_EVENT_MOUSE_MOTION when !screen.CursorCaptured:
                pointer = new(next.motion.x, next.motion.y);
                moved += new Vector2(next.motion.xrel, next.motion.yrel);
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(next.button.Button) is { } button:
                if (!screen.CursorCaptured)
                    pointer = new(next.button.x, next.button.y);
                devices.MouseButtons.Set(button, next.button.down && (!screen.CursorCaptured || next.button.timestamp >= clicksFrom));
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                devices.TurnWheel(next.wheel.y);
                break;
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION:
                devices.SetTouch((int)next.tfinger.fingerID, new Vector2(next.tfinger.x, 1 - next.tfinger.y) * screen.Size);
                break;
            case SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                devices.LiftTouch((int)next.tfinger.fingerID);
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED:
                clicksFrom = next.window.timestamp + FrontClick;
                break;
            // While another window has the focus, the release of a button and the end of composing may never be reported. The window
            // releases keys by itself.
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                devices.MouseButtons.LetGo();
                clicksFrom = ulong.MaxValue;
                devices.Composed = "";
                break;
        }
    }

    private static string TextOf(in SDL_Event added) => Marshal.PtrToStringUTF8((nint)(added.Type switch
    {
        SDL_EVENT_TEXT_INPUT => added.text.text,
        SDL_EVENT_TEXT_EDITING => added.edit.text,
        _ => null,
    })) ?? "";

    /// <summary>Returns a letter as it is printed on a key. Turkish keyboards have one key for I and one for İ.</summary>
    private static char Capital(char letter) => letter switch
    {
        'ı' => 'I',
        'i' when SDL_GetScancodeFromKey((SDL_Keycode)'ı', null) != SDL_SCANCODE_UNKNOWN => 'İ',
        _ => char.ToUpperInvariant(letter),
    };

    private static MouseButton? ButtonOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
        SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
        SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
        _ => null,
    };

    /// <summary>Returns the key at a place of the keyboard. The number pad counts as the main block, as it has no own keys.</summary>
    private static Key KeyOf(SDL_Scancode place) => place switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => Key.A + (place - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Key.Digit1 + (place - SDL_SCANCODE_1),
        >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => Key.Digit1 + (place - SDL_SCANCODE_KP_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => Key.F1 + (place - SDL_SCANCODE_F1),
        SDL_SCANCODE_0 or SDL_SCANCODE_KP_0 => Key.Digit0,
        SDL_SCANCODE_ESCAPE => Key.Escape,
        SDL_SCANCODE_RETURN or SDL_SCANCODE_KP_ENTER => Key.Enter,
        SDL_SCANCODE_TAB => Key.Tab,
        SDL_SCANCODE_SPACE => Key.Space,
        SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_SCANCODE_DELETE => Key.Delete,
        SDL_SCANCODE_INSERT => Key.Insert,
        SDL_SCANCODE_HOME => Key.Home,
        SDL_SCANCODE_END => Key.End,
        SDL_SCANCODE_PAGEUP => Key.PageUp,
        SDL_SCANCODE_PAGEDOWN => Key.PageDown,
        SDL_SCANCODE_LEFT => Key.Left,
        SDL_SCANCODE_RIGHT => Key.Right,
        SDL_SCANCODE_UP => Key.Up,
        SDL_SCANCODE_DOWN => Key.Down,
        SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_SCANCODE_RCTRL => Key.RightControl,
        // The Command key, with which players copy and paste there.
        SDL_SCANCODE_LGUI or SDL_SCANCODE_RGUI when OperatingSystem.IsMacOS() => Key.LeftControl,
        SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_SCANCODE_RALT => Key.RightAlt,
        SDL_SCANCODE_MINUS or SDL_SCANCODE_KP_MINUS => Key.Minus,
        SDL_SCANCODE_EQUALS or SDL_SCANCODE_KP_PLUS => Key.Equal,
        SDL_SCANCODE_COMMA => Key.Comma,
        SDL_SCANCODE_PERIOD => Key.Period,
        SDL_SCANCODE_SLASH or SDL_SCANCODE_KP_DIVIDE => Key.Slash,
        SDL_SCANCODE_SEMICOLON => Key.Semicolon,
        SDL_SCANCODE_APOSTROPHE => Key.Apostrophe,
        SDL_SCANCODE_GRAVE => Key.Backquote,
        SDL_SCANCODE_LEFTBRACKET => Key.LeftBracket,
        SDL_SCANCODE_RIGHTBRACKET => Key.RightBracket,
        SDL_SCANCODE_BACKSLASH or SDL_SCANCODE_KP_MULTIPLY => Key.Backslash,
        _ => Key.None,
    };
}
