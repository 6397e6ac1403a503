namespace Drelan.Engine;

/// <summary>The keys or buttons of one device: which are held, and which changed in this frame.</summary>
public sealed class Buttons<T> where T : struct, Enum
{
    private readonly HashSet<T> held = [];
    private readonly HashSet<T> wentDown = [];
    private readonly HashSet<T> wentUp = [];
    private readonly HashSet<T> repeated = [];

    public bool IsDown(T button) => held.Contains(button);

    /// <summary>Whether the button was pressed in this frame.</summary>
    public bool WentDown(T button) => wentDown.Contains(button);

    /// <summary>
    /// Whether the button was pressed in this frame and the press not yet used. The press then counts as used: a screen that a key opens
    /// doesn't react to the same press.
    /// </summary>
    public bool Take(T button) => wentDown.Remove(button);

    public bool WentUp(T button) => wentUp.Contains(button);

    /// <summary>Whether the button was pressed in this frame, or is held so long that the press repeats.</summary>
    public bool Repeats(T button) => wentDown.Contains(button) || repeated.Contains(button);

    /// <summary>Like <see cref="Take"/>, but repeated presses of a held button count too.</summary>
    public bool TakeRepeat(T button) => wentDown.Remove(button) | repeated.Remove(button);

    /// <summary>Whether anything was pressed in this frame.</summary>
    public bool HasPresses => wentDown.Count > 0;

    internal void BeginFrame()
    {
        wentDown.Clear();
        wentUp.Clear();
        repeated.Clear();
    }

    internal void Set(T button, bool down)
    {
        if (down ? held.Add(button) : held.Remove(button))
            (down ? wentDown : wentUp).Add(button);
    }

    internal void Repeat(T button) => repeated.Add(button);

    /// <summary>Releases all buttons, but not by the player: <see cref="WentUp"/> stays false.</summary>
    internal void LetGo() => held.Clear();
}
