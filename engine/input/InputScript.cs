using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Simulates a player's input. Each action happens at the start of the next frame, in the order of the calls. Taps and clicks are released
/// one frame later.
/// </summary>
public sealed class InputScript
{
    private readonly List<Action<InputDevices>> now = [];
    private readonly List<Action<InputDevices>> later = [];

    public void Press(Key key) => now.Add(devices => devices.Keys.Set(key, true));

    public void Release(Key key) => now.Add(devices => devices.Keys.Set(key, false));

    public void Tap(Key key)
    {
        Press(key);
        later.Add(devices => devices.Keys.Set(key, false));
    }

    public void Press(MouseButton button) => now.Add(devices => devices.MouseButtons.Set(button, true));

    public void Release(MouseButton button) => now.Add(devices => devices.MouseButtons.Set(button, false));

    public void Click(Vector2 position, MouseButton button = MouseButton.Left)
    {
        MoveTo(position);
        Press(button);
        later.Add(devices => devices.MouseButtons.Set(button, false));
    }

    public void MoveTo(Vector2 position) => now.Add(devices => devices.MoveMouse(position, position - devices.MousePosition));

    /// <summary>Moves the mouse relative to its position, as players do to look around.</summary>
    public void MoveBy(Vector2 delta) => now.Add(devices => devices.MoveMouse(devices.MousePosition + delta, delta));

    public void TurnWheel(float notches) => now.Add(devices => devices.TurnWheel(notches));

    public void Type(string text) => now.Add(devices => devices.Type(text));

    /// <summary>Puts a finger down, or moves it.</summary>
    public void Touch(int id, Vector2 position) => now.Add(devices => devices.SetTouch(id, position));

    public void Lift(int id) => now.Add(devices => devices.LiftTouch(id));

    /// <summary>
    /// Makes the keys and buttons of the next frame count as presses by a finger, which has tapped an element that stands for them. See
    /// <see cref="InputDevices.UsesFingers"/>.
    /// </summary>
    public void ActForFinger() => now.Add(static devices => devices.ActsForFinger = true);

    internal void Play(InputDevices devices)
    {
        if (now.Count == 0)
            return;
        foreach (var act in now)
            act(devices);
        now.Clear();
        now.AddRange(later);
        later.Clear();
    }
}
