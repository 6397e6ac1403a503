using System.Numerics;

namespace Drelan.Engine;

/// <summary>A picture that code paints at exactly the size at which it is shown. Holds no pixels, so it can be created anywhere.</summary>
public abstract class Sprite
{
    /// <summary>The preferred size in canvas units, or zero if the sprite has none.</summary>
    public virtual Vector2 Size => Vector2.Zero;

    /// <param name="area">Where to paint, in pixels of the painter.</param>
    /// <param name="tint">The colour that the sprite's colours are multiplied with.</param>
    protected internal abstract void Paint(Painter painter, Rect area, Color tint);

    /// <summary>Paints another sprite, for sprites that consist of several.</summary>
    protected static void PaintOther(Sprite other, Painter painter, Rect area, Color tint) => other.Paint(painter, area, tint);
}
