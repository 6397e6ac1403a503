using System.Numerics;

namespace Drelan.Engine;

/// <summary>The mouse pointer or a finger on the screen. Stays the same object at least from the press to the release.</summary>
public sealed class Pointer(int id)
{
    /// <summary>The finger's id, or <see cref="Touch.Mouse"/>.</summary>
    public int Id { get; } = id;

    /// <summary>The current position in screen pixels.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>The element that was pressed. Gets all further events until the release.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The element under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element that is dragged if the pointer moves. Null if the pressed element can't be dragged.</summary>
    public SceneObject? DragTarget { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>
    /// Whether the last press has ended without a release by the player, as the window has lost the keyboard. Nothing is clicked or
    /// dropped then.
    /// </summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>
    /// Pixels of movement after which a drag begins. Set anew at each press. Elements that follow every movement set it to 0.
    /// </summary>
    public float DragThreshold { get; set; }

    /// <summary>2 for the second press of a double click, otherwise 1. Four quick presses at one place are two double clicks.</summary>
    public int Clicks { get; internal set; }
}
