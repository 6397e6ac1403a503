using System.Numerics;

namespace Drelan.Engine;

/// <summary>A component that lets pointers through parts of its element, and of all below it.</summary>
public interface IHitFilter
{
    /// <param name="point">A point of the screen, in pixels.</param>
    bool IsHit(Vector2 point);
}
