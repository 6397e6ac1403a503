using System.Numerics;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>Reads keyboard and mouse input from the window.</summary>
internal sealed class WindowInput(Screen screen)
{
    private static readonly Dictionary<KeyboardKey, Key> keys = FindKeys();

    private static readonly (Raylib_cs.MouseButton Raw, MouseButton Button)[] buttons =
    [
        (Raylib_cs.MouseButton.Left, MouseButton.Left),
        (Raylib_cs.MouseButton.Right, MouseButton.Right),
        (Raylib_cs.MouseButton.Middle, MouseButton.Middle),
    ];

    /// <summary>Keys that move the text cursor, erase or end typing, but never type a letter.</summary>
    private static readonly Key[] silent =
        [Key.Backspace, Key.Delete, Key.Enter, Key.Tab, Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End];

    /// <summary>Clicks within this distance count as made at one place, in the window's own units.</summary>
    private const float SamePlace = 4;

    private readonly List<KeyboardKey> held = [];
    private readonly TypingQueue<KeyboardKey> typingQueue = new(static key => silent.Contains(keys[key]));
    private readonly HashSet<MouseButton> down = [];
    private Vector2 pointer;

    /// <summary>The pointer's last position that the window reported while the cursor was free.</summary>
    private Vector2 lastFree;
    private bool hasMovedSince = true;
    private bool wasCaptured;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public void Read(InputDevices devices)
    {
        ReadKeys(devices);
        ReadMouse(devices);
    }

    private void ReadKeys(InputDevices devices)
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            var key = held[i];
            if (Raylib.IsKeyPressedRepeat(key))
                devices.Keys.Repeat(keys[key]);
            if (Raylib.IsKeyDown(key))
                continue;
            held.RemoveAt(i);
            devices.Keys.Set(keys[key], false);
        }
        // The queue also holds keys that were pressed and released between two frames.
        for (var raw = Raylib.GetKeyPressed(); raw != 0; raw = Raylib.GetKeyPressed())
            if (keys.ContainsKey((KeyboardKey)raw))
                typingQueue.Press((KeyboardKey)raw);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            typingQueue.Type(char.ConvertFromUtf32(letter));
        // One key a frame: if it closes a screen, that screen is gone before the next key is handled.
        var (pressed, typed) = typingQueue.Next();
        if (typed.Length > 0)
            devices.Type(typed);
        if (pressed is not { } next)
            return;
        if (!held.Contains(next))
            held.Add(next);
        devices.Keys.Set(keys[next], false);
        devices.Keys.Set(keys[next], true);
    }

    private void ReadMouse(InputDevices devices)
    {
        var isSetFree = wasCaptured && !screen.CursorCaptured;
        wasCaptured = screen.CursorCaptured;
        var place = FindPlace();
        FindMissedClicks(place);
        // The window measures in its own units from the upper left. On high-density displays these are not pixels.
        var density = screen.Size / Vector2.Max(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        var (position, delta) = (TellClicks(devices, place) * density, Raylib.GetMouseDelta() * density);
        position.Y = screen.Height - position.Y;
        delta.Y = -delta.Y;
        // Only report new positions: the pointer stays where an input script has moved it until the mouse or the window changes.
        if (position != pointer || isSetFree)
            devices.MoveMouse(pointer = position, delta);
        devices.TurnWheel(screen.Wheel);
    }

    /// <summary>
    /// Returns the pointer's position in the window's own units. A cursor that was just released is in the middle of the window, but the
    /// window may report the old position until the mouse moves.
    /// </summary>
    private Vector2 FindPlace()
    {
        var place = Raylib.GetMousePosition();
        if (screen.CursorCaptured)
            hasMovedSince = false;
        else if (!hasMovedSince && place == lastFree)
            return new(Raylib.GetScreenWidth() / 2, Raylib.GetScreenHeight() / 2);
        else
            (hasMovedSince, lastFree) = (true, place);
        return place;
    }

    /// <summary>Adds clicks that were missing among the window's events. Some systems don't report all, and new ones may arrive.</summary>
    private void FindMissedClicks(Vector2 place)
    {
        foreach (var click in screen.Clicks)
            Note(click);
        foreach (var (raw, button) in buttons)
            if (Raylib.IsMouseButtonDown(raw) is var isDown && isDown != down.Contains(button))
            {
                screen.Clicks.Enqueue(new(button, isDown, place));
                Note(new(button, isDown, place));
            }

        void Note(ButtonChange click) => _ = click.IsDown ? down.Add(click.Button) : down.Remove(click.Button);
    }

    /// <summary>
    /// Passes waiting clicks on to the devices. In one frame, only clicks at one place are passed on, so that each hits what was under the
    /// pointer, and never the press and the release of a button together. The rest waits for the next frame.
    /// </summary>
    /// <returns>Where the pointer was at these clicks.</returns>
    private Vector2 TellClicks(InputDevices devices, Vector2 place)
    {
        for (var told = 0; screen.Clicks.TryPeek(out var click); told++)
        {
            if (told > 0 && (devices.MouseButtons.WentDown(click.Button)
                || !screen.CursorCaptured && Vector2.Distance(click.Place, place) > SamePlace))
                break;
            devices.MouseButtons.Set(click.Button, click.IsDown);
            if (!screen.CursorCaptured)
                place = click.Place;
            screen.Clicks.Dequeue();
        }
        return place;
    }

    private static Dictionary<KeyboardKey, Key> FindKeys()
    {
        var found = new Dictionary<KeyboardKey, Key>();
        foreach (var key in Enum.GetValues<Key>())
            if (Enum.TryParse<KeyboardKey>(key.ToString(), out var raw) && key != Key.None)
                found[raw] = key;
        for (var digit = 0; digit <= 9; digit++)
        {
            found[KeyboardKey.Zero + digit] = Key.Digit0 + digit;
            found[KeyboardKey.Kp0 + digit] = Key.Digit0 + digit;
        }
        found[KeyboardKey.Grave] = Key.Backquote;
        found[KeyboardKey.KpEnter] = Key.Enter;
        // There are no own keys for the number pad, so its operators count as keys of the main block.
        found[KeyboardKey.KpAdd] = Key.Equal;
        found[KeyboardKey.KpSubtract] = Key.Minus;
        found[KeyboardKey.KpDivide] = Key.Slash;
        found[KeyboardKey.KpMultiply] = Key.Backslash;
        return found;
    }
}
