namespace Drelan.Engine;

public enum BodyKind
{
    /// <summary>Moved by forces, gravity and collisions.</summary>
    Dynamic,

    /// <summary>Moved by the game alone. Pushes dynamic bodies and is never pushed.</summary>
    Kinematic,

    /// <summary>Stands still, as colliders without a body do.</summary>
    Static,
}
