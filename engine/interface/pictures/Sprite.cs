using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A picture that is painted by code, at exactly the size at which it is shown. It holds no pixels, so it can be made
/// anywhere and at any time.
/// </summary>
public abstract class Sprite
{
    /// <summary>The size it looks best at, in canvas units; zero if it has none.</summary>
    public virtual Vector2 Size => Vector2.Zero;

    /// <param name="area">Where, in pixels of the painter.</param>
    /// <param name="tint">What its colours are multiplied with.</param>
    protected internal abstract void Paint(Painter painter, Rect area, Color tint);

    /// <summary>For pictures that are made of others.</summary>
    protected static void PaintOther(Sprite other, Painter painter, Rect area, Color tint) => other.Paint(painter, area, tint);
}
