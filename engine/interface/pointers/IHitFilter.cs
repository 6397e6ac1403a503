using System.Numerics;

namespace Drelan.Engine;

/// <summary>A component that lets pointers pass through parts of its element and of everything below it.</summary>
public interface IHitFilter
{
    /// <param name="point">A point of the screen, in pixels.</param>
    bool IsHit(Vector2 point);
}
