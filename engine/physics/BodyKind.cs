namespace Drelan.Engine;

public enum BodyKind
{
    /// <summary>Moved by forces, gravity and whatever runs into it.</summary>
    Dynamic,

    /// <summary>Moved by the game alone; pushes dynamic bodies and is never pushed.</summary>
    Kinematic,

    /// <summary>Stands still. An object with colliders and no body counts as this.</summary>
    Static,
}
