using System.Numerics;

namespace Drelan.Engine;

/// <summary>A finger on the screen, in pixels from the lower left.</summary>
/// <param name="Delta">Movement since the frame before.</param>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta)
{
    /// <summary>The finger that the left mouse button counts as.</summary>
    public const int Mouse = -1;
}
