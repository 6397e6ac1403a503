using System.Numerics;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>Reads the devices that act on the window.</summary>
internal sealed class WindowInput(Screen screen)
{
    private static readonly Dictionary<KeyboardKey, Key> keys = FindKeys();

    private static readonly (Raylib_cs.MouseButton Raw, MouseButton Button)[] buttons =
    [
        (Raylib_cs.MouseButton.Left, MouseButton.Left),
        (Raylib_cs.MouseButton.Right, MouseButton.Right),
        (Raylib_cs.MouseButton.Middle, MouseButton.Middle),
    ];

    /// <summary>What moves or ends the writing.</summary>
    private static readonly Key[] silent =
        [Key.Backspace, Key.Delete, Key.Enter, Key.Tab, Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End];

    /// <summary>Clicks that are no farther apart are at one place.</summary>
    private const float Reach = 4;

    private readonly List<KeyboardKey> held = [];
    private readonly Strokes<KeyboardKey> strokes = new(static key => silent.Contains(keys[key]));
    private readonly HashSet<MouseButton> down = [];
    private Vector2 pointer;

    /// <summary>Where the window has last seen the cursor free.</summary>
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
        // The queue also knows a key that was pressed and let go between two frames.
        for (var raw = Raylib.GetKeyPressed(); raw != 0; raw = Raylib.GetKeyPressed())
            if (keys.ContainsKey((KeyboardKey)raw))
                strokes.Press((KeyboardKey)raw);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            strokes.Type(char.ConvertFromUtf32(letter));
        // One after the other: the screen that a key closes is gone when the next one is heard.
        var (pressed, typed) = strokes.Next();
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
        // The window counts in its own units from the upper left; on dense displays these are not pixels.
        var density = screen.Size / Vector2.Max(new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        var (position, delta) = (TellClicks(devices, place) * density, Raylib.GetMouseDelta() * density);
        position.Y = screen.Height - position.Y;
        delta.Y = -delta.Y;
        // It also changes when the window does. What a script has moved stays there until then.
        if (position != pointer || isSetFree)
            devices.MoveMouse(pointer = position, delta);
        devices.TurnWheel(screen.Wheel);
    }

    /// <summary>
    /// A cursor that is set free appears in the middle. Until it moves, the window may still take it to be where it was before.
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

    /// <summary>Not every system tells of each click, and one may come while others are looked through.</summary>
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
    /// Tells of one place in a frame only, so that every click meets what lay under the pointer, and of no press together with
    /// its end. The rest waits for the next frame.
    /// </summary>
    /// <returns>Where the pointer was then.</returns>
    private Vector2 TellClicks(InputDevices devices, Vector2 place)
    {
        for (var told = 0; screen.Clicks.TryPeek(out var click); told++)
        {
            if (told > 0 && (devices.MouseButtons.WentDown(click.Button) || !screen.CursorCaptured && Vector2.Distance(click.Place, place) > Reach))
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
        // Those of the number pad stand for their neighbours on the main block.
        found[KeyboardKey.KpAdd] = Key.Equal;
        found[KeyboardKey.KpSubtract] = Key.Minus;
        found[KeyboardKey.KpDivide] = Key.Slash;
        found[KeyboardKey.KpMultiply] = Key.Backslash;
        return found;
    }
}
