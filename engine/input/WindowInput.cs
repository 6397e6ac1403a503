using System.Numerics;
using System.Text;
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

    private readonly List<KeyboardKey> held = [];
    private readonly StringBuilder typed = new();
    private int shortClicks;
    private Vector2 pointer;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public void Read(InputDevices devices)
    {
        ReadKeys(devices);
        ReadMouse(devices);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            typed.Append(char.ConvertFromUtf32(letter));
        if (typed.Length == 0)
            return;
        devices.Type(typed.ToString());
        typed.Clear();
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
            if (keys.TryGetValue((KeyboardKey)raw, out var key) && !held.Contains((KeyboardKey)raw))
            {
                held.Add((KeyboardKey)raw);
                devices.Keys.Set(key, true);
            }
    }

    private void ReadMouse(InputDevices devices)
    {
        var ending = shortClicks;
        shortClicks = 0;
        foreach (var (raw, button) in buttons)
        {
            var bit = 1 << (int)button;
            // Pressed and let go between two frames: it lasts until the next one.
            if (Raylib.IsMouseButtonUp(raw))
                shortClicks |= screen.Clicks & bit;
            if (Raylib.IsMouseButtonPressed(raw) || (shortClicks & bit) != 0)
            {
                // The next click may come before the end of a short one.
                devices.MouseButtons.Set(button, false);
                devices.MouseButtons.Set(button, true);
            }
            else if (Raylib.IsMouseButtonReleased(raw) || (ending & bit) != 0)
                devices.MouseButtons.Set(button, false);
        }
        // The window counts in its own units from the upper left; on dense displays these are not pixels.
        var window = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var density = screen.Size / Vector2.Max(window, Vector2.One);
        var (position, delta) = (Raylib.GetMousePosition() * density, Raylib.GetMouseDelta() * density);
        position.Y = screen.Height - position.Y;
        delta.Y = -delta.Y;
        // It also changes when the window does. What a script has moved stays there until then.
        if (position != pointer)
            devices.MoveMouse(pointer = position, delta);
        devices.TurnWheel(Raylib.GetMouseWheelMove());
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
