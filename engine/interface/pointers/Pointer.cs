using System.Numerics;

namespace Drelan.Engine;

/// <summary>The left mouse button or a finger, from its press to its release. The same record lives on while it is down.</summary>
public sealed class Pointer(int id)
{
    /// <summary><see cref="Touch.Mouse"/>, or the finger.</summary>
    public int Id { get; } = id;

    /// <summary>Where it is now, in screen pixels.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the frame before.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>The element under it when it was pressed; it gets all that follows.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The element under it now.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element that is being dragged, or would be.</summary>
    public SceneObject? DragTarget { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Whether it must move a little before a drag begins. Switched off by those who follow every movement.</summary>
    public bool UseDragThreshold { get; set; } = true;

    /// <summary>How often it was pressed in quick succession at one place.</summary>
    public int Clicks { get; internal set; }
}
