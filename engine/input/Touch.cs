using System.Numerics;

namespace Drelan.Engine;

/// <summary>A finger on the screen. Positions are pixels from the lower left.</summary>
/// <param name="Delta">Movement since the last frame.</param>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta)
{
    /// <summary>The id of the touch that stands for the left mouse button.</summary>
    public const int Mouse = -1;
}
