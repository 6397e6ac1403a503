using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Keyboard, mouse and touches in this frame. Positions are screen pixels from the lower left. Input from <see cref="Script"/> counts like
/// real input, with or without a window.
/// </summary>
public sealed class InputDevices(GameEngine engine) : EngineModule(engine)
{
    private readonly Screen screen = engine.Module<Screen>();
    private readonly List<Touch> touches = [];
    private string clipboard = "";

    /// <summary>Raised when the player has switched to a keyboard layout with other letters. See <see cref="Printed"/>.</summary>
    public event Action? LettersChanged;

    /// <summary>Raised when <see cref="UsesFingers"/> has changed.</summary>
    public event Action? FingersChanged;

    public Buttons<Key> Keys { get; } = new();

    public Buttons<MouseButton> MouseButtons { get; } = new();

    public Vector2 MousePosition { get; private set; }

    /// <summary>
    /// Movement of the mouse since the last frame, in pixels. While the cursor is captured, only this value changes, not
    /// <see cref="MousePosition"/>.
    /// </summary>
    public Vector2 MouseDelta { get; private set; }

    /// <summary>Notches that the wheel was turned by in this frame, positive away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>The text typed in this frame, according to the keyboard's layout.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>
    /// Text that the player is still composing, for instance a Chinese word from its sound. It is not part of <see cref="Typed"/> yet.
    /// </summary>
    public string Composed { get; internal set; } = "";

    /// <summary>All fingers on the screen. The held left mouse button counts as one, unless the cursor is captured.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    internal List<Touch> TouchList => touches;

    /// <summary>Whether the player has touched the screen since he last pressed a key or a mouse button.</summary>
    public bool UsesFingers { get; private set; }

    /// <summary>Whether this frame's key presses stand for a finger. See <see cref="InputScript.ActForFinger"/>.</summary>
    internal bool ActsForFinger { get; set; }

    /// <summary>Simulates a player's keyboard, mouse and touch input.</summary>
    public InputScript Script { get; } = new();

    public string Clipboard
    {
        get => Window?.Clipboard ?? clipboard;
        set
        {
            clipboard = value;
            if (Window is { } real)
                real.Clipboard = value;
        }
    }

    private WindowInput? Window => screen.IsUsed ? screen.Input : null;

    public bool IsShiftDown => Keys.IsDown(Key.LeftShift) || Keys.IsDown(Key.RightShift);

    public bool IsControlDown => Keys.IsDown(Key.LeftControl) || Keys.IsDown(Key.RightControl);

    /// <summary>
    /// Returns names of keys as they are printed on the player's keyboard. Keys are known by their place, where other keyboards may have
    /// other letters: the keys "W A S D" are "Z Q S D" on a French one.
    /// </summary>
    /// <param name="names">Names of the keys on a US keyboard, with spaces in between.</param>
    public string Printed(string names) => Window is null
        ? names
        : string.Join(' ', names.Split(' ').Select(name => name is [>= 'A' and <= 'Z'] ? WindowInput.Printed(name[0]) : name));

    /// <summary>Returns the key that has a letter from A to Z on the player's keyboard, for shortcuts that all programs share.</summary>
    internal Key KeyWith(char letter) => Window is null ? Key.A + (letter - 'A') : WindowInput.KeyWith(letter);

    public override void BeginFrame()
    {
        Keys.BeginFrame();
        MouseButtons.BeginFrame();
        (MouseDelta, Wheel, Typed, ActsForFinger) = (default, 0, "", false);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Delta = default };
        Window?.Read(this);
        Script.Play(this);
        FollowMouse();
        SeeFingers();
    }

    internal void MoveMouse(Vector2 position, Vector2 delta)
    {
        if (!screen.CursorCaptured)
            MousePosition = position;
        MouseDelta += delta;
    }

    internal void TurnWheel(float notches) => Wheel += notches;

    /// <summary>Lets the keyboard type text while the player edits a field, whose place on the screen is given.</summary>
    internal void TypeAt(Rect? field)
    {
        if (field is null)
            Composed = "";
        Window?.TypeAt(field);
    }

    internal void Type(string text) => Typed += text;

    internal void ChangeLetters() => LettersChanged?.Invoke();

    internal void SetTouch(int id, Vector2 position)
    {
        var index = touches.FindIndex(touch => touch.Id == id);
        if (index < 0)
            touches.Add(new(id, position, default));
        else
            touches[index] = new(id, position, touches[index].Delta + position - touches[index].Position);
    }

    internal void LiftTouch(int id) => touches.RemoveAll(touch => touch.Id == id);

    private void SeeFingers()
    {
        var usesFingers = touches.Exists(static touch => touch.Id != Touch.Mouse)
            || (UsesFingers && (ActsForFinger || !(Keys.HasPresses || MouseButtons.HasPresses)));
        if (usesFingers == UsesFingers)
            return;
        UsesFingers = usesFingers;
        FingersChanged?.Invoke();
    }

    private void FollowMouse()
    {
        if (!screen.CursorCaptured && MouseButtons.IsDown(MouseButton.Left))
            SetTouch(Touch.Mouse, MousePosition);
        else if (touches.Count > 0)
            LiftTouch(Touch.Mouse);
    }
}
